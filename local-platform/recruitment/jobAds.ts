/*
 * Keeps the ads of persons who look for work and decides who sees the phone number in them.
 * Reading goes through adOf, which blanks contact details by viewer, except in the owner's own
 * list, which returns ads as stored. Changes are open to the owner alone. A new ad starts in state
 * 0 and is put up or taken down through updateState.
 */
import type { JobWanted } from '@/recruitment/calls'
import { finds } from '../finds'
import { isBelow } from '../places'
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Db, type Written } from '../platform'
import { seenPerson } from '../records/account/accounts'
import { jobSeekerContact } from '../records/chain/contacts'
import { closeUnpaid, paidOrder } from '../records/orders/order'
import { findAd, type OwnAd } from '../records/recruitment/jobs'
import { isWanted, jobKindName } from './jobPosts'
import { findResume } from './resumes'

/** The owner, and whoever has paid for the number. */
const holds = (db: Db, ad: OwnAd, viewer: string) =>
  ad.craftsmanId === viewer || Boolean(viewer && paidOrder(db, viewer, 'usrCvDelivery', String(ad.id)))
/** Whether a viewer gets the number: everybody does while it is free. */
const mayCall = (db: Db, ad: OwnAd, viewer: string) => jobSeekerContact.price === 0 || holds(db, ad, viewer)

/** An ad as viewers get it, with its resume while that stands. */
const adOf = (db: Db, ad: OwnAd, viewer = ''): Written<JobWanted> => {
  // The number in the ad and those in the resume follow different rules: paying opens the ad's
  // telephone, but the resume's phone and email stay blank for everyone except the owner. Without
  // a viewer, as in a search, the telephone shows only while the contact is free.
  const resume = findResume(db, ad.resumeId)
  return {
    ...ad,
    telephone: mayCall(db, ad, viewer) ? ad.telephone : '',
    usrResume: resume ? { ...resume, ...(ad.craftsmanId !== viewer && { phone: '', email: '' }) } : null,
  }
}

/**
 * Only these names are taken over from a form, so a form can't set the owner, state or publishing
 * date of an ad.
 */
const fields = [
  'jobWantedTitle',
  'intention',
  'resumeId',
  'expectedSalary',
  'salaryUnit',
  'workArea',
  'telephone',
  'isChain',
  'industryTypeName',
] as const

/** Ads of those who look for work. */
export const jobAds = {
  calls: answering({
    '/usrJobWanted/querySearch': ({ form, db }) =>
      page(
        db.jobAds
          .filter(ad =>
            form.id
              ? String(ad.id) === form.id && Number(ad.state) === 1
              : isBelow(ad.workArea ?? '', form.workArea) && isWanted(ad, form),
          )
          .toSorted((one, other) => other.publishDate - one.publishDate)
          .map(ad => ({ ...adOf(db, ad), usrCraftsman: seenPerson(db, ad.craftsmanId) })),
        form,
      ),
    '/usrJobWanted/queryUsrJobWantedById'({ form, db, caller }) {
      const ad = findAd(db, form.id)
      // An account that the caller doesn't own counts as no viewer, so naming somebody who has
      // paid doesn't open the number.
      const viewer = caller.owns(accountNo(form)) ? accountNo(form) : ''
      // An ad that isn't in state 1 can still be read by its owner and by those who paid for it.
      const isShown = ad && (Number(ad.state) === 1 || caller.owns(ad.craftsmanId) || holds(db, ad, viewer))
      return isShown ? adOf(db, ad, viewer) : null
    },
    '/usrJobWanted/query': ({ form, db, caller }) =>
      done({
        rows: db.jobAds
          .filter(
            ad =>
              ad.craftsmanId === form.craftsmanId &&
              caller.owns(ad.craftsmanId) &&
              finds(form.searchText, ad.jobWantedTitle),
          )
          .toSorted((one, other) => other.publishDate - one.publishDate)
          .map(ad => ({ ...ad, headImg: findResume(db, ad.resumeId)?.headImg })),
      }),
    '/usrJobWanted/insertData'({ form, db, caller, platform }) {
      const known = form.id ? findAd(db, form.id) : undefined
      // Without an id a new ad is made; with one, the ad must exist and be the caller's, and both
      // failures get the same answer.
      if (!caller.craftsmanId || (form.id && known?.craftsmanId !== caller.craftsmanId)) return refuse('求职信息不存在')
      const resume = findResume(db, form.resumeId)
      // This holds for edits too, so each form has to name a resume of the caller's.
      if (resume?.craftsmanId !== caller.craftsmanId) return refuse('简历不存在')
      // Names missing from the form are left out, not set to undefined, so an edit with just a
      // resumeId and a telephone keeps the title and the rest.
      const sent = Object.fromEntries(fields.flatMap(name => (name in form ? [[name, form[name]]] : [])))
      if (known) Object.assign(known, sent)
      else {
        // Anything but 2 becomes 1. It is set when the ad is made, and edits leave it alone.
        const fullPartTime = form.fullPartTime === '2' ? 2 : 1
        db.jobAds.push({
          ...(sent as Pick<OwnAd, (typeof fields)[number]>),
          id: newNumber(db),
          craftsmanId: caller.craftsmanId,
          fullPartTime,
          fullPartTimeName: jobKindName(fullPartTime),
          state: 0,
          publishDate: platform.now(),
        })
      }
      return done()
    },
    '/usrJobWanted/updateState'({ form, db, caller }) {
      const ad = findAd(db, form.id)
      if (!ad || ad.craftsmanId !== caller.craftsmanId) return refuse('求职信息不存在')
      ad.state = Number(form.state)
      // Once an ad is taken down, orders for its number that are still unpaid are closed; whoever
      // has paid keeps access through holds.
      if (!ad.state) closeUnpaid(db, 'usrCvDelivery', ad.id)
      return done()
    },
    '/usrJobWanted/delete'({ form, db, caller }) {
      const ad = findAd(db, form.id)
      if (!ad || ad.craftsmanId !== caller.craftsmanId) return refuse('求职信息不存在')
      db.jobAds.splice(db.jobAds.indexOf(ad), 1)
      // The ad is already out of the list, but its id is still needed to close the open orders
      // that name it.
      closeUnpaid(db, 'usrCvDelivery', ad.id)
      return done()
    },
  }),
} satisfies Area
