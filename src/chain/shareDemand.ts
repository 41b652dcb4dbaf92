import type { App } from '@/core/app'
import type { ShareContent } from '@/services/sharing'
import type { DemandDetail } from './calls'
import { regionText } from './texts'

/** What others get when a demand is shared; the link names who shared it, or its publisher. */
export function shareOfDemand(
  { me, settings }: App,
  demand: DemandDetail,
  { userType, source }: { userType: string; source: string },
  picture = '',
): ShareContent {
  const publisher = demand.usrCompany?.companyId ?? demand.usrCraftsman?.craftsmanId ?? ''
  const query = new URLSearchParams({
    pageType: 'purchas',
    sourceId: String(demand.id),
    userType,
    invitationCode: me.isSignedIn ? me.ownNo : publisher,
    sourceType: source,
    wxAppId: settings.appId,
    appUrlSchemes: settings.appUrlSchemes,
    defaultArgumentOne: '',
    defaultArgumentTwo: '',
    defaultArgumentThree: '',
  })
  const { materialName, receiptCode, materailQty, processingTechnology: process } = demand
  return {
    title: `【求购】【${materialName}】【${regionText(receiptCode)}】`,
    link: `${settings.shareUrl}/usrCenter/share/setData?${query}`,
    content: `数量：${materailQty}；${process ? `工艺：${process}；` : ''}`,
    imgOne: picture,
    imgTwo: picture,
  }
}
