import type { ChatKind } from '@/chat'
import type { App } from '@/core/app'
import { staysOn } from '@/core/asker'
import type { FormOf } from '@/core/calls'
import { isDone, Refusal, type Reply } from '@/core/reply'
import { LostAnswer } from '@/core/request'
import type { GoodsCard } from '@/services/sharing'
import { findFriendChat } from './friends'
import { openChatScreen, typeOf, type ChatPartner } from './partner'

interface Conversation {
  chatNo: string | number
  messageNum?: string | number
}

/** Opens a conversation that is known, such as a row of a list. */
export function openConversation(app: App, kind: ChatKind, partner: ChatPartner, unread = 0, goods?: GoodsCard) {
  app.chat.enter(kind, partner, unread)
  app.chat.messages(partner.chatNo).above = undefined
  void openChatScreen(app, kind, partner, goods)
}

const ownType = (app: App) => (app.me.isCompany ? 1 : 0)
const connectionTimeout = 10_000

/** Opens the chat that the conversation belongs to, unless the user has left the screen meanwhile. */
async function openFound(
  app: App,
  kind: ChatKind,
  partner: Omit<ChatPartner, 'chatNo'>,
  find: () => Promise<Conversation | null | undefined>,
  goods?: GoodsCard,
) {
  const asking = app.screen.value
  const found = await app.withMask('正在连接', find).catch(error => void app.sayLost(error))
  if (!found?.chatNo || !staysOn(app, asking)) return false
  openConversation(app, kind, { ...partner, chatNo: String(found.chatNo) }, Number(found.messageNum) || 0, goods)
  return true
}

type Friend = Pick<ChatPartner, 'userId' | 'uName' | 'userImg'>

export function openFriendChat(app: App, friend: Friend) {
  const partner = { ...friend, userType: String(ownType(app)) }
  const row = app.chat.conversations('friends').find(({ userId }) => userId === friend.userId)
  if (row) return openConversation(app, 'friends', { ...partner, chatNo: row.chatNo })
  return openFound(app, 'friends', partner, () => findFriendChat(app, friend.userId))
}

/** A refusal is thrown: whoever wants to write hears why he can't. */
function conversationIn({ data, msg }: Reply<{ data: Conversation }>) {
  if (!data) throw new Refusal(msg)
  return data
}

const insertShopChat = async (app: App, sides: FormOf<'/usrChatObject/insertShopChat'>) =>
  conversationIn(await app.post('/usrChatObject/insertShopChat', sides))

interface ShopChat {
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
export async function openShopChat(app: App, { owner, goods, viaSocket, isSilent }: ShopChat) {
  const { ownNo, isCompany, isSignedIn } = app.me
  if (!isSignedIn) return app.linkLogin()
  if (!owner.userId) return
  if (owner.userId === ownNo) return app.$toast.show('自己不能和自己发信息')

  const types = { createType: ownType(app), objectType: typeOf(owner) } as const
  const viaServer = () => insertShopChat(app, { createNo: ownNo, objectNo: owner.userId, ...types })
  const viaChat = () =>
    Promise.race([
      app.createChatObjet({
        selfNo: ownNo,
        friendNo: owner.userId,
        entity: 'usrShopGoods',
        createComNo: isCompany ? ownNo : '',
        objectComNo: types.objectType ? owner.userId : '',
        ...types,
      }),
      new Promise<never>((_, lose) => setTimeout(lose, connectionTimeout, new LostAnswer('The conversation'))),
    ])

  const isOpen = await openFound(app, 'customer', owner, viaSocket ? viaChat : viaServer, goods)
  if (isOpen && !isSilent) app.getPhone({ type: 9, userType: types.objectType, userNo: owner.userId })
}

/** The shop's side: the user writes to a customer. */
export function openCustomerChat(app: App, customer: Omit<ChatPartner, 'chatNo'>) {
  if (!app.me.isSignedIn) return app.linkLogin()
  if (!customer.userId) return
  const sides = {
    createNo: customer.userId,
    createType: typeOf(customer),
    objectNo: app.me.ownNo,
    objectType: ownType(app),
  } as const
  return openFound(app, 'seller', customer, () => insertShopChat(app, sides))
}

/**
 * A company writes to a job seeker, or a person to a company.
 * @param fields what the call wants to know besides the two, or otherwise
 */
export function openRecruitChat(
  app: App,
  partner: Pick<ChatPartner, 'userId' | 'userType'>,
  fields: Partial<FormOf<'/usrChatObject/insertChat'>>,
) {
  const isRecruiter = partner.userType === '0'
  const form: FormOf<'/usrChatObject/insertChat'> = {
    createNo: app.me.ownNo,
    objectNo: partner.userId,
    createType: isRecruiter ? 1 : 0,
    objectType: isRecruiter ? 0 : 1,
    companyNo: isRecruiter ? app.me.companyNo : undefined,
    ...fields,
  }
  async function find() {
    const answer = await app.post('/usrChatObject/insertChat', form)
    if (isRecruiter && isDone(answer)) app.getPhone({ type: 4, userType: 0, userNo: partner.userId })
    return conversationIn(answer)
  }
  return openFound(app, isRecruiter ? 'recruiter' : 'seeker', { ...partner, uName: '', userImg: '' }, find)
}
