/*
 * Builds the title, link, text and pictures for sharing a demand. A signed-in user's own number
 * goes into the link, a guest's link gets the publisher's.
 */
import type { App } from '@/core/app'
import { partyOf } from '@/services/party'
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
  const { materialName, receiptCode, materailQty, processingTechnology: process } = demand
  // A receiptCode of '广东省 深圳市 南山区' puts 【深圳市】 in the title. Without a process its part of the text
  // is left out, so a quantity of 5 gives 数量：5；.
  return {
    title: `【求购】【${materialName}】【${regionText(receiptCode)}】`,
    link: shareLink(app, {
      pageType: 'purchas',
      sourceId: demand.id,
      userType,
      invitationCode: app.me.isSignedIn ? app.me.ownNo : partyOf(app, demand).no,
      sourceType: source,
    }),
    content: `数量：${materailQty}；${process ? `工艺：${process}；` : ''}`,
    imgOne: picture,
    imgTwo: picture,
  }
}
