/*
 * Holds the state of a mall's front view: two sets of pictures with their links, a grid of
 * classes, and a paged list of goods that follows the chosen theme. The first three are read
 * through `part`, while the first page of the list also reads the themes, because an empty choice
 * stands for the first of them. `recall` fills themes and goods at setup, and `keep` stores what
 * newer reads bring. `load` clears the choice before it starts the four reads side by side.
 */
import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useLastVisit } from '@/core/lastVisit'
import { useToast } from '@/core/presence'
import { isDone, rowsIn } from '@/core/reply'
import { readJson } from '@/helpers/readJson'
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

/**
 * The server may send the word 'null' as text, so it counts as empty. 'a.png,b.png' gives two
 * names, while an empty text gives [] instead of the [''] that `split` would return.
 */
const namesIn = (text: string | null | undefined) => (text && text !== 'null' ? text.split(',') : [])

/** What a mall shows before a class is chosen: pictures, a grid of classes, and goods by themes. */
export function useThemeView(mall: MallPlan, mode: MallMode, look: () => CardLook) {
  const app = useApp()
  const toast = useToast()
  const mallType = mode === 'local' ? mall.localType : mall.type
  const visit = useLastVisit(`mallShown${mallType}`)
  const { recall, keep, isShown } = visit

  /** Undefined until it is known: its frame stands already. Without an answer there is none. */
  function part<Content>(name: string, none: Content, read: () => Promise<Content | undefined>) {
    const { value, isFailed, load } = visit.read(name, read)
    // `none` stands in only when there is no value and the read has failed.
    return { value: computed(() => value.value ?? (isFailed.value ? none : undefined)), load }
  }

  const addresses = (names: string[]) => names.map(name => app._const.img_url_107 + name)

  const banner = part('banner', { pictures: [], links: [] as PictureLink[] }, async () => {
    const answer = await app.post('/goodsMail/queryGoodsViewpager', { mallType })
    if (!isDone(answer)) return
    const pictures = addresses(namesIn(answer.data?.trunImgs))
    // Pictures can only come from `answer.data`, so a non-empty list makes the `!` sound.
    const links = mode === 'home' && pictures.length ? readJson<PictureLink[]>(answer.data!.trunImgsUrl) : []
    return { pictures, links: links ?? [] }
  })

  const strip = part('strip', { pictures: [], links: [] as string[] }, async () => {
    const answer = await app.post('/goodsMail/queryAdvertising', { mallType })
    if (!isDone(answer)) return
    return { pictures: addresses(namesIn(answer.data?.trunImgs)), links: namesIn(answer.data?.trunImgsUrl) }
  })

  const grid = part<GridCell[]>('grid', [], async () => {
    const answer = await app.post('/goodsMail/queryGoodsType', { mallType, isLocal: mode === 'local' ? 'T' : 'F' })
    // `void` turns the result into undefined, which tells `part` that there was no usable answer.
    if (!isDone(answer)) return void toast('获取数据失败')
    const cells = (answer.listData ?? []).map(({ typeId, typeName, imgPath }) => ({
      typeId,
      typeName,
      picture: app._const.img_url_142 + imgPath,
    }))
    return mode === 'local' ? [...cells, allClasses] : cells
  })

  const themes = ref(recall<Theme[]>('themes') ?? [])
  const chosenTheme = ref('')
  // With themes a and b and nothing chosen this is a, though `chosenTheme` stays empty.
  const themeId = computed(() => chosenTheme.value || themes.value[0]?.itemId)

  async function readThemes() {
    const answer = await app.post('/goodsMail/queryGoodsLifeClassify', { mallType })
    themes.value = rowsIn(answer, answer.listData)
    keep('themes', themes.value)
  }

  const itemOf = (goods: GoodsRecord) => goodsItem(app, goods, look())

  const list = usePagedList({
    form: () => ({ itemId: chosenTheme.value, isShow: 1 as const, page: 1, mallType }),
    known: recall<GoodsRecord[]>('goods')?.map(itemOf),
    async load({ itemId, ...form }) {
      await isShown
      // Without a theme no request goes out, and the list below falls back to an empty page.
      const ask = (theme?: string) =>
        theme ? app.post('/goodsMail/queryMsgForPageGoods', { itemId: theme, ...form }) : undefined
      // Only page 1 without a chosen theme reads the themes again; later pages reuse those in
      // `themes`.
      const isFirst = !itemId && form.page === 1
      const expected = itemId || themes.value[0]?.itemId
      // The themes of the last visit tell what to ask for: the first goods needn't wait for the new ones.
      let answer = ask(expected)
      if (isFirst) {
        await Promise.all([readThemes(), answer])
        const first = themes.value[0]?.itemId
        // If a was recalled but the new themes begin with b, the goods of a are dropped and those
        // of b are asked for. If a still leads, the early answer is used.
        if (first !== expected) answer = ask(first)
      }
      const goods = rowsIn((await answer) ?? { rows: [] }).map(
        ({ isOc, usrShopGoods }) => usrShopGoods && { ...usrShopGoods, isOc },
      )
      // Rows without goods stay as empty entries in the returned page, but are left out of the
      // kept copy.
      if (isFirst) keep('goods', goods.filter(row => row != null).map(briefly))
      return goods.map(row => row && itemOf(row))
    },
  })

  function selectTheme(id: string) {
    // Compared with `themeId`, so that picking the first theme while it stands by default reloads
    // nothing.
    if (id === themeId.value) return
    chosenTheme.value = id
    void list.reload()
  }

  /** Everything anew, with the first theme. */
  function load() {
    chosenTheme.value = ''
    return Promise.all([banner.load(), list.reload(), grid.load(), strip.load()])
  }

  return {
    visit,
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
