/*
 * Prepares a form from the own shop's data and sends it as a pick-up point application. The reader
 * chosen at the start fills the rows and also leaves the id and coordinates in `kept`, which
 * `submit` adds to what was entered. So a reading has to come before a submission: without
 * coordinates nothing is sent. After sending, the application's state on the server can confirm
 * that it arrived.
 */
import { reasonLines } from '@/certification/useReasons'
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { isDone, sure } from '@/core/reply'
import { atMost } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { pictureFormat } from '@/ui/pickers/outputSize'
import { underReview } from './openPickupPoint'

/** The application for a pick-up point: a new one with what the shop says, or one that was rejected. */
export function usePickupApplication() {
  const app = useApp()
  const isHere = usePresence()
  const { craftsmanId: usrNo, ownNo: shopId } = app.me
  // Only the text '1' selects the way of a rejected application.
  const isRejected = app.handed('automaticPickPositionRegister').S === '1'
  /** What the form can't change. */
  let kept: { id?: string; lng?: string | null; lat?: string | null } = {}

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '门店名称',
            field: 'shopName',
            required: true,
            prompt: '请输入',
            panel: '请输入门店名称',
            checks: [atMost(15, '门店名称在15个字以内')],
          },
          {
            kind: 'text',
            title: '所在城市',
            field: 'shopCode',
            required: true,
            readonly: true,
            prompt: '请选择',
            missing: '请选择所在城市',
          },
          { kind: 'text', title: '详细地址', field: 'shopAddrs', required: true, readonly: true, prompt: '请输入' },
          {
            kind: 'picture',
            title: '门店图片',
            field: 'shop_image',
            required: true,
            missing: '请上传门店图片',
            format: pictureFormat,
            fileName: 'shopImage.png',
          },
        ],
      },
    ],
    { checkFirst: ['shopName', 'shopAddrs', 'shopCode', 'shop_image'] },
  )

  // Failure gives undefined, while a good answer without an application gives an empty object and
  // doesn't ask for the shop.
  async function readApplication() {
    const answer = await app.post('/usrPickupPoint/selectUsrPickupPointState', { usrNo })
    if (!isDone(answer)) return undefined
    if (!answer.data) return {}
    const { id, shopName, authenticationState, causeOfFailure } = answer.data
    // The shop may have moved since: what was refused for its address isn't sent again.
    const shop = await readShop()
    if (!shop) return undefined
    // This has to follow readShop, which replaces `kept` as a whole and would drop the id.
    kept.id = id
    // Two answers have been awaited by now, so the hint is shown only if the screen is still
    // there.
    if (Number(authenticationState) === 0 && isHere()) {
      void app.zarnHintShow({ title: '认证失败', content: reasonLines(causeOfFailure) })
    }
    // The name comes from the application and overrides the shop's; city and address stay those of
    // the shop.
    return { ...shop, shopName }
  }

  async function readShop() {
    const answer = await app.post('/usrShop/queryMyShop', { shopId })
    if (!isDone(answer)) return undefined
    const { lng, lat, shopName, cityAddr, addr } = answer.data
    kept = { lng, lat }
    return { shopName, shopCode: cityAddr ?? '', shopAddrs: addr ?? '' }
  }

  void (isRejected ? form.read(readApplication) : form.read(readShop, '获取店铺信息失败'))

  async function submit() {
    const entered = form.collect()
    if (!entered) return
    const { id, lng, lat } = kept
    // The coordinates have no row in the form, so its own checks can't notice that they are null
    // or empty.
    if (!lng || !lat) return app.$toast.show('请完成地图选点')
    const fields = { id, lng, lat, usrNo, ...entered }
    const answer = await app.makeSure({
      name: 'pick-up point',
      content: fields,
      async isSo() {
        // Without an application the state becomes NaN, which equals no number, so the sending
        // doesn't count as done.
        const { data } = sure(await app.post('/usrPickupPoint/selectUsrPickupPointState', { usrNo }))
        return Number(data?.authenticationState) === underReview
      },
      send: () => app.post('/usrPickupPoint/insert', fields),
    })
    if (!isDone(answer)) return app.$toast.show('提交失败')
    app.$toast.show('已提交认证信息')
    app.backPage()
  }

  return { form, submit }
}
