import type { Db } from '../../platform'
import { findCompany, findPerson, seenPerson, type Company } from '../account/accounts'
import { countComments, countLikes } from '../comments/comments'
import { envelopeOf } from './envelopes'

export interface Post {
  id: string
  /** Its author, a company or a person. */
  no: string
  /** Markup. */
  content: string
  images: string
  publishDate: number
}

declare module '../../platform' {
  interface Db {
    /** Newest first. */
    posts: Post[]
  }
}

export const postTopic = 'adbArticle'

export const findPost = (db: Db, id: string) => db.posts.find(post => post.id === id)

/** A post as its readers find it; that of a company bears its owner, too. */
export function postRecord(db: Db, { no, ...post }: Post) {
  const usrCompany: Company | undefined = findCompany(db, no)
  const envelope = envelopeOf(db, post.id)
  return {
    ...post,
    usrCompany,
    usrCraftsman: seenPerson(db, usrCompany?.craftsmanId ?? no),
    auditState: (usrCompany ?? findPerson(db, no))?.auditState ?? '',
    usrThumbsNum: countLikes(db, postTopic, post.id),
    commentNum: countComments(db, postTopic, post.id),
    ...(envelope?.isPaid
      ? { redPackageState: envelope.shares.length ? 'T' : 'F', usrRedEnvelope: { id: envelope.id } }
      : { redPackageState: null, usrRedEnvelope: null }),
  }
}
