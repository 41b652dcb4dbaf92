import { watch } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { firstPicture } from '@/helpers/storedFiles'
import { openShopChat } from '@/messaging/open'
import { ordersChanged } from '@/payments/ordersChanged'
import { changeOrder, type OrderChange } from './changeOrder'
import type { GoodsOrderLine } from './orderLine'
import { useOrderDetail } from './useOrderDetail'

/** An order as its buyer sees it, with the way to the seller. */
export function useBoughtOrder(orderNo?: string) {
  const app = useApp()
  const detail = useOrderDetail(orderNo)
  let seller: { userId: string; userType: '0' | '1' } | undefined

  const { isFailed, load } = useReading(detail.read)
  watch(detail.line, line => line && !seller && readSeller(line).catch(console.error))

  async function readSeller(line: GoodsOrderLine) {
    const answer = await app.post('/userOrder/queryShopGoods', { goodsNo: line.goodsNo })
    if (!isDone(answer)) return
    const { usrCompany, usrCraftsman } = answer.data
    if (usrCompany) seller = { userId: usrCompany.companyId, userType: '1' }
    else if (usrCraftsman) seller = { userId: usrCraftsman.craftsmanId, userType: '0' }
  }

  function contactSeller() {
    if (!seller) return
    const { shopName = '', shopLogo } = detail.shop.value
    const userImg = firstPicture(app._const.img_url_148, shopLogo)
    void openShopChat(app, { owner: { ...seller, uName: shopName, userImg } })
  }

  const { isBusy, run } = useBusy()
  /** Leaves the order once the server has changed it; the lists of orders load anew. */
  const changeAndLeave = (change: OrderChange) =>
    run(async () => {
      if (!(await changeOrder(app, detail.orderNo, change))) return
      ordersChanged(app)
      app.backPage()
    })

  return { ...detail, isFailed, load, contact: { text: '联系商家', open: contactSeller }, isBusy, changeAndLeave }
}
