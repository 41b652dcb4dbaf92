/*
 * Checks that calls which change records do so only for the account that owns them. Each row names
 * a call and the fields it needs, and the test sends it twice on a fresh platform: first as 1002,
 * who must change nothing, then as 1001, who must change something.
 */
import { expect, it } from 'vitest'
import type { Path } from '@/core/calls'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import type { Db } from '../platform'
import { sellerOf } from '../records/mall/goods'

/** What belongs to a company of 1001, by its number. */
const recordsOf = ({ goods, shopClasses, fareTemplates }: Db) => ({
  goods: goods.find(row => sellerOf(row) === '2001')!.id,
  shopClass: shopClasses.find(({ shopId }) => shopId === '2001')!.typeId,
  template: fareTemplates.findLast(({ owner }) => owner === '2001')!.id,
})

it.each<[Path, (its: ReturnType<typeof recordsOf>) => object]>([
  ['/usrShopGoods/updateState', its => ({ id: its.goods, state: 0 })],
  ['/usrShopGoods/deleteAuditState', its => ({ id: its.goods })],
  ['/usrGoodsType/updateGoodsType', its => ({ typeId: its.shopClass, typeName: '别人的' })],
  ['/usrFareTemplate/delete', its => ({ id: its.template })],
  ['/usrShop/updatePostMode', () => ({ shopId: '2001', postMode: '4' })],
  ['/usrShop/insertUsrShop', () => ({ shopId: '2001', typeId: 1, shopName: '别人的店' })],
  ['/usrCollection/deleteCollection', () => ({ collectionType: 'usrShopGoods', msgId: 305, usrNo: 1001 })],
  ['/yUsr1010/deleteUsrshoppingcar', () => ({ str: '1' })],
])('%s changes nothing of an account that is not signed in', async (path, fieldsOf) => {
  const platform = createPlatform()
  const { db } = platform
  // Gives 1001 a cart row with a known orderId, so that the call that deletes '1' has something to
  // delete.
  db.cart.push({ ...db.cart[0]!, orderId: '1', companyNo: '', userNo: '1001' })
  const fields = Object.entries(fieldsOf(recordsOf(db))).map(([name, value]): [string, string] => [name, String(value)])
  // Compares the records as text, so a change in any field shows, whatever the call answers.
  const records = () => JSON.stringify([db.goods, db.shops, db.shopClasses, db.fareTemplates, db.favourites, db.cart])
  const before = records()
  await platform.call(path, fields, { session: sessionOf(db, '1002') })
  expect(records()).toBe(before)
  // The second call proves the fields valid. Without it, a row with a wrong id would pass the
  // first check for the wrong reason.
  await platform.call(path, fields, { session: sessionOf(db, '1001') })
  expect(records()).not.toBe(before)
})
