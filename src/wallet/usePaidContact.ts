import { ref, shallowRef, watch, type Ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'
import { useScreen } from '@/core/screen'
import { useOrderPayment } from '@/payments/useOrderPayment'
import type { PackageOffer } from './contactOffer'
import { contactSales, type ContactOffer, type ContactSale } from './contactSales'
import { moneyText } from './ledger'

interface Subject {
  /** The record whose contact is sold. */
  id: string
  record: Ref<unknown>
  /** The contact comes with the record, once that is read by somebody who has paid. */
  show(): unknown
  /** Whose contact it is, 1 a company's. */
  isType?: () => 0 | 1
  /** The viewer published the record himself, and needs to pay nothing. */
  isOwn?: () => boolean
  /** The record has brought the contact already. */
  isRead?: () => boolean
  /** Reads the record again, where only that tells of each payment. */
  load?: () => Promise<unknown>
}

/** What the sheet of a contact shows that is sold in packages, too; empty: it is closed. */
export type ContactView = '' | 'offer' | 'packages' | 'contact'

/** The contact behind a record: shown to whom it belongs, and to whoever has paid for it. */
export function usePaidContact(screen: keyof typeof contactSales, subject: Subject) {
  const app = useApp()
  const { me, storage } = app
  const { id, record } = subject
  const { order, paidKey, readHeld, readOffer, packages }: ContactSale = contactSales[screen]
  const { pay } = useOrderPayment()
  const { isBusy, attempt } = useBusy()
  const offer = shallowRef<Awaited<ReturnType<typeof readOffer>>>()
  const view = ref<ContactView>('')

  /** After a payment for it the contact stands open. */
  function takePaid() {
    const isPaid = app.handed(screen).Back === '1' && storage.get(paidKey) === id
    app.handOver(screen, { Back: 0 })
    storage.set(paidKey, '')
    if (isPaid) subject.show()
  }
  watch(record, takePaid, { once: true })

  /** The price has changed, or the contact was paid for meanwhile, maybe on another phone: then it stands open. */
  async function readAgain() {
    offer.value = undefined
    await subject.load?.()
    const isHeld = subject.isRead?.() || (await readHeld(app, id)).isPaid
    if (isHeld) subject.show()
    return isHeld
  }
  useScreen({
    async payRefused() {
      if (await readAgain()) app.caches.index.updateInputPayPasswordPageState({ type: false })
    },
  })

  /** A contact shows itself after its payment; a package, which holds several, shows none. */
  function buy({ price, goodsNo }: ContactOffer, isPackage = false) {
    view.value = ''
    storage.set(paidKey, isPackage ? '' : id)
    const fields = {
      ...order,
      ...me.owner('companyNo', 'usrNo'),
      ...(isPackage ? { goodsName: '套餐服务' } : { sourceNo: id }),
      txtQty: 1,
      fromUserNo: 'zarn',
      goodsNo,
      isType: subject.isType?.() ?? 2,
      price,
    } as const
    return pay({
      tag: screen,
      price,
      create: () => app.post('/userOrder/addUserOrder', fields),
      readAgain,
    })
  }

  async function spendUse({ question, spend }: NonNullable<typeof packages>, packId: string) {
    if (!(await app.zarnAlertShow({ content: `<div>${question}</div>` }))) return
    const answer = await app.withMask('', () => spend(app, packId, id))
    return isDone(answer) ? subject.show() : app.$toast.show('操作失败')
  }

  async function unlock() {
    if (!me.isSignedIn) return app.linkLogin()
    if (subject.isOwn?.()) return subject.show()
    const { isPaid, pack } = await app.withMask('正在获取数据', () => readHeld(app, id))
    if (isPaid || (!pack && subject.isRead?.())) return subject.show()
    if (packages && pack && pack.frequency > 0) return spendUse(packages, pack.id)

    // A price that couldn't be read is asked for again.
    offer.value ??= await app.withMask('正在获取数据', () => readOffer(app))
    if (!offer.value) return app.$toast.show('获取信息失败')
    const { price } = offer.value
    if (!pack && price === 0) return subject.show()
    if (packages) return void (view.value = 'offer')

    const amount = `<span style="color: var(--red)">${moneyText(price)}</span>`
    const isAgreed = await app.zarnAlertShow({ content: `<div>获取联系方式需支付${amount}元，确认支付？</div>` })
    if (isAgreed) await buy(offer.value)
  }

  return {
    isBusy,
    unlock: () => attempt(unlock),

    // Where packages are sold, too
    view,
    offer,
    choosePackages() {
      if (offer.value?.packages?.length) view.value = 'packages'
      else app.$toast.show('暂无优惠套餐购买')
    },
    buyOnce: () => attempt(() => buy(offer.value!)),
    buyPackage: ({ id: goodsNo, price }: PackageOffer['packages'][number]) =>
      attempt(() => buy({ price, goodsNo }, true)),
  }
}
