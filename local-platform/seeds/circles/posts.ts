/*
 * Builds the circles' posts from their text seeds and adds likes, talk and envelopes to them. The
 * first pass fills db.posts in the order of oldestFirst, and the second finds each post again by
 * the same index. Nothing may reorder either list in between, so the newest-first reversal comes
 * last.
 */
import { drawShares } from '../../circles/envelopes'
import type { Db, Seed } from '../../platform'
import { findCompany } from '../../records/account/accounts'
import { toCents } from '../../records/circles/envelopes'
import { postTopic, type Post } from '../../records/circles/posts'
import { addLike } from '../../records/comments/comments'
import { hour, minute } from '../../times'
import { companies } from '../chain/companies'
import { acquaintances } from '../messaging/acquaintances'
import { strangers } from '../messaging/strangers'
import { seedTalk } from '../talk'
import { postSeeds, type PostSeed } from './postTexts'

export const posts = {
  needs: [companies, acquaintances, strangers],
  seed(db, clock) {
    const now = clock.now()
    // Sorted by their numbers, since the tables are filled in no fixed order.
    const persons = db.people.map(({ craftsmanId }) => craftsmanId).filter(other => other > '1003')
    const firms = db.companies.map(({ companyId }) => companyId).filter(other => other > '2100')
    persons.sort()
    firms.sort()
    const oldestFirst = postSeeds.toSorted((one, other) => other.hours - one.hours)
    // The oldest post gets id 5001, so ids rise with publication. Photos 'a,b' become
    // 'a.svg,b.svg'; without photos, filter drops the '' that split yields.
    db.posts = oldestFirst.map(({ no, hours, text, photos = '' }, index) => ({
      id: String(5001 + index),
      no,
      content: `<div class="userContentText"><div>${text.replaceAll('\n', '<br>')}<br></div></div>`,
      images: photos
        .split(',')
        .filter(Boolean)
        .map(name => `${name}.svg`)
        .join(),
      publishDate: now - Math.round(hours * hour),
    }))
    oldestFirst.forEach(({ likes = 0, said = [], envelope }, index) => {
      const { id, no, publishDate } = db.posts[index]!
      const accounts = findCompany(db, no) ? firms : persons
      // Likers are consecutive accounts, so none repeats while likes stay within the list's
      // length. The third post starts at 14 modulo that length.
      for (let at = 0; at < likes; at++) addLike(db, postTopic, id, accounts[(index * 7 + at) % accounts.length]!)
      // flat(2) counts two for a comment and one for each reply: a comment with two replies gives
      // (4 + 2) * 15 = 90 minutes, capped at now.
      const end = Math.min(now, publishDate + (said.flat(2).length + 2) * 15 * minute)
      seedTalk(db, [publishDate, end], postTopic, id, said)
      if (envelope) seedEnvelope(db, db.posts[index]!, envelope)
    })
    db.posts.reverse()
  },
} satisfies Seed

function seedEnvelope(
  db: Db,
  { id: postId, no: owner, publishDate }: Post,
  { amt, qty, taken }: NonNullable<PostSeed['envelope']>,
) {
  const total = toCents(amt)
  const shares = taken.map(([no, amount], at) => ({
    no,
    amount: toCents(amount),
    time: publishDate + (at + 1) * 47_000,
  }))
  const rest = total - shares.reduce((sum, { amount }) => sum + amount, 0)
  // The rest is drawn for the qty - taken.length places still open, with a constant 0.5 instead of
  // chance; a fully taken envelope keeps no open shares.
  db.envelopes.push({
    id: `E${postId}`,
    postId,
    owner,
    envelopeType: 2,
    total,
    qty,
    taken: shares,
    isPaid: true,
    shares: qty > taken.length ? drawShares(rest, qty - taken.length, () => 0.5) : [],
  })
}
