/*
 * Turns demand and supply records into one common row shape, so that a list can show either kind
 * alike. Each builder reads its own record's fields, spreads in the publisher's part from
 * publisherOf and adds an open function for the detail screen. The rows differ in what their date
 * means: the end of a demand, but the publishing of a supply.
 */
import type { App } from '@/core/app'
import { fmtDay } from '@/helpers/dates'
import { firstPicture } from '@/helpers/storedFiles'
import type { DemandRecord, Published, SupplyRecord } from './calls'
import { classText, regionText, type MapPlace } from './texts'

/** Where a demand was found, which its share link tells. */
const sources = { lists: 1, home: 2, halls: 3 } as const

/** A notice as all public lists show it. */
export interface NoticeItem {
  id: string
  name: string
  picture: string
  owner: string
  kind: string
  /** What the date is: "截止" or "发布". */
  dated: string
  date: string
  city: string
  place: MapPlace
  open: () => Promise<void>
}

/**
 * A company goes before a person when a record has both. A person gets an empty place, so no
 * distance can be worked out for him; with neither, owner and city are ''.
 */
function publisherOf({ usrCompany, usrCraftsman }: Published) {
  if (usrCompany) return { owner: usrCompany.companyNameCn, city: regionText(usrCompany.cityName), place: usrCompany }
  return { owner: usrCraftsman?.usrName ?? '', city: regionText(usrCraftsman?.address), place: {} }
}

/**
 * A demand of a company opened from the home page gives UserType 1 and PurchasSource 2.
 */
function openDemand(app: App, { id, usrCompany }: DemandRecord, source: keyof typeof sources) {
  const target = { PurchasId: id, UserType: usrCompany ? 1 : 0, PurchasSource: sources[source] } as const
  return app.open('chainPurchasOrderDetail', target)
}

export const demandItem = (app: App, demand: DemandRecord, source: keyof typeof sources): NoticeItem => ({
  id: demand.id,
  name: demand.materialName,
  picture: firstPicture(app._const.img_url_122, demand.purchaseImage),
  kind: classText(demand.industryTypeName),
  dated: '截止',
  date: fmtDay(demand.endDate),
  ...publisherOf(demand),
  open: () => openDemand(app, demand, source),
})

/**
 * The date is the first ten characters of createTime, or '' when that is missing.
 */
export const supplyItem = (app: App, supply: SupplyRecord): NoticeItem => ({
  id: supply.id,
  name: supply.materialName,
  picture: firstPicture(app._const.img_url_124, supply.materialImg),
  kind: classText(supply.industryTypeName),
  dated: '发布',
  date: (supply.createTime ?? '').slice(0, 10),
  ...publisherOf(supply),
  open: () => app.open('chainSupplyOrderDetail', { Id: supply.id }),
})
