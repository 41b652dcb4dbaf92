/*
 * Opens the contact of one purchase demand to a viewer, or offers ways to pay for it. The entry
 * point is see(): it sends the publisher straight on, asks the server about everyone else, and
 * ends in the contact, in spending one use of a holding, or in the offer sheet. The sheet ref
 * names the open panel and is empty when none is open, while offer keeps the prices once they are
 * read. showContact reloads a demand that lacks its number and opens the contact sheet only if a
 * number is then there.
 */
import { ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'
import { partyOf } from '@/services/party'
import { useContactPayment } from '@/wallet/useContactPayment'
import type { DemandDetail } from './calls'
import { readOffer, type Offer } from './contactOffer'

const entity = 'userPurchaseOrders'

interface Subject {
  id: string
  /**
   * A getter, so that the code after a reload sees the new demand and not the one from before.
   */
  demand: () => DemandDetail | undefined
  /** Reads the demand again, with what the viewer may see by now. */
  reload: () => Promise<unknown>
}

/** The contact behind a demand: shown to whom it belongs, and to whoever has paid for it. */
export function useContact({ id, demand, reload }: Subject) {
  const app = useApp()
  const { me } = app
  const { isBusy, attempt } = useBusy()
  const sheet = ref<'' | 'offer' | 'packages' | 'contact'>('')
  const offer = shallowRef<Offer>()
  const payment = useContactPayment('chainPurchasOrderDetail', { id: () => id, show: () => void attempt(showContact) })

  async function readPackages() {
    const answer = await app
      .post('/sysVipPackage/selectSysVipPackage', { entity, isPlatform: 'T' })
      .catch(console.error)
    if (isDone(answer ?? undefined) && answer?.listData?.length) offer.value = readOffer(answer.listData)
    else app.$toast.show('获取信息失败！')
  }

  async function showContact() {
    if (!demand()?.contactNumber) await app.withMask('', reload)
    if (demand()?.contactNumber) sheet.value = 'contact'
    else app.$toast.show('获取信息失败')
  }

  async function spendUse(holdingId: string) {
    const content = '<div>是否购买该采购订单信息,将消耗1次套餐内的余量，是否购买</div>'
    if (!(await app.zarnAlertShow({ content }))) return
    const form = { id: holdingId, entityId: id }
    const answer = await app.withMask('', () => app.post('/sysVipPackageItem/insertUserPurchaseOrders', form))
    if (!isDone(answer)) return app.$toast.show('操作失败')
    // The demand in hand may have been read before the use was spent, so it is read again before
    // the contact is shown.
    await app.withMask('', reload)
    await showContact()
  }

  async function see() {
    if (!me.isSignedIn) return app.linkLogin()
    const known = demand()
    if (!known) return app.$toast.show('正在加载服务，请稍后...')
    if (me.ownNo === partyOf(app, known).no) return showContact()

    const form = { entityId: id, ...me.owner('companyNo', 'craftsmanId') }
    const answer = await app.withMask('', () => app.post('/sysVipPackageItem/selectSetMealSituation', form))
    if (!isDone(answer)) return app.$toast.show('获取信息失败')
    const { data: holding, size } = answer
    // Paid once is paid for good, with or without a package.
    if (Number(size) === 1 || (!holding && known.contactNumber)) return showContact()
    // A holding with frequency 3 leads to the confirmation; one with 0 falls through to the offer.
    if (holding && holding.frequency > 0) return spendUse(holding.id)
    // Without prices this call only fetches them and ends. The next see() asks about the holding
    // again and can then reach the sheet.
    if (!offer.value) {
      app.$toast.show('正在查询价格信息，请稍后...')
      return readPackages()
    }
    if (!holding && offer.value.once.price === 0) return showContact()
    sheet.value = 'offer'
  }

  function buy(row: { id: string | number; price: number }, isPackage: boolean) {
    sheet.value = ''
    return payment.buy({ price: row.price, goodsNo: row.id }, isPackage)
  }

  function choosePackages() {
    if (offer.value?.packages.length) sheet.value = 'packages'
    else app.$toast.show('暂无优惠套餐购买')
  }

  return {
    isBusy,
    sheet,
    offer,
    readPackages,
    /** After a payment for this demand its contact stands open. */
    takePaid: payment.takePaid,
    see: () => attempt(see),
    choosePackages,
    // Needs an offer that has been read; see() opens the offer sheet only after that.
    buyOnce: () => attempt(() => buy(offer.value!.once, false)),
    buyPackage: (row: Offer['packages'][number]) => attempt(() => buy(row, true)),
  }
}
