/*
 * Shows a sheet of share targets and carries out the chosen one. `shareService` turns channel
 * names into targets and opens the sheet with the content; `shareType` closes it and goes to the
 * friend picker, the settings or `shareHref`. The last looks its service up in `shares`, which
 * `updateSerivces` has to fill beforehand.
 */
import type { App } from '@/core/app'
import type { Constants } from '@/core/constants'
import { createOverlay, type Overlay } from '@/core/overlay'
import type { SharingService } from '@/phone/phone'

export interface ShareContent {
  title: string
  link: string
  content: string
  imgOne: string
  imgTwo: string
}

/** What a goods-link message in a chat shows. */
export interface GoodsCard {
  goodsImg: string
  goodsNo: string
  goodsId: string
  goodsPrice: string
  goodsName: string
  shopName: string
  shopImg: string
  salesQty: string | number
  shopType: string | number
  mallType: string | number
  userType: string | number
  userId: string
}

type ShareTarget = Constants['shareInterfaceList'][number]

interface ShareRequest {
  targets: ShareTarget[]
  content: ShareContent
  goodsCard?: GoodsCard
  source?: { pageName: string }
}

interface SharingServices {
  shareService(
    channels: { type: string }[],
    content: ShareContent,
    goodsCard?: GoodsCard,
    source?: { pageName: string },
  ): void
  shareSheet: Overlay<ShareRequest>
  /** Runs a button of the share sheet. */
  shareType(target: ShareTarget): void
  /** The phone's share services by their ids. */
  shares: Map<string, SharingService>
  updateSerivces(): Promise<void>
  /** Sends the content through a service; `scene` chooses between chats and Moments. */
  shareHref(content: ShareContent, id: string, scene: string): Promise<void>
}

declare module '@/core/app' {
  interface App extends SharingServices {}
}

const settingsDelay = 200

export function createSharing(app: App): SharingServices {
  const { phone } = app
  const shares = new Map<string, SharingService>()
  const shareSheet = createOverlay<ShareRequest>(app.layers, 'publicShare')

  /** The friend's picker sends a goods as a card, anything else as it says itself. */
  function recommend({ goodsCard, source }: ShareRequest) {
    if (!app.me.isSignedIn) return app.linkLogin()
    // A card alone isn't enough: the sheet must also have been opened from a page whose name ends
    // in `GoodsDetail`. Otherwise the picker gets type -1 and no content.
    const isGoods = goodsCard && source?.pageName.endsWith('GoodsDetail')
    void app.open('recommendMyfriendList', {
      recommendType: isGoods ? 2 : -1,
      Content: isGoods ? JSON.stringify(goodsCard) : '',
    })
  }

  return {
    shareSheet,
    shareService(channels, content, goodsCard, source) {
      // Targets keep the order of the channels. A type may match several rows or none, and without
      // any match the sheet stays closed.
      const targets = channels.flatMap(({ type }) => app._const.shareInterfaceList.filter(row => row.type === type))
      if (targets.length) shareSheet.open({ targets, content, goodsCard, source })
    },
    shareType({ name, id, ex }) {
      // Needs an open sheet. The request is taken before closing, so the steps below don't depend
      // on what the sheet still holds.
      const request = shareSheet.request!
      shareSheet.close()
      if (name === '好友') recommend(request)
      else if (name === '设置') setTimeout(() => app.push('userConfig'), settingsDelay)
      else void app.shareHref(request.content, id, ex)
    },
    shares,
    async updateSerivces() {
      try {
        // Fetched before the map is cleared: if the phone fails to answer, the services known so
        // far stay usable.
        const services = await phone.sharing.services()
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
        // A rejected authorisation skips the sending and ends in the warning below.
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
        // The failure stops here, so the promise resolves either way and callers can't tell from
        // it whether anything was shared.
        console.warn('The content was not shared:', error)
      }
    },
  }
}
