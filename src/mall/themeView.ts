import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { usePagedList } from '@/ui/lists/usePagedList'
import { briefly, goodsItem, type CardLook, type GoodsRecord } from './goodsItem'
import type { MallPlan, MallMode } from './malls'

/** Where a picture of the first carousel leads. */
export interface PictureLink {
  pageName?: string
  goodsNo?: string
  goodsId?: string
  userId?: string
  userType?: string
  shopName?: string
}

interface GridCell {
  typeId: string
  typeName: string
  picture: string
}

interface Theme {
  itemId: string
  itemName: string
  nameDesc: string
}

/** Leads from a page of local merchants to all that they offer. */
const allClasses: GridCell = { typeId: '-1', typeName: '更多', picture: '' }

const namesIn = (text: string | null | undefined) => (text && text !== 'null' ? text.split(',') : [])

/** What a mall showed last; it stands until the server has answered anew. */
interface Shown {
  banner?: { pictures: string[]; links: PictureLink[] }
  strip?: { pictures: string[]; links: string[] }
  grid?: GridCell[]
  themes?: Theme[]
  goods?: GoodsRecord[]
}

/** What a mall shows before a class is chosen: pictures, a grid of classes, and goods by themes. */
export function useThemeView(mall: MallPlan, mode: MallMode, look: () => CardLook) {
  const app = useApp()
  const mallType = mode === 'local' ? mall.localType : mall.type
  const last: Shown = JSON.parse(app.storage.get(`mallShown${mallType}`) || '{}')

  /** Undefined until it is known: its frame stands already. Without an answer what stands stays, or there is none. */
  function part<Content>(known: Content | undefined, none: Content, read: () => Promise<Content | undefined>) {
    const { value, load } = useReading(
      async (): Promise<Content> => (await read().catch(console.error)) ?? value.value ?? none,
    )
    value.value = known
    return { value, load }
  }

  const addresses = (names: string[]) => names.map(name => app._const.img_url_107 + name)

  const banner = part(last.banner, { pictures: [], links: [] }, async () => {
    const answer = await app.post('/goodsMail/queryGoodsViewpager', { mallType })
    if (!isDone(answer)) return
    const pictures = addresses(namesIn(answer.data?.trunImgs))
    const links = mode === 'home' && pictures.length ? JSON.parse(answer.data!.trunImgsUrl!) : null
    return { pictures, links: links ?? [] }
  })

  const strip = part(last.strip, { pictures: [], links: [] }, async () => {
    const answer = await app.post('/goodsMail/queryAdvertising', { mallType })
    if (!isDone(answer)) return
    return { pictures: addresses(namesIn(answer.data?.trunImgs)), links: namesIn(answer.data?.trunImgsUrl) }
  })

  const grid = part(last.grid, [], async () => {
    const answer = await app.post('/goodsMail/queryGoodsType', { mallType, isLocal: mode === 'local' ? 'T' : 'F' })
    if (!isDone(answer)) return void app.$toast.show('获取数据失败')
    const cells = (answer.listData ?? []).map(({ typeId, typeName, imgPath }) => ({
      typeId,
      typeName,
      picture: app._const.img_url_142 + imgPath,
    }))
    return mode === 'local' ? [...cells, allClasses] : cells
  })

  const themes = ref(last.themes ?? [])
  const chosenTheme = ref('')
  const themeId = computed(() => chosenTheme.value || themes.value[0]?.itemId)

  async function readThemes() {
    themes.value = (await app.post('/goodsMail/queryGoodsLifeClassify', { mallType })).listData ?? []
  }

  let firstGoods = last.goods
  const itemOf = (goods: GoodsRecord) => goodsItem(app, goods, look())

  const list = usePagedList({
    form: () => ({ itemId: chosenTheme.value, isShow: 1 as const, page: 1, mallType }),
    known: firstGoods?.map(itemOf),
    async load({ itemId, ...form }) {
      const ask = (theme?: string) =>
        theme ? app.post('/goodsMail/queryMsgForPageGoods', { itemId: theme, ...form }) : undefined
      const isFirst = !itemId && form.page === 1
      const expected = itemId || themes.value[0]?.itemId
      // The themes of the last visit tell what to ask for: the first goods needn't wait for the new ones.
      let answer = ask(expected)
      if (isFirst) {
        await Promise.all([readThemes(), answer])
        const first = themes.value[0]?.itemId
        if (first !== expected) answer = ask(first)
      }
      const goods = (await answer)?.rows?.map(({ isOc, usrShopGoods }) => ({ ...usrShopGoods, isOc }))
      if (isFirst) firstGoods = goods
      return goods?.map(itemOf)
    },
  })

  function selectTheme(id: string) {
    if (id === themeId.value) return
    chosenTheme.value = id
    void list.reload()
  }

  /** Everything anew, with the first theme. */
  async function load() {
    chosenTheme.value = ''
    await Promise.all([banner.load(), list.reload(), grid.load(), strip.load()])
    const shown: Shown = {
      banner: banner.value.value,
      strip: strip.value.value,
      grid: grid.value.value,
      themes: themes.value,
      goods: firstGoods?.map(briefly),
    }
    app.storage.set(`mallShown${mallType}`, JSON.stringify(shown))
  }

  return {
    banner: banner.value,
    strip: strip.value,
    grid: grid.value,
    themes,
    themeId,
    selectTheme,
    list,
    load,
  }
}
