import type { App } from '@/core/app'

/** Friends, and all of them. */
export const channels = ['QQ好友', '微信好友', '朋友圈'].map(type => ({ type }))

interface Shared {
  pageType: string
  sourceId: string
  /** The account that its readers are counted for; the user, when it isn't given. */
  invitationCode?: string
  userType?: string | number
  sourceType?: string | number
  arguments?: (string | number)[]
}

/** The page that others see when a record is shared with them. */
export function shareLink({ me, settings }: App, shared: Shared) {
  const [one = '', two = '', three = ''] = shared.arguments ?? []
  const query = new URLSearchParams({
    pageType: shared.pageType,
    sourceId: shared.sourceId,
    userType: String(shared.userType ?? ''),
    invitationCode: shared.invitationCode ?? (me.isSignedIn ? me.ownNo : ''),
    sourceType: String(shared.sourceType ?? ''),
    wxAppId: settings.appId,
    appUrlSchemes: settings.appUrlSchemes,
    defaultArgumentOne: String(one),
    defaultArgumentTwo: String(two),
    defaultArgumentThree: String(three),
  })
  return `${settings.shareUrl}/usrCenter/share/setData?${query}`
}
