/*
 * Gives each company's shop a default greeting and turns its automatic answer on, then adds two
 * further replies for 2001.
 */
import type { Seed } from '../../platform'
import { shopOf } from '../../records/shop/shops'
import { shops } from '../mall/shops'

export const autoReplies = {
  needs: [shops],
  seed(db) {
    // Ids follow the list's length, so push each reply before making the next.
    const reply = (owner: string, autoResponse: string, isDefault: 'T' | 'F' = 'F') => ({
      id: String(db.autoReplies.length + 1),
      owner,
      autoResponse,
      isDefault,
    })
    for (const { shopId, shopName } of db.shops.filter(({ typeId }) => typeId === '1')) {
      const greeting = `您好，这里是${shopName}。工作时间8:30到18:00，留下型号和数量，我们马上报价。`
      db.autoReplies.push(reply(shopId, greeting, 'T'))
      shopOf(db, shopId)!.autoResponseState = 'T'
    }
    db.autoReplies.push(reply('2001', '现货当天发出，非标件以图纸确认后的交期为准。'))
    db.autoReplies.push(reply('2001', '国庆期间10月1日到3日休息，订单照常接收，4日起按顺序发货。'))
  },
} satisfies Seed
