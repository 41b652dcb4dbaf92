import type { App } from '@/core/app'
import { shareLink } from '@/services/shareLink'
import type { ShareContent } from '@/services/sharing'
import type { DemandDetail } from './calls'
import { regionText } from './texts'

/** What others get when a demand is shared; the link names who shared it, or its publisher. */
export function shareOfDemand(
  app: App,
  demand: DemandDetail,
  { userType, source }: { userType: string; source: string },
  picture = '',
): ShareContent {
  const publisher = demand.usrCompany?.companyId ?? demand.usrCraftsman?.craftsmanId ?? ''
  const { materialName, receiptCode, materailQty, processingTechnology: process } = demand
  return {
    title: `【求购】【${materialName}】【${regionText(receiptCode)}】`,
    link: shareLink(app, {
      pageType: 'purchas',
      sourceId: demand.id,
      userType,
      invitationCode: app.me.isSignedIn ? app.me.ownNo : publisher,
      sourceType: source,
    }),
    content: `数量：${materailQty}；${process ? `工艺：${process}；` : ''}`,
    imgOne: picture,
    imgTwo: picture,
  }
}
