import type { Db } from '../../platform'

export interface Shop {
  /** The owner's number: a company's or a person's. */
  shopId: string
  /** 1 a company's shop, 0 a person's store. */
  typeId: '1' | '0'
  shopName: string
  shopLogo: string
  shopIntro: string
  shopLinkman: string
  shopTelphone: string
  cityAddr: string
  addr: string
  lat: string
  lng: string
  invoiceType: string
  postMode: string
  /** "T" for the store of a regional operation centre. */
  isOc: 'T' | 'F'
  createDate: number
  cityCode?: string
  profitSharingType?: string
  isLifeMall?: 'T'
  /** "T": greets a customer who opens a conversation. */
  autoResponseState?: 'T' | 'F'
}

declare module '../../platform' {
  interface Db {
    shops: Shop[]
  }
}

export const shopOf = (db: Db, ownerNo: string) => db.shops.find(shop => shop.shopId === ownerNo)
