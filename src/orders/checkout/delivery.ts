import type { App } from '@/core/app'
import { inList } from '@/helpers/texts'
import type { Receiver } from '../texts'

/** How a shop's order reaches the buyer. */
export interface Delivery {
  /** 1 express, 2 in the shop, 3 at a pick-up point, 4 by the merchant */
  mode: string
  text: string
  /** Where the buyer fetches it: the name of the row that tells it, and the address. */
  place?: { title: string; address: string }
  /** The pick-up point's number. */
  pointNo?: string
}

export const express: Delivery = { mode: '1', text: '快递' }

/** The shop's fields that decide how it delivers. */
export interface DeliveringShop {
  cityAddr?: string | null
  addr?: string | null
  /** Comma list of its modes. */
  postMode?: string | null
  /** "F": pick-up points aren't offered. */
  isPickupPoint?: string | null
}

/** The modes that a shop offers, in its own order. */
export const deliveryModes = ({ settings }: App, { postMode, isPickupPoint }: DeliveringShop) =>
  inList(postMode)
    .filter(value => value !== '3' || isPickupPoint !== 'F')
    .flatMap(value => settings.shopSendList.filter(mode => mode.value === value))

/** A merchant delivers within its own city only; tells the user when that isn't the receiver's. */
export function isInShopCity({ $toast }: App, { cityAddr }: DeliveringShop, receiver: Receiver | undefined) {
  const isInside = !!receiver && receiver.address.includes(cityAddr ?? '')
  if (!isInside) $toast.show(`当前地址不支持配送，当前商家仅支持"${cityAddr}"地区的配送服务`)
  return isInside
}
