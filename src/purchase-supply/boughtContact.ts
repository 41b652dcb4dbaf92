/*
 * Flattens a purchase record into one list row, where a company, if present, decides the
 * publisher's kind, name and city together.
 */
import { regionText } from '@/chain/texts'
import type { PurchaseRecord } from './memberCalls'

/**
 * Stands in for a record without an order: both states are 'F', so the row comes out closed and
 * its demandId is empty.
 */
const gone = {
  id: '',
  purchaseImage: '',
  materialName: '',
  industryTypeName: '',
  createDate: '',
  state: 'F',
  deteleState: 'F',
}

/** A contact that was opened with a package, as its row shows it. */
export function boughtContact({
  orderId,
  userPurchaseOrders,
  usrCompanyAnnouncer,
  usrCraftsmanAnnouncer,
}: PurchaseRecord) {
  const { id, purchaseImage, materialName, industryTypeName, createDate, state, deteleState } =
    userPurchaseOrders ?? gone
  // The row has two ids: `id` names the order, `demandId` the demand.
  return {
    id: orderId,
    demandId: id,
    picture: purchaseImage,
    name: materialName,
    kind: industryTypeName,
    published: createDate,
    isClosed: state === 'F' || deteleState === 'F',
    publisher: usrCompanyAnnouncer
      ? ({ kind: 1, name: usrCompanyAnnouncer.companyNameCn } as const)
      : ({ kind: 0, name: usrCraftsmanAnnouncer?.usrName ?? '' } as const),
    city: regionText(usrCompanyAnnouncer ? usrCompanyAnnouncer.cityName : usrCraftsmanAnnouncer?.address),
  }
}

export type BoughtContact = ReturnType<typeof boughtContact>
