/*
 * Builds the link to the page of a post or an ad and hands it to the share service with title,
 * text and picture. `shareAd` takes these from an ad and its resume, which may be absent, and goes
 * through `shareJob`.
 */
import type { App } from '@/core/app'
import { firstPicture } from '@/helpers/storedFiles'
import { channels, shareLink } from '@/services/shareLink'
import type { JobWanted } from './calls'

interface SharedJob {
  id: string
  title: string
  content?: string | null
  picture: string
}

/** Shares a post or an ad, whose page others see without the app. */
export function shareJob(
  app: App,
  pageType: 'recruitDetail' | 'jobhuntDetail',
  { id, title, content, picture }: SharedJob,
) {
  const link = shareLink(app, { pageType, sourceId: id })
  app.shareService(channels, { title, link, content: content ?? '', imgOne: picture, imgTwo: picture })
}

export const shareAd = (app: App, { id, jobWantedTitle, usrResume }: JobWanted) =>
  shareJob(app, 'jobhuntDetail', {
    id,
    title: `职位：${jobWantedTitle}`,
    content: usrResume?.skill,
    picture: firstPicture(app._const.img_url_147, usrResume?.headImg),
  })
