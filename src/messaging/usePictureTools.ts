import { IconCamera, IconPhoto } from '@tabler/icons-vue'
import { isRecruitment, msgTypes } from '@/chat'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { toDataUrl } from '@/helpers/files'
import { canShow } from '@/helpers/pictures'
import type { ChatTool } from './Composer.vue'
import type { Chat } from './useChat'

const limitWithin = 2 * 1024 * 1024
const most = 9
const quality = 0.9

/** Sends pictures from the gallery and the camera; `tooLarge` is said of those that are skipped. */
export function usePictureTools(chat: Chat, tooLarge?: string): ChatTool[] {
  const app = useApp()
  const { gallery, camera, compressPicture } = app.phone
  const { attempt } = useBusy()
  /** Pictures travel within their message, except in recruitment: there they go as files. */
  const limit = isRecruitment(chat.kind) ? Infinity : limitWithin
  const send = (picture: string) => chat.send({ msgType: msgTypes.image, picture })
  const prepare = (work: () => Promise<unknown>) => app.withMask('正在处理图像', work)

  async function fromGallery() {
    const chosen = await gallery.choose(most, () => app.$toast.show(`最多只能选择${most}张图片`))
    const pictures = chosen.filter(({ size }) => size <= limit)
    if (tooLarge && pictures.length < chosen.length) app.$toast.show(tooLarge)
    if (!pictures.length) return
    await prepare(async () => {
      for (const picture of pictures) {
        if (await canShow(picture)) send(await toDataUrl(picture))
        else app.$toast.show('图片加载失败')
      }
    })
  }

  async function fromCamera() {
    const photo = await camera!.take()
    if (!photo) return
    try {
      // A camera's file also tells where it was taken.
      await prepare(async () => send(await toDataUrl(await compressPicture(photo, quality))))
    } catch (error) {
      console.error(error)
      app.$toast.show('压缩图片失败，请稍候再试', 'system')
    }
  }

  const tools = [{ text: '图片', icon: IconPhoto, use: () => attempt(fromGallery) }]
  if (camera) tools.push({ text: '拍摄', icon: IconCamera, use: () => attempt(fromCamera) })
  return tools
}
