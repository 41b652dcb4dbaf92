import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { takeNewest } from '@/helpers/newest'
import { usePagedList } from '@/ui/lists/usePagedList'
import { goodsItem, type CardLook } from './goodsItem'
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

/** What a mall shows before a class is chosen: pictures, a grid of classes, and goods by themes. */
export function useThemeView(mall: MallPlan, mode: MallMode, look: () => CardLook) {
  const app = useApp()
  const mallType = mode === 'local' ? mall.localType : mall.type

  // Undefined until they are known: their frames stand already.
  const banner = ref<{ pictures: string[]; links: PictureLink[] }>()
  const strip = ref<{ pictures: string[]; links: string[] }>()
  const grid = ref<GridCell[]>()
  const takeBanner = takeNewest()
  const takeStrip = takeNewest()
  const takeGrid = takeNewest()

  const addresses = (names: string[]) => names.map(name => app._const.img_url_107 + name)

  async function getCarousel0Img() {
    await takeBanner(app.post('/goodsMail/queryGoodsViewpager', { mallType }), answer => {
      const data = isDone(answer) ? answer.data : null
      const pictures = addresses(namesIn(data?.trunImgs))
      const links = mode === 'home' && pictures.length ? JSON.parse(data!.trunImgsUrl!) : null
      banner.value = { pictures, links: links ?? [] }
    })
    banner.value ??= { pictures: [], links: [] }
  }

  async function getAdvertising() {
    await takeStrip(app.post('/goodsMail/queryAdvertising', { mallType }), answer => {
      const data = isDone(answer) ? answer.data : null
      strip.value = { pictures: addresses(namesIn(data?.trunImgs)), links: namesIn(data?.trunImgsUrl) }
    })
    strip.value ??= { pictures: [], links: [] }
  }

  async function getTwoClassList() {
    const isLocal = mode === 'local' ? 'T' : 'F'
    await takeGrid(app.post('/goodsMail/queryGoodsType', { mallType, isLocal }), answer => {
      if (!isDone(answer)) app.$toast.show('获取数据失败')
      const rows = (isDone(answer) && answer.listData) || []
      const cells = rows.map(({ typeId, typeName, imgPath }) => ({
        typeId,
        typeName,
        picture: app._const.img_url_142 + imgPath,
      }))
      grid.value = mode === 'local' && isDone(answer) ? [...cells, allClasses] : cells
    })
    grid.value ??= []
  }

  // Those of the last visit stand until the server has answered: the first goods needn't wait for them.
  const themes = ref(knownThemes()[mallType] ?? [])
  const chosenTheme = ref('')
  const themeId = computed(() => chosenTheme.value || themes.value[0]?.itemId)

  function knownThemes(): Record<number, Theme[]> {
    return JSON.parse(app.storage.get('mallThemes') || '{}')
  }

  async function readThemes() {
    themes.value = (await app.post('/goodsMail/queryGoodsLifeClassify', { mallType })).listData ?? []
    app.storage.set('mallThemes', JSON.stringify({ ...knownThemes(), [mallType]: themes.value }))
  }

  const list = usePagedList({
    form: () => ({ itemId: chosenTheme.value, isShow: 1 as const, page: 1, mallType }),
    async load({ itemId, ...form }) {
      const ask = (theme?: string) =>
        theme ? app.post('/goodsMail/queryMsgForPageGoods', { itemId: theme, ...form }) : undefined
      const expected = itemId || themes.value[0]?.itemId
      let answer = ask(expected)
      if (!itemId && form.page === 1) {
        await Promise.all([readThemes(), answer])
        const first = themes.value[0]?.itemId
        if (first !== expected) answer = ask(first)
      }
      return (await answer)?.rows?.map(({ isOc, usrShopGoods }) => goodsItem(app, { ...usrShopGoods, isOc }, look()))
    },
  })

  function selectTheme(id: string) {
    if (id === themeId.value) return
    chosenTheme.value = id
    void list.reload()
  }

  /** Everything anew, with the first theme. */
  function load() {
    chosenTheme.value = ''
    void getCarousel0Img()
    void list.reload()
    void getTwoClassList()
    void getAdvertising()
  }

  return { banner, strip, grid, themes, themeId, selectTheme, list, load }
}
