import { ref, shallowRef } from 'vue'
import { useApp, type App } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone, type Reply } from '@/core/reply'
import { offerOf, type PackageOffer } from './contactOffer'
import { moneyText } from './ledger'
import { useContactPayment, type ContactOffer, type ContactSubject } from './useContactPayment'

interface Held {
  /** The contact was paid for, once and for good. */
  isPaid: boolean
  /** The viewer's package, with the uses left. */
  pack?: { id: string; frequency: number } | null
}

interface Sale {
  /** What the viewer has by now; nothing when that can't be told. */
  readHeld(app: App, id: string): Promise<Held | undefined>
  /** Nothing when the price can't be told. */
  readOffer(app: App): Promise<(ContactOffer & Partial<PackageOffer>) | undefined>
  /** Where several contacts are sold together, too. */
  packages?: {
    question: string
    /** Takes one use of a package. */
    spend(app: App, packId: string, id: string): Promise<Reply>
  }
}

const atFixedPrice = (sourceName: 'userProject' | 'investment'): Sale => ({
  async readHeld({ me, post }, sourceNo) {
    const answer = await post('/userOrder/queryToPay', { ...me.owner('companyNo', 'userNo'), sourceName, sourceNo })
    return { isPaid: answer.data != null }
  },
  readOffer: async ({ settings }) => ({ price: settings.contactPrice }),
})

const single = 6

const sales = {
  chainProjectDetail: atFixedPrice('userProject'),
  chainFinanceDetail: atFixedPrice('investment'),
  jobhuntDetail: {
    async readHeld({ me, post }, entityId) {
      const fields = { ...me.owner('companyNo', 'craftsmanId'), entityId }
      return { isPaid: isDone(await post('/sysVipPackageItem/selectJobWantedDetails', fields)) }
    },
    async readOffer({ post }) {
      const answer = await post('/sysVipPackage/selectSysVipPackage', { entity: 'usrCvDelivery', isPlatform: 'T' })
      const row = isDone(answer) && answer.listData.find(({ setMealUnit }) => Number(setMealUnit) === single)
      return row ? { price: Number(row.price), goodsNo: row.id } : undefined
    },
  },
  chainPurchasOrderDetail: {
    async readHeld({ me, post }, entityId) {
      const fields = { entityId, ...me.owner('companyNo', 'craftsmanId') }
      const answer = await post('/sysVipPackageItem/selectSetMealSituation', fields)
      return isDone(answer) ? { isPaid: Number(answer.size) === 1, pack: answer.data } : undefined
    },
    async readOffer({ post }) {
      const answer = await post('/sysVipPackage/selectSysVipPackage', { entity: 'userPurchaseOrders', isPlatform: 'T' })
      return isDone(answer) && answer.listData.length ? offerOf(answer.listData) : undefined
    },
    packages: {
      question: '是否购买该采购订单信息,将消耗1次套餐内的余量，是否购买',
      spend: ({ post }, id, entityId) => post('/sysVipPackageItem/insertUserPurchaseOrders', { id, entityId }),
    },
  },
} satisfies Record<string, Sale>

interface Subject extends ContactSubject {
  /** Whose contact it is. */
  isType?: () => 0 | 1
  /** The viewer published the record himself, and needs to pay nothing. */
  isOwn?: () => boolean
  /** The record has brought the contact already. */
  isRead?: () => boolean
}

/** What the sheet of a contact shows that is sold in packages, too; empty: it is closed. */
export type ContactView = '' | 'offer' | 'packages' | 'contact'

/** The contact behind a record: shown to whom it belongs, and to whoever has paid for it. */
export function usePaidContact(screen: keyof typeof sales, subject: Subject) {
  const app = useApp()
  const { readHeld, readOffer, packages }: Sale = sales[screen]
  const payment = useContactPayment(screen, subject)
  const { isBusy, attempt } = useBusy()
  const offer = shallowRef<Awaited<ReturnType<typeof readOffer>>>()
  const view = ref<ContactView>('')
  const id = () => String(subject.id())
  const failed = () => app.$toast.show('获取信息失败')

  async function spendUse({ question, spend }: NonNullable<typeof packages>, packId: string) {
    if (!(await app.zarnAlertShow({ content: `<div>${question}</div>` }))) return
    const answer = await app.withMask('', () => spend(app, packId, id()))
    return isDone(answer) ? subject.show() : app.$toast.show('操作失败')
  }

  async function unlock() {
    if (!app.me.isSignedIn) return app.linkLogin()
    if (subject.isOwn?.()) return subject.show()
    const held = await app.withMask('正在获取数据', () => readHeld(app, id()))
    if (!held) return failed()
    const { isPaid, pack } = held
    if (isPaid || (!pack && subject.isRead?.())) return subject.show()
    if (packages && pack && pack.frequency > 0) return spendUse(packages, pack.id)

    // A price that couldn't be read is asked for again.
    offer.value ??= await app.withMask('正在获取数据', () => readOffer(app))
    if (!offer.value) return failed()
    const { price, goodsNo } = offer.value
    if (!pack && price === 0) return subject.show()
    if (packages) return void (view.value = 'offer')

    const amount = `<span style="color: var(--red)">${moneyText(price)}</span>`
    const isAgreed = await app.zarnAlertShow({ content: `<div>获取联系方式需支付${amount}元，确认支付？</div>` })
    if (isAgreed) await payment.buy({ price, goodsNo, isType: subject.isType?.() })
  }

  function buy(row: ContactOffer, isPackage: boolean) {
    view.value = ''
    return payment.buy(row, isPackage)
  }

  return {
    isBusy,
    unlock: () => attempt(unlock),
    /** To be called after each reading of the record: after a payment for it the contact stands open. */
    takePaid: payment.takePaid,

    // Where packages are sold, too
    view,
    offer,
    choosePackages() {
      if (offer.value?.packages?.length) view.value = 'packages'
      else app.$toast.show('暂无优惠套餐购买')
    },
    buyOnce: () => attempt(() => buy({ price: offer.value!.price, goodsNo: offer.value!.goodsNo }, false)),
    buyPackage: ({ id: goodsNo, price }: PackageOffer['packages'][number]) =>
      attempt(() => buy({ price, goodsNo }, true)),
  }
}
