/*
 * Lists a merchant's own goods and does what the buttons of a row ask for. `tab`, `mall`, `audit`
 * and `searchText` make up the request for the list, and `tab` and `audit` also decide which
 * buttons rowOf() gives a row. A tap reaches its handler through act(), by the type of the button;
 * publishing itself is left to the callback of the caller. changeTab() reloads with the tab that
 * is set by then, so `tab` has to be changed first.
 */
import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { rememberAsker } from '@/core/asker'
import { useBusy } from '@/core/busy'
import { useReading } from '@/core/reading'
import { isDone, rowsIn, type Reply } from '@/core/reply'
import { isOnSale, readGoods } from '@/services/goods'
import { changeRow } from '@/ui/lists/changeRow'
import { deleteRow } from '@/ui/lists/deleteRow'
import { renewRow } from '@/ui/lists/renewRow'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { SlidingButton } from '@/ui/SlidingRows.vue'
import type { AuditState, MerchantGoods } from './calls'
import { offeredMalls, type OfferedMall } from './offeredMalls'

export type Seller = 'company' | 'person'

/** What the lists of a company's shop and of a person's store differ in. */
const sellers = {
  company: { shop: '店铺', editor: 'eCreateGoods', listing: { version: 1 } },
  person: { shop: '门店', editor: 'createGoods', listing: { version: 0, saleType1: 1 } },
} as const

/**
 * The state that puts a goods on a shelf; 0 takes it off.
 */
const onSale = 5
const approved = 1
const waits = 0

type Action = 'publish' | 'shelve' | 'edit' | 'withdraw'
interface ActionButton extends SlidingButton {
  type: Action
}

/** A merchant's own goods: by where they are sold, and by how their review went. */
export function useMerchantGoods(
  seller: Seller,
  publish: (goods: MerchantGoods, malls: OfferedMall[], isListed: boolean) => void,
) {
  const app = useApp()
  const { settings, caches } = app
  const { shop, editor, listing } = sellers[seller]
  const { attempt } = useBusy()

  /** 0: the own shop; for a person also the type of a mall. */
  const tab = ref(0)
  // Just a person's tabs are made from the list of malls. It isn't waited for, so at first there
  // may be no tab but the own shop.
  if (seller === 'person' && !caches.mallStatus[0].state) void app.getMallList()
  const tabs = computed(() => {
    // Puts the malls in the order of these two types, whatever order the list has; a type that the
    // list lacks gets no tab.
    const malls = [settings.mallTypeSix, settings.mallTypeNine].flatMap(type =>
      caches.mallList.filter(({ mallId }) => mallId === type),
    )
    const others =
      seller === 'company'
        ? [{ value: 1, text: '商城' }]
        : malls.map(({ mallId, name }) => ({ value: mallId, text: name }))
    return [{ value: 0, text: shop }, ...others]
  })
  // These come first and under these names. An offered mall with the same value is left out of
  // `malls`, so none shows twice, and until the offered ones are read these stand alone.
  const knownMalls = [
    { value: settings.mallTypeThree, text: '日用' },
    { value: settings.mallTypeFour, text: '工业' },
    { value: settings.mallTypeFive, text: '闲置' },
    { value: settings.mallTypeClass, text: settings.mallTypeClassName },
  ]
  const offered = useReading(async () => (seller === 'company' ? offeredMalls(app) : []))
  /** Companies choose the mall below the tabs: each one that a goods can be published to. */
  const malls = computed(() => [
    ...knownMalls,
    ...(offered.value.value ?? []).filter(({ value }) => !knownMalls.some(known => known.value === value)),
  ])
  const mall = ref(settings.mallTypeThree)
  // For a company a tab above 0 just says that a mall is meant, and `mall` says which; for a
  // person the tab is the type of the mall itself.
  const hasMalls = computed(() => seller === 'company' && tab.value > 0)
  const audit = ref<AuditState>(approved)
  const searchText = ref('')

  // A goods has one state in the own shop and another on a mall, and the tab tells which one
  // counts. Number() takes '0' and 0 alike.
  const isOff = (goods: MerchantGoods) => Number(tab.value ? goods.state : goods.shopState) === 0

  // While a goods waits for its review there are no buttons. One that is neither waiting nor
  // approved can be edited and, on a mall, deleted. An approved one has publish, shelve and edit
  // in the own shop, and shelve, edit and delete on a mall.
  function buttonsOf(goods: MerchantGoods): ActionButton[] {
    const button = (text: string, type: Action, style: SlidingButton['style']) => ({ text, type, style, isShow: true })
    if (audit.value === waits) return []
    const edit = button('编辑', 'edit', tab.value ? 'blue' : 'slate')
    const withdraw = tab.value ? [button('删除', 'withdraw', 'red')] : []
    if (audit.value !== approved) return [edit, ...withdraw]
    const shelve = button(isOff(goods) ? '上架' : '下架', 'shelve', tab.value ? 'slate' : 'blue')
    return [...(tab.value ? [] : [button('发布商城', 'publish', 'slate')]), shelve, edit, ...withdraw]
  }

  // The buttons and isOff are worked out once, from the tab and audit of that moment. After a
  // change of state a row has to be made anew here, or it keeps its old caption.
  const rowOf = (goods: MerchantGoods) => ({
    ...goods,
    indexId: goods.id,
    button: buttonsOf(goods),
    isOff: isOff(goods),
  })
  const list = usePagedList({
    frames: 'covers',
    // A function, so that each call takes the filters as they are then. The own shop asks by
    // shopAuditState, a mall by auditState together with its type.
    form: () => ({
      searchText: searchText.value,
      ...app.me.owner('companyNo', 'usrNo'),
      ...(tab.value
        ? {
            mallType: hasMalls.value ? mall.value : tab.value,
            ...listing,
            updateServices: 'T' as const,
            auditState: audit.value,
          }
        : { shopAuditState: audit.value }),
    }),
    load: async form => rowsIn(await app.post('/yUsr1014/queryUsrShopGoods', form)).map(rowOf),
  })
  type Row = ReturnType<typeof rowOf>

  async function update(row: Row, changes: Partial<MerchantGoods>, work: () => Promise<Reply>) {
    // The new row is ready before the request is sent. With shopState 5, for instance, isOff turns
    // false and the button says 下架 instead of 上架.
    const changed = rowOf({ ...row, ...changes })
    const answer = await app.withMask('正在更新', () => changeRow(list, row, changed, work))
    if (isDone(answer)) return
    app.$toast.show(Number(answer.code) === 2 ? '当前商品没有设置核销费用无法上架' : '更改状态失败')
  }

  /** On a mall's shelf goes only what stands on the shop's own. */
  async function shelve(row: Row) {
    // This isOff is the row's own field and hides the function above.
    const { id, goodsNo, isOff } = row
    const state = isOff ? onSale : 0
    if (!tab.value) {
      return update(row, { shopState: state }, () => app.post('/usrShopGoods/updateState', { id, state }))
    }
    // Only putting a goods on a mall's shelf depends on the own shop, and that state is read
    // afresh; taking it off goes straight to the request.
    if (isOff) {
      const { usrShopGoods } = await app.withMask('正在更新', () => readGoods(app, id, goodsNo))
      if (!isOnSale(usrShopGoods, 0)) {
        return void app.zarnAlertShow({ content: '<div>请到店铺把该商品上架，再进行商城上架</div>' })
      }
    }
    return update(row, { state }, () => app.post('/usrShopGoods/updateShopState', { id, state }))
  }

  const withdraw = (row: Row) =>
    app.withMask('正在更新', () =>
      deleteRow(app, list, row, () => app.post('/usrShopGoods/deleteAuditState', { id: row.id })),
    )

  // Serves both publishing from the own shop and editing on a mall, which isListed tells apart.
  // The asker is remembered before the malls are read, so that nothing opens or is said once it is
  // no longer shown.
  async function offer(row: Row) {
    const isListed = tab.value > 0
    const isAskerShown = await rememberAsker(app)
    const offered = await offeredMalls(app)
    if (!isAskerShown()) return
    if (offered.length) publish(row, offered, isListed)
    else app.$toast.show('暂无商城开启')
  }

  const actions: Record<Action, (row: Row) => Promise<unknown>> = {
    publish: offer,
    shelve,
    withdraw,
    // On a mall it is the publication that is edited, in the own shop the goods itself.
    edit: row => (tab.value ? offer(row) : app.open(editor, { Id: row.id })),
  }

  return {
    tab,
    tabs,
    malls,
    mall,
    hasMalls,
    audit,
    searchText,
    list,
    act: ({ type }: SlidingButton, row: Row) =>
      attempt(() => actions[type as Action](row), { readAgain: () => void renewRow(list, row) }),
    add: () => app.open(editor, { Id: 0 }),
    /** Another tab starts without the words searched for. */
    changeTab() {
      // Has to be cleared before the reload, whose request takes the words from here.
      searchText.value = ''
      offered.want()
      return list.reload()
    },
  }
}
