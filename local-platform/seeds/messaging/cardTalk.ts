/*
 * Writes one conversation between 1001 and 1101 in which cards are answered or left open, and
 * keeps the records behind them in step: orders for transfers, memberships for invitations. Small
 * helpers build the messages, each given the time before now at which it was sent. The calls run
 * from oldest to newest, because seedMessage compares a message with the one added before it. An
 * answer carries the id of the message it answers, so the question has to be added first.
 */
import { msgTypes } from '@/chat/content'
import { fmtDate_two } from '@/helpers/dates'
import { received, sentBack, transferStates, waiting } from '@/messaging/transfer'
import type { Db, Seed } from '../../platform'
import { sellerOf } from '../../records/mall/goods'
import { friendEntity, openChat } from '../../records/messaging/chats'
import { addService } from '../../records/orders/order'
import { shopOf } from '../../records/shop/shops'
import { day, hour, minute } from '../../times'
import { holdings } from '../courses/holdings'
import { goods } from '../mall/goods'
import { bills } from '../wallet/bills'
import { chat, seedMessage } from './chat'

const me = '1001'
const friend = '1101'
const pictures = '/file/durazad/usrChatObjectItem/image'
const { text, image, card, transfer, transferResult } = msgTypes
const { invitation, invitationResult, rightsCard, rightsCardTaken, goodsLink } = msgTypes

/**
 * Takes the first goods of the friend that is on in the shop and not an operations centre's. Of
 * the listed pictures the card shows the first.
 */
function goodsCard(db: Db) {
  const { id, goodsNo, goodsName, goodsImage, shopPrice } = db.goods.find(
    each => sellerOf(each) === friend && each.shopState === 5 && each.isOc === 'F',
  )!
  const shop = shopOf(db, friend)!
  return {
    goodsId: id,
    goodsNo,
    goodsName,
    goodsPrice: shopPrice,
    goodsImg: `/file/durazad/usrShopGoods/image/${goodsImage.split(',')[0]}`,
    shopName: shop.shopName,
    shopImg: `/file/durazad/usrShop/image/${shop.shopLogo}`,
    salesQty: '86',
    shopType: 0,
    mallType: 0,
    userType: 0,
    userId: friend,
  }
}

/** A long talk between friends, with every kind of card, answered and open. */
export const cardTalk = {
  needs: [chat, goods, bills, holdings],
  seed(db, clock) {
    const { chatNo } = openChat(db, friendEntity, friend, me)
    const now = clock.now()

    // "ago" is in milliseconds, so a later message has a smaller one: 6 days less 8 minutes is 8
    // minutes after 6 days ago. Returns the message's id for answers to refer to.
    function say(from: string, ago: number, msgType: number, content: object, isRead = true) {
      return seedMessage(db, { chatNo, sendUserNo: from, msgType, sendTime: now - ago, isRead }, content)
    }
    const write = (from: string, ago: number, words: string) => say(from, ago, text, { content: words })

    /** A transfer that was paid; unless it still waits, its answer follows. */
    function pay(from: string, ago: number, price: string, remark: string, state: number) {
      // With two people in the talk, the payee is whoever does not pay.
      const to = from === me ? friend : me
      const form = { sourceName: 'usrTransfer', sourceNo: to, fromUserNo: to, goodsName: '好友转账', goodsNo: chatNo }
      // Gets a clock set back to the time of the payment, so that the order is not dated now. The
      // order's number comes back as msg.
      const { msg: orderNo } = addService(
        { ...form, usrNo: from, txtQty: '1', price, remark },
        { db, now: () => now - ago },
      )
      const paidAt = { payDate: now - ago, payType: 4, state }
      // The order was only created above; payment and final state are written onto the stored row.
      Object.assign(
        db.orders.find(order => order.orderNo === orderNo)!,
        paidAt,
      )
      const isProcess = state !== waiting
      // Hides the message type of the same name within this function.
      const card = {
        isProcess,
        price,
        toUsr: to,
        remark,
        orderNo,
        orderState: state,
        orderStateText: transferStates[state]!.text,
        payDate: fmtDate_two(now - ago),
        receiptDate: isProcess ? fmtDate_two(now - ago + minute) : '',
      }
      // A waiting transfer stays unread and gets no answer. Otherwise the payee answers a minute
      // later with the same card, agreed only if received; leave that minute free before the next
      // message.
      const id = say(from, ago, transfer, card, isProcess)
      if (isProcess) say(to, ago - minute, transferResult, { ...card, isAgreen: state === received, id })
    }

    // An open invitation; answered ones spread it first and override its fields.
    const ask = {
      title: '我想邀请您成为我的采购合作伙伴，您是否同意？',
      toast: '已发送邀请',
      isProcess: false,
    }
    // The sender must own a rights card and be among the people, as both lookups are used
    // unchecked.
    function rights(from: string) {
      const { id: vipId, rightsName: title } = db.rightsCards.find(({ owner }) => owner === from)!
      return {
        vipId,
        title,
        typeName: '永久有效',
        isProcess: false,
        sendUser: from,
        uType: 0,
        uImg: db.people.find(({ craftsmanId }) => craftsmanId === from)!.headImg,
      }
    }

    write(friend, 6 * day, '林工，你要的油石到货了，周末过来拿还是发快递？')
    write(me, 6 * day - 8 * minute, '发快递吧，地址没变。')
    say(friend, 6 * day - 9 * minute, goodsLink, goodsCard(db))
    pay(me, 5 * day, '86.00', '油石货款', received)
    write(friend, 5 * day - 6 * minute, '收到，今天就发。')
    say(friend, 5 * day - 7 * minute, image, { img: `${pictures}/stone.svg` })

    // Kept in its answered form, as the agreement follows two minutes later and refers to this id.
    const invited = say(me, 4 * day, invitation, {
      ...ask,
      usrNo: me,
      isProcess: true,
      isAgreen: true,
      title: '已同意',
    })
    say(friend, 4 * day - 2 * minute, invitationResult, {
      isProcess: true,
      isAgreen: true,
      id: invited,
      chatId: invited,
      state: 2,
      title: '已同意',
      memberId: '1',
      entityName: 'userPurchaseOrders',
      chatNo,
      parentTypeId: me,
      craftsmanNo: friend,
    })
    // Offer and acceptance share one card, so both name the same vipId.
    const course = rights(me)
    const offered = say(me, 4 * day - 3 * minute, rightsCard, { ...course, isProcess: true })
    say(friend, 4 * day - 5 * minute, rightsCardTaken, {
      ...course,
      isProcess: true,
      isAgreen: true,
      id: offered,
      chatItemId: offered,
      vipTypeName: course.typeName,
      state: 2,
      vipType: 2,
      chatNo,
      fromType: 0,
      fromUsrNo: me,
      craftsmanId: friend,
    })

    write(friend, day + 3 * hour, '林工，模架图纸收到了，B板要不要加两组冷却水路？')
    write(me, day + 3 * hour - 4 * minute, '要加，直径8，离型腔面15以上。型芯按这张改。')
    say(me, day + 3 * hour - 5 * minute, image, { img: `${pictures}/electrode.svg` })
    // Sent back: the order is marked so and the answer says not agreed.
    pay(me, day, '2600.00', '模架定金', sentBack)
    write(friend, day - 3 * minute, '定金不急，等图纸定了再说。')
    write(me, day - 5 * minute, '好，图纸今晚发你。')

    say(friend, 3 * hour, card, {
      usrNo: '2101',
      usrName: '东莞恒立标准件有限公司',
      usrType: 1,
      note: '企业名片',
      usrImg: '/file/durazad/usrCompany/image/mark-3.svg',
    })
    write(friend, 3 * hour - minute, '导柱导套找他们家，有现货。')
    write(me, 3 * hour - 6 * minute, '好，我下午联系。')
    say(friend, 50 * minute, rightsCard, rights(friend))
    say(friend, 49 * minute, invitation, { ...ask, usrNo: friend }, false)
    // Still waiting, so this adds a single message and its order remains open.
    pay(friend, 48 * minute, '12.50', '多付的运费', waiting)
    say(friend, 47 * minute, text, { content: '好的，我这就安排开料。' }, false)

    // These match the two invitations: the first was accepted and is the memberId named in that
    // answer, the second is still open. parentTypeId is the one who invites.
    db.memberships = [
      { id: '1', parentTypeId: me, memberNo: friend, state: 2, createDate: now - 4 * day },
      { id: '2', parentTypeId: friend, memberNo: me, state: 1, createDate: now - 49 * minute },
    ]
  },
} satisfies Seed
