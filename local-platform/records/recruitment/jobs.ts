/*
 * Declares the tables of job posts and job ads, which keep their owner's number, and tells by
 * state and last day whether a post is vacant.
 */
import type { JobPost, JobWanted } from '@/recruitment/calls'
import type { Db, Written } from '../../platform'
import { day } from '../../times'

export interface OwnPost extends Omit<Written<JobPost>, 'usrCompany'> {
  companyId: string
}

export interface OwnAd extends Omit<Written<JobWanted>, 'usrResume'> {
  craftsmanId: string
}

declare module '../../platform' {
  interface Db {
    jobPosts: OwnPost[]
    jobAds: OwnAd[]
  }
}

export const findJob = (db: Db, id: string) => db.jobPosts.find(post => String(post.id) === id)
export const findAd = (db: Db, id: string) => db.jobAds.find(ad => String(ad.id) === id)
/**
 * The last day counts in full: with a toDate of midnight on 5 May, a post is over from midnight on
 * 6 May.
 */
export const isOver = ({ toDate }: OwnPost, now: number) => now >= Number(toDate) + day
/** Whether a post still looks for somebody: it is public, and its last day isn't over. */
export const isVacant = (post: OwnPost, now: number) => Number(post.state) === 1 && !isOver(post, now)
