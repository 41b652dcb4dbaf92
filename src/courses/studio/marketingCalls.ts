import type { Page, Reply } from '@/core/reply'
import type { TimeValue } from '@/helpers/dates'
import type { Flag, Owner, Taught } from '../calls'

type Amount = number | string

/** A package as its teacher keeps it. */
export interface OwnPackage {
  id: string
  price: Amount
  /** How many lessons it opens. */
  number: Amount
  state: Flag
}

/** What a card opens; each field names one thing. */
export interface CardItem {
  seriesId?: string | null
  chapteId?: string | null
  classTypeId?: string | null
  lowerTypeId?: string | null
  courseId?: string | null
}

/** A card that opens lessons to whoever is given it. */
export interface RightsCardRecord {
  id: string
  rightsName: string
  /** 1 certain days, 2 for 30 days from the day it was taken, 3 for good */
  validType: number | string
  createDate?: TimeValue
  endDate?: TimeValue
  /** How many have taken it. */
  peopleNumber: number
}

interface EditedCard extends RightsCardRecord {
  /** 1 all lessons; else those of directories (2), classes (3), or certain ones (4) */
  useSetType: number | string
  zrClassRightsItemList?: CardItem[] | null
}

/** Whoever holds a package or a card. */
export interface HolderRecord extends Taught {
  id: string
  endDate?: TimeValue
}

declare module '@/core/calls' {
  interface Calls {
    // packages: one of each kind
    '/zrClassVip/selectZrClassVipDetails'(form: Owner & { vipType: string | number }): Reply<{
      data: OwnPackage | null
    }>
    '/zrClassVip/insertZrClassVipApp'(
      form: Owner & { price: Amount; number: Amount; vipType: string | number; id?: string; state?: 'T' },
    ): Reply
    '/zrClassVip/updateStateApp'(form: { state: Flag; id: string }): Reply

    // rights cards
    '/zrClassCourse/selectZrClassCourseList'(form: Owner): Reply<{
      listData: { courseId: string; courseName: string }[]
    }>
    '/zrClassRights/selectRightsDetails'(form: { id: string }): Reply<{ data: EditedCard }>
    '/zrClassRights/insertZrClassRights'(
      form: Owner & {
        useSetType: string
        validType: string
        rightsName: string
        createDate?: string
        endDate?: string
        validDays?: 30
        /** JSON text */
        rightsJson: string
        id?: string
      },
    ): Reply
    /** 1 not enabled, 2 enabled, 3 past the last day */
    '/zrClassRights/queryMsgForPageApp'(form: Owner & { conductState: 1 | 2 | 3; page: number }): Page<RightsCardRecord>
    '/zrClassRights/updateStateApp'(form: { id: string; state: Flag }): Reply

    /** Who holds a card (2), or without a kind a package. */
    '/zrClassVipItem/queryMsgForPageApp'(form: { vipType?: 2; vipId: string; page: number }): Page<HolderRecord>
    '/zrClassVipItem/deleteZrClassVipItemApp'(form: { id: string }): Reply
  }
}
