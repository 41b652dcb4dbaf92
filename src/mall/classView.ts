import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import type { LastVisit } from '@/core/lastVisit'
import { rowsIn } from '@/core/reply'
import { useUnread } from '@/core/unread'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { GoodsQuery } from './calls'
import { goodsItem, type CardLook } from './goodsItem'
import type { MallPlan } from './malls'
import type { GoodsClass, SearchPlace } from './openers'

/** By level: the field that names the class, and the order of its goods. */
const levelFields = [
  ['topType', 'top_sort'],
  ['midType', 'mid_sort'],
  ['typeId', 'bot_sort'],
] as const

/** The goods of the class that is chosen in a mall's category bar; with a place those offered near it. */
export function useClassView(
  mall: MallPlan,
  look: () => CardLook,
  searchText: () => string,
  visit: LastVisit,
  place?: () => SearchPlace,
) {
  const app = useApp()
  const { tryRead, note } = useUnread()
  const top = visit.read('classes', async () => {
    const answer = await app.post('/goodsMail/topGoodsType', { mallType: mall.type })
    return rowsIn(answer, answer.listData)
  })
  /** The classes below each one that is chosen; undefined until they are known. */
  const lower = ref<(GoodsClass[] | undefined)[]>([[], []])
  const path = ref<GoodsClass['typeId'][]>([])
  const filter = ref('')

  const list = usePagedList({
    form(): GoodsQuery {
      const [field, order] = levelFields[path.value.length - 1]!
      const chosen = { [field]: path.value.at(-1) }
      filter.value = searchText()
      if (!place) {
        return { ...chosen, sidx: order, sord: 'ASC', page: 1, state: 5, searchText: filter.value, mallType: mall.type }
      }
      // Mall One lists its own goods, the others their local merchants'.
      const mallType = mall.name === 'One' ? mall.type : mall.localType
      const sort = { sidx: `t1.${order}`, sord: 'ASC' } as const
      return { ...chosen, ...sort, ...place(), page: 1, mallType, state: 5, searchText: filter.value }
    },
    async load(form) {
      const call = place ? '/usrShopGoods/queryLocalShopPage' : '/goodsMail/queryGoodsList'
      return rowsIn(await app.post(call, form)).map(goods => goodsItem(app, goods, look()))
    },
  })

  const setBelow = (level: number, classes?: GoodsClass[]) =>
    (lower.value = [...lower.value.slice(0, level), classes, []].slice(0, lower.value.length))

  async function readBelow() {
    const level = path.value.length - 1
    const typeId = path.value[level]
    if (typeId === undefined) return
    const { listData } = await app.post('/goodsMail/queryGoodsTypeMall', { 'typeId ': typeId })
    if (path.value[level] === typeId) setBelow(level, listData ?? [])
  }

  function choose(level: number, typeId: GoodsClass['typeId']) {
    if (typeId === path.value.at(-1)) return
    path.value = [...path.value.slice(0, level), typeId]
    void list.reload()
    if (level === 2) return
    // Only a first class is sure to have others below it.
    setBelow(level, level ? [] : undefined)
    void tryRead(readBelow)
  }

  /** Back to the themes. */
  function leave() {
    path.value = []
    setBelow(0, [])
    // Nothing is missing any more.
    note(readBelow)
  }

  return {
    levels: computed(() => [top.value.value ?? [], ...lower.value]),
    path,
    isShown: computed(() => path.value.length > 0),
    filter,
    list,
    getTypeList: top.load,
    choose,
    leave,
  }
}
