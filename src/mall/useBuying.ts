import { nextTick, ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import type { FormOf } from '@/core/calls'
import { newIn } from '@/core/deed'
import { onReturn, usePresence } from '@/core/presence'
import { isDone, rowsIn, type Reply } from '@/core/reply'
import { goodsGone, isOnSale, readGoods } from '@/services/goods'
import { handOverDraft, type Checkout } from './draft'
import type { useGoodsDetail } from './useGoodsDetail'

/** What opened the sheet; the spec line offers both ways to buy. */
type Opener = 'specs' | 'cart' | 'buy'

/** Time for the sheet to close. */
const checkoutDelay = 500

/** From the spec sheet into the cart or to a checkout. */
export function useBuying({ member, goods, shown, priced, rowChoice, skuChoice }: ReturnType<typeof useGoodsDetail>) {
  const app = useApp()
  const { attempt } = useBusy()
  const isOpen = ref(false)
  const opener = ref<Opener>('specs')
  const isRows = member.sells === 'rows'
  const isHere = usePresence()

  /** Finds the line that a lost answer has added, by what was in the cart when the sheet opened. */
  function watchCart() {
    const { goodsNo } = shown.value!
    const added = newIn(async () => {
      const own = { ...app.me.owner('companyNo', 'userNo'), state: 1 } as const
      const answer = await app.post('/yUsr1010/queryUsrShoppingcar', own)
      const lines = rowsIn(answer, answer.list).flatMap(group => group.list)
      return lines.filter(line => line.goodsNo === goodsNo)
    }, 'orderId')
    const before = added.check().then(() => true, console.error)
    return { find: added.find, check: async () => ((await before) ? undefined : added.check()) }
  }
  let cart: ReturnType<typeof watchCart> | undefined

  const isOwn = () => app.me.ownNo === shown.value!.owner
  const refuseOwn = () => app.$toast.show('购买失败，不能购买自己发布的商品')

  /** Price and stock of what is chosen, or of all. */
  const terms = () => {
    const { price, stock, isComplete } = rowChoice.value ?? skuChoice.value!
    return { price, stock, isComplete }
  }

  /** The goods has been found on its shelf as the page shows it, and nothing of it was refused since. */
  let isChecked = true
  // The user may have bought it meanwhile.
  onReturn(() => (isChecked = false))
  /** Whether the user still waits for the goods: in the open sheet or, as a guest, on the page alone. */
  const isAsked = () => isHere() && (isOpen.value || !app.me.isSignedIn)

  /** Reads the goods again, shows it as it is now, and says what has changed. */
  async function renew(): Promise<'same' | 'changed' | 'gone'> {
    const { id, goodsNo } = shown.value!
    const { usrShopGoods } = await readGoods(app, id, goodsNo)
    if (!isAsked()) return 'gone'
    if (!isOnSale(usrShopGoods, member.isShop)) {
      isOpen.value = false
      void app.zarnAlertShow(goodsGone)
      return 'gone'
    }
    const before = terms()
    goods.value = usrShopGoods
    isChecked = true
    await nextTick()
    const { price, stock, isComplete } = terms()
    const isTooLittle = stock !== before.stock && isComplete && chosen().count > stock
    const change = [
      before.isComplete && !isComplete && '规格',
      price !== before.price && '价格',
      isTooLittle && '库存',
    ].find(Boolean)
    if (change) app.$toast.show(`商品${change}已发生变化，请确认后再购买`)
    return change ? 'changed' : 'same'
  }

  let looking: ReturnType<typeof renew> | undefined
  const look = () => (looking ??= renew().finally(() => (looking = undefined)))

  /** Waits for what a purchase has to know; false when the goods aren't what the sheet has shown. */
  const isAsShown = (isBought: boolean) =>
    app.withMask('', async () => {
      await priced()
      return (isChecked && !isBought) || (await look()) === 'same'
    })

  async function openSheet(by: Opener) {
    const isLookedAt = !isRows || by === 'buy' || !isChecked
    if (!app.me.isSignedIn) {
      return attempt(async () => {
        if (!isLookedAt || (await app.withMask('', look)) !== 'gone') app.linkLogin()
      })
    }
    if (isRows && isOwn()) return refuseOwn()
    opener.value = by
    isOpen.value = true
    isChecked = !isLookedAt
    cart = by === 'buy' ? undefined : watchCart()
    // A purchase waits for this answer in isAsShown().
    if (isLookedAt) await look().catch(console.error)
  }

  function confirm(action: 'cart' | 'buy') {
    const choice = rowChoice.value ?? skuChoice.value!
    if (!isRows && isOwn()) return refuseOwn()
    if (!choice.isComplete) return app.$toast.show(isRows ? '请选择商品规格' : '请选择你要购买的规格')
    if (choice.quantity === '') choice.quantity = 1
    if (choice.quantity > choice.stock) {
      // Others may give some back.
      isChecked = false
      if (isRows && action === 'buy') isOpen.value = false
      return app.$toast.show('商品数量不能大于库存数量')
    }
    return attempt(action === 'cart' ? addToCart : buy)
  }

  const chosen = () => {
    const { price, quantity } = rowChoice.value ?? skuChoice.value!
    return { spec: rowChoice.value?.title ?? skuChoice.value!.specs, price, count: Number(quantity) }
  }
  const saleType = () => (isRows ? 1 : shown.value!.saleType)

  async function addToCart() {
    if (!(await isAsShown(false))) return
    const { spec, price, count } = chosen()
    const { id, ownerType } = shown.value!
    if (skuChoice.value) skuChoice.value.summary = skuChoice.value.specs.map(({ value }) => value).join('/')
    else isOpen.value = false
    const line: FormOf<'/yUsr1010/addUserOrder'> = {
      ...app.me.owner('companyNo', 'userNo'),
      id,
      saleType: saleType(),
      totalGood: count,
      spec: typeof spec === 'string' ? spec : JSON.stringify(spec),
      price,
      entityName: 'usrShopGoods',
      isType: ownerType,
      shopType: member.shopType,
      isShop: member.isShop,
    }
    const add = () =>
      app.doOnce<Reply>({
        name: `cart line ${id} ${line.spec} ${count}`,
        ...(cart ??= watchCart()),
        send: made => made ?? app.post('/yUsr1010/addUserOrder', line),
      })
    const answer = await app.withMask('正在加入购物车', add)
    if (!isDone(answer)) {
      isChecked = false
      return app.$toast.show('加入购物车失败！')
    }
    isOpen.value = false
    app.handOver('shopCar', { Seller: ownerType, SaleType: saleType() })
    app.$toast.show('加入购物车成功！')
  }

  function checkout(): Checkout {
    if (!isRows) return saleType() === 1 ? 'confirmOrderMessageOne' : 'factoryOrder'
    return (app.me.isCompany && member.companyCheckout) || 'mallCenterOneConfirmOrder'
  }

  async function buy() {
    if (!(await isAsShown(true))) return
    const { spec, price, count } = chosen()
    const { shopName, owner, ownerType, goodsNo, picture, name } = shown.value!
    isOpen.value = false
    await new Promise(resolve => setTimeout(resolve, checkoutDelay))
    if (!isHere()) return
    const draft = {
      shopName,
      saleType: saleType(),
      isShop: member.isShop,
      isType: ownerType,
      goodsUser: owner,
      shopType: member.shopType,
      goodsNo,
    }
    void handOverDraft(
      app,
      { ...draft, goods: [{ gImg: picture, gName: name, gSpec: spec, gCount: count, gPrice: price }] },
      checkout(),
    )
  }

  return { isOpen, opener, openSheet, confirm }
}
