import { shallowReactive } from 'vue'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import type { PortalEntry, PortalPicture } from './calls'
import { countText } from './texts'

interface Figures {
  browseNum: string
  publicationNum: string
  companyNum: string
}

interface Sections {
  head: PortalPicture[]
  firms: PortalPicture[]
  slim: PortalPicture[]
  menu: PortalEntry[]
  tiles: PortalEntry[]
  news: PortalEntry[]
  figures: Figures
}

/** The upper half of the industry home. Each section keeps what it shows until its own new answer comes. */
export function usePortal() {
  const app = useApp()
  const { settings, _const } = app
  const sections = shallowReactive<Partial<Sections>>({})
  let newestRun = 0

  const pictures = async (moduleNo: string) =>
    (await app.get('/durazadCommon/queryChainPicList', { moduleNo, industryId: settings.chainTypeId })) ?? []

  const readers: { [Name in keyof Sections]: () => Promise<Sections[Name] | undefined> } = {
    head: () => pictures('chain001'),
    firms: () => pictures('chain004'),
    slim: () => pictures('chain005'),
    async menu() {
      const { listData } = await app.post('/chinaType/chinaTypeMenu', { parentMenuNo: _const.parentMenuNo })
      return listData
    },
    async tiles() {
      const form = { moduleNo: 'zarnchain007', companyNo: 'zarn' }
      const { listData } = await app.get('/chinaType/innovateMenu', form)
      return listData?.flatMap(({ menuList }) => menuList.slice(0, 1))
    },
    async news() {
      const answer = await app.post('/sysAppMenu/queryClassAppMenu', { parentMenuNo: 'app024' })
      if (isDone(answer)) return answer.listData
      app.$toast.show('获取信息失败')
    },
    async figures() {
      const answer = await app.post('/sysLogRecord/querySysLogRecord')
      if (!isDone(answer)) return
      const { browseNum, publicationNum, companyNum } = answer.data
      return {
        browseNum: countText(browseNum),
        publicationNum: countText(publicationNum),
        companyNum: countText(companyNum),
      }
    },
  }

  async function read(name: keyof Sections, run: number) {
    try {
      const answer = await readers[name]()
      if (run === newestRun && answer) Object.assign(sections, { [name]: answer })
    } catch (error) {
      app.sayLost(error)
    }
  }

  function load() {
    const run = ++newestRun
    for (const name of Object.keys(readers)) void read(name as keyof Sections, run)
  }

  const fresh = (folder: string) => (name: string) => `${folder}${name}?${settings.updateCache}`
  return {
    sections,
    load,
    pictureOf: fresh(_const.img_url_143),
    iconOf: fresh(_const.img_url_162),
  }
}
