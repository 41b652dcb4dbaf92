/*
 * Opens the phone's scanner and turns the platform's own codes into moves within the app. The
 * scanned text is split into named values, of which `codeType` chooses a home page, the sign-in or
 * the lookup of a won gift. What the next screen needs is stored before the push, so it can be
 * read from the start.
 */
import { getUrlSchemes } from '@/helpers/texts'
import type { App } from './app'
import { isDone, type Reply } from './reply'
import type { AppServices } from './services'

/** A gift won in the draw. */
interface WonGift {
  id: string | number
  productImage: string
  productName: string
}

export function createScan(app: App): Pick<AppServices, 'searchBarcode'> {
  const { phone, storage, me } = app

  function openHomePage(no: string, isCompany: boolean) {
    // Nothing opens for an empty number or for the user's own: a company is compared by
    // `companyNo`, a person by `craftsmanId`.
    if (!no || no === (isCompany ? me.companyNo : me.craftsmanId)) return
    storage.set(isCompany ? 'eFriendIndexId' : 'pFriendIndexId', no)
    void app.push(isCompany ? 'eFriendIndex' : 'pFriendIndex')
  }

  async function verificationGift(id: string) {
    try {
      const fields = { usrNo: me.craftsmanId, id }
      const answer = await app.withMask('正在获取信息', () =>
        app.post<Reply<WonGift>>('/sysLuckUserProduct/querySysLuckUserProduct', fields),
      )
      if (!isDone(answer)) return app.$toast.show(answer.msg ?? '获取信息失败')
      // Without data, reading `gift.id` throws before anything is stored, and the catch shows the
      // toast.
      const gift = answer.data!
      storage.set('verificationGiftsId', gift.id)
      storage.set('verificationGiftsImg', gift.productImage)
      storage.set('verificationGiftsName', gift.productName)
      void app.push('verificationGifts')
    } catch {
      app.$toast.show('获取信息失败')
    }
  }

  /** Only the platform's own codes do something; an address in a code is never opened. */
  function follow(code: string) {
    const values = getUrlSchemes(code).data.map(({ name, value = '' }) => [name, value])
    const { codeType, userType, craftsmanId = '', id = '' } = Object.fromEntries(values) as Record<string, string>
    // With `codeType` "1", `userType` "1" and `craftsmanId` "77", "77" is stored as
    // `eFriendIndexId` and `eFriendIndex` opens.
    if (codeType === '1') openHomePage(craftsmanId, userType === '1')
    else if (codeType === '3' && !me.isSignedIn) app.linkLogin()
    else if (codeType === '3') void verificationGift(id)
  }

  return {
    searchBarcode() {
      if (app.layers.isOpen('barcodeClose')) return
      const closeScanner = phone.scanner.open({
        cancel: close,
        error: close,
        // Closing comes first: after `follow`, its `maskHide` would run while the gift lookup may
        // still wait behind a mask.
        code(text) {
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
