/*
 * Offers a partner for reporting: a signed-in user confirms on an action sheet, then the complaint
 * screen opens with both parties' ids.
 */
import type { App } from '@/core/app'
import type { Chat } from './useChat'

/** What a conversation is called where it is reported. */
const entities = { friends: 'usrChatObjectItem', customer: 'usrShopGoods', seller: 'usrShopGoods' } as const

/**
 * The cast in reportPartner relies on this check: 'friends' is a key of `entities`, 'recruiter' is
 * not.
 */
export const canReport = ({ kind }: Chat) => kind in entities

export async function reportPartner(app: App, { kind, partner }: Chat) {
  const { me, phone } = app
  if (!me.isSignedIn) return app.linkLogin()
  // The sheet has one entry, index 0; every other result ends here.
  if ((await phone.dialogs.actionSheet(['不良信息举报'], '取消')) !== 0) return
  await app.open('complaintsDetail', {
    RId: partner.userId,
    UId: me.ownNo,
    UType: me.isCompany ? 2 : 1,
    EntityType: entities[kind as keyof typeof entities],
  })
}
