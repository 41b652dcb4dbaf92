/*
 * Keeps the phone's share services by id and sends content through one of them. `updateSerivces`
 * has to fill the map before `shareHref` can find a service; an unknown id ends in a warning.
 * Failures of the phone are logged, not passed on to the caller.
 */
import type { SharingService } from '@/phone/phone'
import type { App } from './app'
import type { ShareContent } from './services'

export interface SharingServices {
  /** The phone's share services by their ids. */
  shares: Map<string, SharingService>
  updateSerivces(): Promise<void>
  /** Sends the content through a service; `scene` chooses between chats and Moments. */
  shareHref(content: ShareContent, id: string, scene: string): Promise<void>
}

export function createSharing({ phone }: App): SharingServices {
  const shares = new Map<string, SharingService>()

  return {
    shares,
    async updateSerivces() {
      try {
        const services = await phone.sharing.services()
        // Cleared only once the new list is there, so a failed request leaves the former services
        // usable.
        shares.clear()
        for (const service of services) shares.set(service.id, service)
      } catch (error) {
        console.error('获取分享服务列表失败：', error)
      }
    },
    async shareHref({ title, link, content, imgOne, imgTwo }, id, scene) {
      const service = shares.get(id)
      if (!service) return console.warn('无效的分享服务！')
      try {
        // A refused authorisation throws past `send` into the same warning.
        if (!service.isAuthorised) await service.authorise()
        await service.send({
          href: link,
          title,
          content,
          thumbs: [imgOne],
          pictures: [imgTwo],
          extra: { scene },
        })
      } catch (error) {
        console.warn('The content was not shared:', error)
      }
    },
  }
}
