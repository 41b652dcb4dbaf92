/*
 * Loads one goods for its detail page and derives from it what the page shows, what can be chosen
 * and at which price. The route picks a `member`, whose settings decide between rows and skus,
 * member prices and how visits count. `load` fills `goods`; a synchronous watcher then builds the
 * matching choice, from which `range` and `shown` take the price. Who the buyer is gets read
 * alongside, so the goods can appear before its price, and `priced` must be awaited before a sale
 * relies on it.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import type { CommentRecord } from '@/comments/calls'
import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { useLater, usePresence, useToast } from '@/core/presence'
import { useGone } from '@/core/record'
import { isDone } from '@/core/reply'
import { LostAnswer } from '@/core/request'
import { useRouteName } from '@/core/screen'
import { painted } from '@/helpers/painted'
import { filesIn, firstPicture } from '@/helpers/storedFiles'
import { handedGoods, readGoods, type GoodsDetailRoute } from '@/services/goods'
import { detailMembers, type DetailMember } from './detailMembers'
import { countOf, readSkus, readTiers } from './formats'
import type { GoodsDetail } from './goodsDetail'
import { useIdentities } from './identities'
import { createRowChoice, type RowChoice } from './rowChoice'
import { createSkuChoice, type SkuChoice } from './skuChoice'

/** A look shorter than this isn't counted as a view. */
const viewTime = 3000

/**
 * Both conditions are needed. The fields go through `Number`, so '1' and 1 count alike.
 */
const isNegotiable = (goods: GoodsDetail) => Number(goods.priceShowType) === 1 && Number(goods.saleType) === 2

/** The goods that the opener named in the keys of this route. */
export function useGoodsDetail() {
  const app = useApp()
  const toast = useToast()
  const { me, _const: folders } = app
  const route = useRouteName() as GoodsDetailRoute
  const members = detailMembers(app.settings)
  // One route serves two kinds of goods: unless its opener handed over the form 'mall', the
  // settings of the centre's own shop apply.
  const isStore = route === 'operationCenterGoodsDetail' && app.handed(route).Form !== 'mall'
  const member: DetailMember = isStore ? members.operationCenterShop : members[route]
  const { id, goodsNo } = handedGoods(app, route)

  const tellGone = useGone(id)
  const isHere = usePresence()

  const goods = shallowRef<GoodsDetail>()
  const reviews = shallowRef<CommentRecord[]>([])
  const isLoading = ref(false)
  const isFailed = ref(false)
  const rowChoice = shallowRef<RowChoice>()
  const skuChoice = shallowRef<SkuChoice>()
  const { identities, readIdentities } = useIdentities()

  // The price text sits in a different field for shop goods, and a missing one reads as '0'.
  const areaOf = (record: GoodsDetail) => (member.isShop ? record.priceArea : record.shopPriceArea) ?? '0'

  const tiers = computed(() => readTiers(goods.value?.usrGoodsSpecBatchList))

  // Built anew for a newer record and once the identities are known; what the buyer has chosen stays.
  function offerSpecs() {
    const record = goods.value
    if (!record) return
    if (member.sells === 'skus') {
      // The former choice is passed in, so that a rebuild can carry over what the buyer has
      // picked.
      skuChoice.value = createSkuChoice(readSkus(record.comShopSpecList), tiers, areaOf(record), skuChoice.value)
    } else {
      const rows = member.isShop ? record.strList : record.shopSpecList
      rowChoice.value = createRowChoice(rows, member.hasMemberPrices ? identities.value : [], rowChoice.value)
    }
  }
  // With `sync` the choice is rebuilt within the assignment to `goods` or `identities`. Code right
  // after it never meets a new record with an old choice.
  watch([goods, identities], offerSpecs, { flush: 'sync' })

  /** Members have their own prices: nothing is priced or sold before it is known who asks. */
  const isPriced = ref(!member.hasMemberPrices)
  // The latest identity read, kept so that `priced` can wait for it.
  let pricing: Promise<unknown> = Promise.resolve()

  async function load() {
    // Goods that are already there mean a repeated load, such as a pull. This must be noted before
    // the new answer replaces them.
    const isPulled = goods.value !== undefined
    isLoading.value = true
    isFailed.value = false
    // Not awaited here: until it settles the page shows '--' for the price, but the goods itself
    // needn't wait.
    pricing = (member.hasMemberPrices ? readIdentities(isPulled) : Promise.resolve()).then(
      () => (isPriced.value = true),
    )
    if (isPulled && member.countsPulls) recordVisit()
    try {
      // A known answer stands in the first picture of the page.
      const answer = app.takeFoundGoods(id) ?? (await readGoods(app, id, goodsNo))
      if (!isDone(answer) || !answer.usrShopGoods) {
        // A refresh that fails keeps the old goods and only says so; a first load has nothing to
        // keep and reports the goods as gone. The `finally` below still runs after this return.
        return goods.value ? toast('获取商品信息失败') : tellGone(answer)
      }
      goods.value = answer.usrShopGoods
      reviews.value = answer.mainPageList.records
    } catch (error) {
      // Someone who has left the page isn't told of a lost answer; it is only logged.
      if (isHere()) app.sayLost(error)
      else console.error(error)
    } finally {
      isLoading.value = false
      // Judged by what can be shown, not by the last request: a failed refresh over existing goods
      // leaves this false.
      isFailed.value = !goods.value
    }
  }

  /** The price with which shares speak of the goods; the page may say "详谈" instead. */
  const range = computed(() => rowChoice.value?.range ?? (goods.value ? areaOf(goods.value) : ''))

  // Only goods sold by skus can read "详谈"; goods sold by rows show their range.
  const priceOf = (record: GoodsDetail) => (member.sells === 'skus' && isNegotiable(record) ? '详谈' : range.value)

  // Undefined until a record is there. A company number wins over a user number as `owner`, and
  // `ownerType` follows the same test, so the two agree. Any sale type other than 2 becomes 1.
  const shown = computed(() => {
    const record = goods.value
    if (!record) return undefined
    const pictures = filesIn(folders.img_url_149, record.goodsImage)
    return {
      id,
      goodsNo: record.goodsNo,
      name: record.goodsName,
      pictures,
      picture: pictures[0] ?? '',
      video: filesIn(folders.img_url_151, record.goodsVides)[0],
      price: isPriced.value ? priceOf(record) : '--',
      sales: countOf(record[member.salesField]) + countOf(record.tempSalesQty),
      shopName: record.shopName ?? '',
      shopLogo: firstPicture(folders.img_url_148, record.shopLogo),
      owner: record.companyNo || record.usrNo || '',
      /** 1 a company, 0 a person. */
      ownerType: record.companyNo ? (1 as const) : (0 as const),
      saleType: Number(record.saleType) === 2 ? (2 as const) : (1 as const),
    }
  })

  function recordVisit() {
    if (!me.isSignedIn && !member.countsGuests) return
    const visit: FormOf<'/sysBrowseLog/insertBrowse'> = {
      entityNo: goodsNo,
      entityName: 'usrShopGoods',
      formUsrId: me.ownNo || 'null',
      isType: me.isCompany ? 1 : 0,
    }
    // Nobody waits for this record, and a failure must not disturb the page, so it is only logged.
    app.post('/sysBrowseLog/insertBrowse', visit).catch(console.error)
  }

  void painted().then(recordVisit)
  useLater()(viewTime, () => app.updateCountNumber(goodsNo))

  return {
    route,
    member,
    id,
    goods,
    shown,
    range,
    reviews,
    isLoading,
    /** There is nothing to show. */
    isFailed,
    load,
    isPriced,
    /** Asks once more who buys when that answer got lost, and rejects as long as nobody knows. */
    async priced() {
      await pricing
      // After the first read has settled the identities are asked for again; undefined means still
      // unknown, and the rejection keeps a purchase from going on with a guessed price.
      if (member.hasMemberPrices && (await readIdentities()) === undefined) throw new LostAnswer('Who buys is unknown')
    },
    rowChoice,
    skuChoice,
    tiers,
  }
}

export type GoodsShown = NonNullable<ReturnType<typeof useGoodsDetail>['shown']['value']>
