import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { takeNewest } from '@/helpers/newest'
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

  // Undefined until they are known: their frames stand already.
  const banner = ref(last.banner)
  const strip = ref(last.strip)
  const grid = ref(last.grid)
  const takeBanner = takeNewest()
  const takeStrip = takeNewest()
  const takeGrid = takeNewest()

  const addresses = (names: string[]) => names.map(name => app._const.img_url_107 + name)

  async function getCarousel0Img() {
    await takeBanner(app.post('/goodsMail/queryGoodsViewpager', { mallType }), answer => {
      if (!isDone(answer)) return
      const pictures = addresses(namesIn(answer.data?.trunImgs))
      const links = mode === 'home' && pictures.length ? JSON.parse(answer.data!.trunImgsUrl!) : null
      banner.value = { pictures, links: links ?? [] }
    })
    banner.value ??= { pictures: [], links: [] }
  }

  async function getAdvertising() {
    await takeStrip(app.post('/goodsMail/queryAdvertising', { mallType }), answer => {
      if (!isDone(answer)) return
      strip.value = { pictures: addresses(namesIn(answer.data?.trunImgs)), links: namesIn(answer.data?.trunImgsUrl) }
    })
    strip.value ??= { pictures: [], links: [] }
  }

  async function getTwoClassList() {
    const isLocal = mode === 'local' ? 'T' : 'F'
    await takeGrid(app.post('/goodsMail/queryGoodsType', { mallType, isLocal }), answer => {
      if (!isDone(answer)) return app.$toast.show('获取数据失败')
      const cells = (answer.listData ?? []).map(({ typeId, typeName, imgPath }) => ({
        typeId,
        typeName,
        picture: app._const.img_url_142 + imgPath,
      }))
      grid.value = mode === 'local' ? [...cells, allClasses] : cells
    })
    grid.value ??= []
  }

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
    await Promise.all([getCarousel0Img(), list.reload(), getTwoClassList(), getAdvertising()])
    const shown: Shown = {
      banner: banner.value,
      strip: strip.value,
      grid: grid.value,
      themes: themes.value,
      goods: firstGoods?.map(briefly),
    }
    app.storage.set(`mallShown${mallType}`, JSON.stringify(shown))
  }

  return { banner, strip, grid, themes, themeId, selectTheme, list, load }
}
