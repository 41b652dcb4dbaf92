/*
 * Opens windows of the phone over the app: documents, outside pages, films and the video page.
 * Documents, films and the video page each raise a layer, whose callback handles the back key and
 * must lower the layer when the window closes. The video page outlives the others: a link to goods
 * hides it, `backVideoWebView` records that it waits, and the next `openVideoWebView` shows the
 * same window again.
 */
import type { App } from '@/core/app'
import { hush } from '@/helpers/media'
import { getUrlSchemes } from '@/helpers/texts'
import type { PageWindow } from '@/phone/phone'

interface WindowServices {
  openWordWindown(address: string): void
  openNewPageModel(address: string): void
  /** Plays a film over the whole page, from a second on; `left` is told where it was left. */
  openVideoWD(address: string, start?: number, left?: (second: number) => void): void
  openVideoWebView(): void
}

declare module '@/core/app' {
  interface App extends WindowServices {}
}

export function createWindows(app: App): WindowServices {
  const { phone, settings, storage } = app
  // Set from the first opening until the page is closed by the back key; while it is merely hidden
  // it stays set, so that it can be shown again.
  let videoPage: PageWindow | undefined
  // Replaced by each raise with the function that lowers that very layer.
  let lowerVideoPage = () => {}

  function raiseVideoPage() {
    lowerVideoPage = app.layers.raise('videoWebView1', () => {
      // A true result means that the page has gone back within itself, so the layer stays for the
      // next press.
      if (videoPage?.back()) return
      lowerVideoPage()
      videoPage?.close()
      videoPage = undefined
    })
  }

  /** The page opens nothing by itself: its links ask the client. */
  function followVideoLink(address: string) {
    if (!address.includes('tlqapp')) return phone.toast('参数异常')
    const { actionType, data } = getUrlSchemes(address)
    // The pairs of the link become one record: `gId=1&gNo=2` gives `{ gId: '1', gNo: '2' }`. A
    // name that is missing reads as undefined and is refused in `openGoods`.
    if (actionType === 'goodsLink') openGoods(Object.fromEntries(data.map(({ name, value }) => [name, value])))
    else app.$toast.show('未知参数')
  }

  function openGoods({ gId, gNo, shopType }: Record<string, string | undefined>) {
    const isMallGoods = shopType === String(settings.mallTypeSix)
    // A link may carry the words 'null' or 'undefined' as text, which would otherwise pass as real
    // numbers of goods.
    const isKnown = [gId, gNo].every(value => value && !['null', 'undefined'].includes(value))
    if (!isKnown || (!isMallGoods && shopType !== '0')) return app.$toast.show('无效的商品链接')
    app.goodsLink({ goodsData: { gNo: gNo!, gId: gId!, isShop: isMallGoods ? 5 : 0, isType: 0 } })
    // The page waits; the back key on the goods brings it back.
    storage.set('backVideoWebView', 1)
    // The layer goes before the page is hidden, so that the back key now belongs to the goods
    // screen.
    lowerVideoPage()
    videoPage!.hide()
  }

  return {
    openNewPageModel(address) {
      // Switched off again in `onClose`, the only way out of this window: no layer is raised for
      // the back key.
      phone.device.setFullScreen(true)
      const page = phone.windows.openPage({
        id: 'newPageModel',
        address,
        onClose() {
          page.close()
          phone.device.setFullScreen(false)
        },
      })
    },

    openWordWindown(address) {
      const page = phone.windows.openPage({
        id: 'wordPage',
        address: `${settings.documentPreview}/xdoc?_xdoc=${encodeURIComponent(address)}`,
      })
      // `page.back()` comes first: a document with pages of its own is left one page at a time.
      const lower = app.layers.raise('wordPage', () => {
        if (page.back()) return
        lower()
        page.close()
      })
    },

    openVideoWD(address, start, left) {
      hush()
      // `new URL` completes a relative address and percent-encodes the path. `close` can be passed
      // here before its definition because function declarations are hoisted.
      const closePlayer = phone.windows.playVideo(new URL(address, location.href).href, close, start)
      const lower = app.layers.raise('openVideoWDPage', close)
      // Serves the player's own button and the back key alike. It uses both constants above, so it
      // can run only after they are set.
      function close() {
        lower()
        const place = closePlayer()
        left?.(place)
      }
    },

    openVideoWebView() {
      // The page is about to be shown, so it no longer waits behind any goods.
      storage.set('backVideoWebView', 0)
      if (!settings.videoPage) return app.$toast.show('参数异常')
      if (videoPage) videoPage.show()
      else
        videoPage = phone.windows.openPage({
          id: 'videoWebView1',
          address: settings.videoPage,
          intercept: followVideoLink,
        })
      // Needed for a page shown again too, since its layer was lowered when it was hidden.
      raiseVideoPage()
    },
  }
}
