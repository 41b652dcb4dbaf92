/*
 * Builds the title, link, excerpt and pictures for sharing an article, with the app icon as
 * picture.
 */
import type { App } from '@/core/app'
import { excerptOf } from '@/helpers/texts'
import type { ShareContent } from '@/services/sharing'
import type { NewsDetail } from './calls'

/** What others get when an article is shared. */
export function shareOfNews({ me, settings }: App, { newsId, title, content }: NewsDetail): ShareContent {
  const picture = settings.serverIpAndPort + settings.appIcon
  // URLSearchParams encodes the values. A guest gets an empty code and uType 0, whatever isCompany
  // says.
  const query = new URLSearchParams({
    newsId,
    invitationCode: me.isSignedIn ? me.ownNo : '',
    uType: me.isSignedIn && me.isCompany ? '1' : '0',
  })
  return {
    title,
    link: `${settings.shareUrl}/usrCenter/share/newsDetail?${query}`,
    content: excerptOf(content),
    imgOne: picture,
    imgTwo: picture,
  }
}
