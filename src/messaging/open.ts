import type { App } from '@/shell/app'
import { staysOn } from '@/shell/asker'
import { chatKinds, type ChatKind } from '@/shell/chat'
import { isDone, type Reply } from '@/shell/reply'
import type { Fields } from '@/shell/request'
import type { GoodsCard } from '@/shell/services'
import { handOver, type ChatPartner } from './partner'

interface Conversation {
  chatNo: string | number
  messageNum?: string | number
}

/** Opens a conversation that is known, such as a row of a list. */
export function openConversation(app: App, kind: ChatKind, partner: ChatPartner, unread = 0) {
  handOver(app, kind, partner)
  app.chat.enter(kind, partner, unread)
  app.push(chatKinds[kind].screen)
}

const ownType = (app: App) => (app.me.isCompany ? '1' : '0')
const connectionTimeout = 10_000

/** Opens the chat that the conversation belongs to, unless the user has left the screen meanwhile. */
async function openFound(
  app: App,
  kind: ChatKind,
  partner: Omit<ChatPartner, 'chatNo'>,
  find: () => Promise<Conversation | null | undefined>,
  prepare = () => {},
) {
  const asking = app.screen.value
  const found = await app.withMask('正在连接', find).catch(() => undefined)
  if (!found?.chatNo || !staysOn(app, asking)) return
  prepare()
  openConversation(app, kind, { ...partner, chatNo: String(found.chatNo) }, Number(found.messageNum) || 0)
}

type Friend = Pick<ChatPartner, 'userId' | 'uName' | 'userImg'>

export function openFriendChat(app: App, friend: Friend) {
  const partner = { ...friend, userType: ownType(app) }
  const row = app.chat.conversations('friends').find(({ userId }) => userId === friend.userId)
  if (row) return openConversation(app, 'friends', { ...partner, chatNo: row.chatNo })
  const fields = { idTwo: friend.userId, idOne: app.me.ownNo, entity: 'usrChatObjectItem' }
  return openFound(app, 'friends', partner, () => app.post('/usrChatObject/searchChatNo', fields))
}

const insertShopChat = async (app: App, fields: Fields) =>
  (await app.post<Reply<Conversation>>('/usrChatObject/insertShopChat', fields)).data

export interface ShopChat {
  /** The shop's owner; name and picture are the shop's. */
  owner: Omit<ChatPartner, 'chatNo'>
  /** Offered to the customer to send. */
  goods?: GoodsCard
  /** The goods details of a shop ask the chat server for the conversation. */
  viaSocket?: boolean
  /** Without an SMS to the owner. */
  isSilent?: boolean
}

/** The customer's side: the user asks a shop. */
export function openShopChat(app: App, { owner, goods, viaSocket, isSilent }: ShopChat) {
  const { ownNo, isCompany, isSignedIn } = app.me
  if (!isSignedIn) return app.linkLogin()
  if (!owner.userId) return
  if (owner.userId === ownNo) return app.$toast.show('自己不能和自己发信息')

  const types = { createType: ownType(app), objectType: owner.userType }
  const viaServer = () => insertShopChat(app, { createNo: ownNo, objectNo: owner.userId, ...types })
  const viaChat = () => {
    const companies = {
      createComNo: isCompany ? ownNo : '',
      objectComNo: owner.userType === '1' ? owner.userId : '',
    }
    return Promise.race([
      app.createChatObjet({
        selfNo: ownNo,
        friendNo: owner.userId,
        entity: 'usrShopGoods',
        ...companies,
        createType: Number(types.createType),
        objectType: Number(types.objectType),
      }),
      new Promise<undefined>(resolve => setTimeout(resolve, connectionTimeout)),
    ])
  }

  return openFound(app, 'customer', owner, viaSocket ? viaChat : viaServer, () => {
    if (!isSilent) app.getPhone({ type: 9, userType: owner.userType === '1' ? 1 : 0, userNo: owner.userId })
    handOverGoods(app, goods)
  })
}

function handOverGoods({ storage }: App, goods?: GoodsCard) {
  storage.set('shopChatToSGoodsIsLink', goods ? 1 : 0)
  if (!goods) return
  const keys = {
    Img: goods.goodsImg,
    No: goods.goodsNo,
    Id: goods.goodsId,
    Price: goods.goodsPrice,
    Name: goods.goodsName,
    ShopName: goods.shopName,
    ShopImg: goods.shopImg,
    Count: goods.salesQty,
    ShopType: goods.shopType,
    MallType: goods.mallType,
  }
  storage.setAll(keys, 'shopChatToSGoods')
}

/** The shop's side: the user writes to a customer. */
export function openCustomerChat(app: App, customer: Omit<ChatPartner, 'chatNo'>) {
  if (!app.me.isSignedIn) return app.linkLogin()
  if (!customer.userId) return
  const fields = {
    createNo: customer.userId,
    createType: customer.userType,
    objectNo: app.me.ownNo,
    objectType: ownType(app),
  }
  return openFound(app, 'seller', customer, () => insertShopChat(app, fields))
}

/**
 * A company writes to a job seeker, or a person to a company.
 * @param fields what the call wants to know besides the two, or otherwise
 */
export function openRecruitChat(app: App, partner: Pick<ChatPartner, 'userId' | 'userType'>, fields: Fields) {
  const isRecruiter = partner.userType === '0'
  const form = {
    createNo: app.me.ownNo,
    objectNo: partner.userId,
    createType: isRecruiter ? 1 : 0,
    objectType: isRecruiter ? 0 : 1,
    companyNo: isRecruiter ? app.me.companyNo : undefined,
    ...fields,
  }
  async function find() {
    const answer = await app.post<Reply<Conversation>>('/usrChatObject/insertChat', form)
    if (isRecruiter && isDone(answer)) app.getPhone({ type: 4, userType: 0, userNo: partner.userId })
    return answer.data
  }
  return openFound(app, isRecruiter ? 'recruiter' : 'seeker', { ...partner, uName: '', userImg: '' }, find)
}
