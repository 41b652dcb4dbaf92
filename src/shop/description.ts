import type { App } from '@/core/app'
import { isRefused } from '@/core/reply'
import { toPublicPhoto } from '@/ui/pickers/wholePicture'

const tag = /<[a-z][^>]*>/gi
const styleIn = /(\sstyle\s*=\s*")([^"]*)/i

/** Pictures that are kept within the page's width get a line of their own. */
export const withBlocks = (html: string) =>
  html.replace(tag, text =>
    text.replace(styleIn, (_, start: string, style: string) =>
      /display\s*:\s*block/i.test(style)
        ? start + style
        : start + style.replace(/max-width/i, 'display:block;max-width'),
    ),
  )

/** Stores a picture of a formatted text and gives its address; nothing when the server refuses it. */
export async function uploadPicture(app: App, picture: File) {
  const input_Files = picture.type === 'image/jpeg' ? await toPublicPhoto(picture) : picture
  const answer = await app.post('/yUsr1003/uploadFoucsImage', { input_Files })
  return isRefused(answer) || !answer.msg ? undefined : app._const.img_url_150 + answer.msg
}
