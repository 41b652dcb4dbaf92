/*
 * Stores innovations with their owner's number alone, and looks up the publisher's profile each
 * time a row is built.
 */
import type { InnovationDetail } from '@/projects/calls'
import type { Db, Written } from '../../platform'
import { publisherProfile } from './publishers'

type Told = 'usrCompany' | 'usrCraftsman' | 'usrThumbsRecord' | 'usrCollection'
type Counted = 'investNum' | 'developmentNum' | 'invest' | 'development'

export interface Innovation extends Omit<Written<InnovationDetail>, Told | Counted> {
  innovateId: number
  owner: string
}

declare module '../../platform' {
  interface Db {
    innovations: Innovation[]
  }
}

/**
 * Stored ids are numbers and the one asked for is text, hence String().
 */
export const findInnovation = (db: Db, id: string) => db.innovations.find(({ innovateId }) => String(innovateId) === id)

/**
 * Picks fields by name, so a new field of an innovation stays out of the row until it is listed
 * here.
 */
export function innovationRow(db: Db, { owner, ...innovation }: Innovation) {
  const { innovateId, innovateTitle, innovateCoverImg, patentTypeName, createTime, isOpen } = innovation
  const shown = { innovateId, innovateTitle, innovateCoverImg, patentTypeName, createTime, isOpen }
  return { ...shown, ...publisherProfile(db, owner) }
}
