/*
 * Puts together title, link, excerpt and picture for sharing an article, with the inviter's number
 * and kind in the link.
 */
import type { App } from '@/core/app'
import { firstPicture } from '@/helpers/storedFiles'
import { excerptOf } from '@/helpers/texts'
import type { ShareContent } from '@/services/sharing'
import type { ArticleRecord } from './calls'

/** What others get when an article is shared: a guest invites in the name of its publisher. */
export function shareOfArticle({ me, settings, _const }: App, article: ArticleRecord): ShareContent {
  const { id, title, introduce, images, companyNo, craftsmanId } = article
  // Number and kind must name the same account: for a guest, an empty `companyNo` with
  // `craftsmanId` "1205" gives code 1205 and `uType` 0.
  const isCompany = me.isSignedIn ? me.isCompany : Boolean(companyNo)
  const picture = firstPicture(_const.img_url_101, images)
  const query = new URLSearchParams({
    id,
    invitationCode: (me.isSignedIn ? me.ownNo : companyNo || craftsmanId) ?? '',
    uType: isCompany ? '1' : '0',
  })
  return {
    title,
    link: `${settings.shareUrl}/usrCenter/share/collegeDetail?${query}`,
    content: excerptOf(introduce),
    imgOne: picture,
    imgTwo: picture,
  }
}
