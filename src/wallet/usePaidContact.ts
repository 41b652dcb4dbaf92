import { useApp, type App } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'
import { moneyText } from './ledger'
import { useContactPayment, type ContactOffer, type ContactSubject } from './useContactPayment'

interface Sale {
  /** Whether the viewer has paid for it before. */
  isPaid(app: App, id: string): Promise<boolean>
  /** Nothing when the price can't be told. */
  readOffer(app: App): Promise<ContactOffer | undefined>
}

const atFixedPrice = (sourceName: 'userProject' | 'investment'): Sale => ({
  async isPaid({ me, post }, sourceNo) {
    const answer = await post('/userOrder/queryToPay', { ...me.owner('companyNo', 'userNo'), sourceName, sourceNo })
    return answer.data != null
  },
  readOffer: async ({ settings }) => ({ price: settings.contactPrice }),
})

const single = 6

const sales = {
  chainProjectDetail: atFixedPrice('userProject'),
  chainFinanceDetail: atFixedPrice('investment'),
  jobhuntDetail: {
    async isPaid({ me, post }, entityId) {
      const fields = { ...me.owner('companyNo', 'craftsmanId'), entityId }
      return isDone(await post('/sysVipPackageItem/selectJobWantedDetails', fields))
    },
    async readOffer({ post }) {
      const answer = await post('/sysVipPackage/selectSysVipPackage', { entity: 'usrCvDelivery', isPlatform: 'T' })
      const row = isDone(answer) && answer.listData.find(({ setMealUnit }) => Number(setMealUnit) === single)
      return row ? { price: Number(row.price), goodsNo: row.id } : undefined
    },
  } satisfies Sale,
}

/** A contact that is sold by itself: of a project, an investor or somebody who looks for a job. */
export function usePaidContact(
  screen: keyof typeof sales,
  subject: ContactSubject & { /** Whose contact it is. */ isType?: () => 0 | 1 },
) {
  const app = useApp()
  const { isPaid, readOffer } = sales[screen]
  const payment = useContactPayment(screen, subject)
  const { isBusy, attempt } = useBusy()
  let offer: ContactOffer | undefined

  async function unlock() {
    // A price that couldn't be read is asked for again.
    offer ??= await app.withMask('正在获取数据', () => readOffer(app))
    if (!offer) return app.$toast.show('获取信息失败')
    const { price } = offer
    if (price === 0 || (await app.withMask('正在获取数据', () => isPaid(app, String(subject.id())))))
      return subject.show()

    const amount = `<span style="color: var(--red)">${moneyText(price)}</span>`
    const isAgreed = await app.zarnAlertShow({ content: `<div>获取联系方式需支付${amount}元，确认支付？</div>` })
    if (isAgreed) await payment.buy({ ...offer, isType: subject.isType?.() })
  }

  return { isBusy, unlock: () => attempt(unlock), takePaid: payment.takePaid }
}
