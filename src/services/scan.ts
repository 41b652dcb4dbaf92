/*
 * Opens the phone's scanner under a mask and acts on the code it reads. `searchBarcode` owns the
 * scanner, its layer and the mask, and one `close` ends all three. The text then goes to `follow`,
 * which picks a home page, a gift or the sign-in from the values in the code.
 */
import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import { getUrlSchemes } from '@/helpers/texts'

interface ScanServices {
  searchBarcode(): void
}

declare module '@/core/app' {
  interface App extends ScanServices {}
}

export function createScan(app: App): ScanServices {
  const { phone, me } = app

  function openHomePage(no: string, isCompany: boolean) {
    // Without a number there is no page to open, and the user's own number does nothing either.
    if (!no || no === (isCompany ? me.companyNo : me.craftsmanId)) return
    void app.open(isCompany ? 'eFriendIndex' : 'pFriendIndex', { Id: no })
  }

  async function verificationGift(id: string) {
    try {
      const fields = { usrNo: me.craftsmanId, id }
      const answer = await app.withMask('正在获取信息', () =>
        app.post('/sysLuckUserProduct/querySysLuckUserProduct', fields),
      )
      if (!isDone(answer)) return app.$toast.show(answer.msg ?? '获取信息失败')
      const { id: giftId, productImage, productName } = answer.data
      void app.open('verificationGifts', { Id: giftId, Img: productImage, Name: productName })
    } catch {
      app.$toast.show('获取信息失败')
    }
  }

  /** Only the platform's own codes do something; an address in a code is never opened. */
  function follow(code: string) {
    const values = getUrlSchemes(code).data.map(({ name, value = '' }) => [name, value])
    const { codeType, userType, craftsmanId = '', id = '' } = Object.fromEntries(values) as Record<string, string>
    // Any `userType` but '1', even a missing one, means a person: `codeType=1&craftsmanId=12`
    // opens `pFriendIndex`.
    if (codeType === '1') openHomePage(craftsmanId, userType === '1')
    else if (codeType === '3' && !me.isSignedIn) app.linkLogin()
    else if (codeType === '3') void verificationGift(id)
  }

  return {
    searchBarcode() {
      // The raised layer also tells that a scan is running, so a second call can't open another
      // scanner.
      if (app.layers.isOpen('barcodeClose')) return
      const closeScanner = phone.scanner.open({
        cancel: close,
        error: close,
        code(text) {
          // Closing comes first: its `maskHide` would otherwise hit the mask that a gift request
          // has just put up.
          close()
          follow(text)
        },
      })
      const lower = app.layers.raise('barcodeClose', close)
      app.maskShow('正在扫码')

      function close() {
        closeScanner()
        lower()
        app.maskHide()
      }
    },
  }
}
