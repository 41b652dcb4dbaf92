/*
 * Stores projects together with their rounds and team, and builds a short row that leaves both out
 * and adds the publisher's profile.
 */
import type { MemberRecord, ProjectDetail, RoundRecord } from '@/projects/calls'
import type { Db, Written } from '../../platform'
import { publisherProfile } from './publishers'

export type Round = Written<RoundRecord>
export type Member = Written<MemberRecord>
type Stored = Omit<Written<ProjectDetail>, 'usrCompany' | 'usrCraftsman' | 'usrThumbsRecord' | 'usrCollection'>

export interface Project extends Stored {
  owner: string
  userProjectInvestorList: Round[]
  userProjectTeamList: Member[]
}

declare module '../../platform' {
  interface Db {
    projects: Project[]
  }
}

/**
 * Undefined when there is none, which the check of a contact order relies on.
 */
export const findProject = (db: Db, id: string) => db.projects.find(project => String(project.id) === id)

/**
 * The owner's number is taken out and only used to find the profile.
 */
export function projectRow(db: Db, { owner, ...project }: Project) {
  const { id, projectName, projectImg, industryTypeName, createTime, state } = project
  return { id, projectName, projectImg, industryTypeName, createTime, state, ...publisherProfile(db, owner) }
}
