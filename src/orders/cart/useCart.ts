/*
 * Loads a buyer's shopping cart page by page, turns its records into reactive lines grouped by
 * shop, and settles, orders or deletes the chosen ones. Loading fills missing goods and shops
 * first, then missing combinations, and only then builds the lines, whose price and state follow
 * from the typed quantity. Selection lives on the lines themselves, so the total, the checks and
 * the requests all derive from the same flags. After a refused settlement or order the cart is
 * read again with selection and typed quantities kept, whereas a deletion or a direct order clears
 * the selection.
 */
import { computed, reactive, ref, type Ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import type { AnswerOf, FormOf } from '@/core/calls'
import { usePresence } from '@/core/presence'
import { isDone, rowsIn, type GivesOf, type Reply } from '@/core/reply'
import { amountOf, sumOf } from '@/helpers/money'
import { firstPicture } from '@/helpers/storedFiles'
import { useIdentities } from '@/mall/identities'
import type { MemberIdentity } from '@/mall/memberPrice'
import { readGoods } from '@/services/goods'
import { findSettlement, forgetSettled, rememberSettled, returnSettledCart } from '@/services/settledCart'
import { usePagedList, type ListLook } from '@/ui/lists/usePagedList'
import type { CartShop } from '../calls'
import { placeDirectOrders } from '../checkout/placeOrder'
import { specTexts } from '../texts'
import { termsOfLine, type CartRecord, type LineTerms } from './cartLine'

type CartGroup = GivesOf<AnswerOf<'/yUsr1010/queryUsrShoppingcar'>>['list'][number]

/**
 * Quantity and terms are computed from the line itself, so typing a number reprices it at once. A
 * typed 2.7 counts as 2, while 0, -3 or text that is no number counts as 1. Member identities are
 * passed on only for a shop whose isOC is 'T'; other lines are priced with none.
 */
function createLine(record: CartRecord, shop: CartShop, identities: Ref<MemberIdentity[]>, folder: string) {
  const { goodsName, goodsImage, goodsNo, id } = record.usrShopGoods
  const isCentre = shop.isOC === 'T'
  const line = reactive({
    /** Tells the rows of a list apart. */
    indexId: record.orderId,
    record,
    goods: { goodsNo, id },
    name: goodsName,
    picture: firstPicture(folder, goodsImage),
    specs: record.goodsSpesc ? specTexts(record.goodsSpesc) : ['规格已失效'],
    isCentre,
    isSelected: false,
    /** As typed; what isn't a number of pieces counts as one. */
    typed: Number(record.qty) as number | '',
    quantity: computed((): number => Math.max(1, Math.floor(Number(line.typed)) || 1)),
    terms: computed((): LineTerms => termsOfLine(record, line.quantity, isCentre ? identities.value : [])),
  })
  return line
}
export type CartLine = ReturnType<typeof createLine>

/** What is gone by now, a goods or its shop, stands in the cart until the buyer takes it out. */
const fillGaps = ({ usrShop, list }: CartGroup): CartGroup => ({
  usrShop: usrShop ?? { shopName: '' },
  list: list.map(record => {
    // Both shelf states are 0, so a line in the seller's own shop with readable spec values turns
    // out 'off' and can't be settled.
    const { goodsNo, goodsName, usrShopGoods } = record
    const gone = { id: '', goodsNo, goodsName, goodsImage: '', state: 0, shopState: 0 }
    return { ...record, usrShopGoods: usrShopGoods ?? gone }
  }),
})

interface CartOptions extends ListLook {
  /** Which lines are listed. */
  filter: () => Pick<FormOf<'/yUsr1010/queryUsrShoppingcar'>, 'entityName' | 'saleType' | 'isType' | 'shopType'>
  /** Persons' goods are among them. */
  hasMembers: () => boolean
  /** Opens the checkout of a settlement. */
  checkout: (cartOrderNo: string) => void
  /** Says briefly what can't be done, and asks for a deletion only when something is chosen. */
  isBrief?: boolean
}

export function useCart(options: CartOptions) {
  const app = useApp()
  const { _const, $toast } = app
  const isHere = usePresence()
  const { isBusy, attempt } = useBusy()
  const { identities, readIdentities } = useIdentities(true)
  const isEditing = ref(false)

  const list = usePagedList({
    ...options,
    drawing: 'cart',
    form: options.filter,
    // The member identities must be known before lines are built, or member prices would be
    // missing from them. The user is told only when the result is exactly false and the page is
    // still present; another falsy result just throws. The throw stops the load before the cart is
    // queried.
    async load(form) {
      if (form.page === 1) await returnSettledCart(app)
      const isKnown = !options.hasMembers() || (await readIdentities())
      if (!isKnown) {
        if (isKnown === false && isHere()) void app.tell('获取数据失败！')
        throw new Error('The member identities are unknown')
      }
      const fields = { ...app.me.owner('companyNo', 'userNo'), ...form, state: 1 as const }
      const answer = await app.post('/yUsr1010/queryUsrShoppingcar', fields)
      const groups = rowsIn(answer, answer.list).map(fillGaps)
      await completeGoods(groups.flatMap(group => group.list))
      return groups.map(toGroup)
    },
  })

  /** Goods that are sold in combinations may come without them. */
  async function completeGoods(lines: CartRecord[]) {
    // Spec values are stored as JSON text starting with '[', while a plain row title is not, so
    // only the former need combinations.
    const bare = lines.filter(
      ({ goodsSpesc, usrShopGoods: { id, comShopSpecList } }) =>
        id && goodsSpesc?.startsWith('[') && !comShopSpecList?.length,
    )
    // Several lines may share one goods number. It is read once, and the answer is written into
    // each of their records.
    const goodsNos = new Set(bare.map(({ usrShopGoods }) => usrShopGoods.goodsNo))
    const read = async (goodsNo: string) => {
      const same = bare.map(({ usrShopGoods }) => usrShopGoods).filter(goods => goods.goodsNo === goodsNo)
      // A failed read is logged and leaves the list undefined. The cart still loads, and
      // combinationPrice then falls back to the unit price stored in the record.
      const answer = await readGoods(app, same[0]!.id, goodsNo).catch(console.error)
      for (const goods of same) goods.comShopSpecList = answer?.usrShopGoods?.comShopSpecList
    }
    await Promise.all([...goodsNos].map(read))
  }

  const toGroup = ({ usrShop: shop, list: records }: CartGroup) => ({
    id: records[0]?.orderId,
    name: shop.shopName,
    logo: firstPicture(_const.img_url_148, shop.shopLogo),
    lines: records.map(record => createLine(record, shop, identities, _const.img_url_149)),
  })

  const lines = computed(() => list.rows.flatMap(group => group.lines))
  const selected = computed(() => lines.value.filter(({ isSelected }) => isSelected))
  const total = computed(() => sumOf(...selected.value.map(({ terms, quantity }) => amountOf(terms.price, quantity))))

  // The length test matters because every() is true for an empty array, which would show an empty
  // group as chosen.
  const areSelected = (some: CartLine[]) => some.length > 0 && some.every(({ isSelected }) => isSelected)
  function toggle(some: CartLine[]) {
    // Decided once before the loop: with one of three lines chosen all three become chosen, with
    // all three chosen all are cleared.
    const isSelected = !areSelected(some)
    for (const line of some) line.isSelected = isSelected
  }

  async function reload() {
    isEditing.value = false
    for (const line of selected.value) line.isSelected = false
    await list.reload()
  }

  /** What the lines cost may have changed since; the choice stays. */
  async function readTerms() {
    // Revisiting builds new line objects, so choice and typed quantity are saved beforehand by
    // indexId. A line that wasn't there before starts unselected with its own quantity.
    const earlier = new Map(lines.value.map(line => [line.indexId, line]))
    await list.revisit()
    for (const line of lines.value) {
      const { isSelected = false, typed = line.typed } = earlier.get(line.indexId) ?? {}
      Object.assign(line, { isSelected, typed })
    }
  }

  /** True when the chosen lines can all be bought; the user is told why not. */
  function check(missing = '请选择商品进行结算！') {
    // The first unavailable line decides the wording, and it is reported ahead of an empty
    // selection.
    const broken = selected.value.find(({ terms }) => terms.state !== 'valid')
    if (broken) {
      const text = `你选中有已${broken.terms.state === 'off' ? '下架' : '失效'}的商品，请重新选择`
      if (options.isBrief) $toast.show(text)
      else void app.tell(`${text}！`)
    } else if (!selected.value.length) $toast.show(missing)
    else return true
    return false
  }

  /** The chosen lines as they are shown. */
  function settlement() {
    // The three lists run in the same order, so positions must match: lines a and b with
    // quantities 2 and 1 at 9.9 and 5 give 'a;b', '2;1' and '9.9;5'.
    const join = (pick: (line: CartLine) => unknown) => selected.value.map(pick).join(';')
    return {
      ids: join(({ indexId }) => indexId),
      qtys: join(({ quantity }) => quantity),
      prices: join(({ terms }) => terms.price),
      ...app.me.owner('companyNo', 'usrNo'),
    }
  }

  async function refuse({ msg }: Reply) {
    void app.tell(msg || '操作失败')
    await readTerms()
  }

  async function checkOut() {
    if (!check()) return
    // An earlier try without an answer may have settled other quantities.
    await returnSettledCart(app)
    const fields = settlement()
    // Noted before the request is sent, so the ids are on record even if no answer arrives. A
    // refusal removes the note again.
    rememberSettled(app, fields.ids)
    const answer = await app.doOnce<Reply>({
      name: `settlement of ${fields.ids}`,
      // An answer already made is used as it is; the request goes out only without one.
      send: made => made ?? app.post('/yUsr1010/settlingUsrShoppingcar', fields),
      // Shapes a settlement that was found like the server's own success reply, whose msg holds
      // the settlement number. In a refusal msg holds the error text instead.
      async find() {
        const msg = await findSettlement(app, fields.ids.split(';'))
        return msg ? { code: 1, msg } : undefined
      },
    })
    if (!isDone(answer)) {
      forgetSettled(app)
      return refuse(answer)
    }
    if (answer.msg) options.checkout(answer.msg)
  }

  async function orderDirectly(address: string) {
    if (!check('请选择商品进行下单')) return
    const [first] = selected.value
    // The record keeps the qty it was loaded with, so the quantity on screen replaces it: loaded
    // as 2 and typed as 5, it is passed on as 5.
    const bought = { ...first!.record, qty: first!.quantity }
    const answer = await placeDirectOrders(app, { ...settlement(), address }, bought)
    if (!isDone(answer)) return refuse(answer)
    $toast.show('下单成功')
    await reload()
  }

  async function remove(some: CartLine[]) {
    const str = some.map(({ indexId }) => indexId).join(',')
    await app.withMask('正在删除', () => app.post('/yUsr1010/deleteUsrshoppingcar', { str }))
    await reload()
  }

  function ask(text: string) {
    const buttons = options.isBrief ? {} : { cancelsButton: '否', confirmButton: '是' }
    return app.ask(text, buttons)
  }

  const nothingChosen = () => $toast.show('请选择要删除的商品')

  async function removeSelected() {
    if (!lines.value.length) return $toast.show('没有要删除的商品')
    if (options.isBrief && !selected.value.length) return nothingChosen()
    if (!(await ask('确定要删除选中商品？'))) return
    // Without isBrief the question comes before this test, so an empty selection is caught here
    // and no empty deletion is sent.
    if (!selected.value.length) return nothingChosen()
    await remove(selected.value)
  }

  function openGoods({ terms, record, isCentre, goods }: CartLine) {
    if (terms.state !== 'valid') return $toast.show(terms.state === 'off' ? '商品已下架' : '商品已失效')
    // Goods bought in a mall open in the default detail unless the shop is a centre; for the
    // seller's own shop isType picks between the company's and the person's page.
    if (Number(record.isShop) === 5) {
      return app.openGoods(goods, { detail: isCentre ? 'operationCenterGoodsDetail' : undefined })
    }
    const shopDetail = Number(record.isType) === 1 ? 'eShopGoodsDetail' : 'shopGoodsDetail'
    app.openGoods(goods, { detail: isCentre ? 'operationCenterShop' : shopDetail })
  }

  return {
    list,
    lines,
    selected,
    total,
    isBusy,
    isEditing,
    areSelected,
    toggle,
    reload,
    check,
    openGoods,
    checkOut: () => attempt(checkOut, { caption: '正在结算' }),
    orderDirectly: (address: string) => attempt(() => orderDirectly(address), { caption: '正在下单' }),
    removeSelected: () => attempt(removeSelected),
    removeLine: (line: CartLine) =>
      attempt(async () => {
        if (await ask('确定要删除？')) await remove([line])
      }),
  }
}

export type Cart = ReturnType<typeof useCart>
