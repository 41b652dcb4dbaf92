/*
 * Loads the sections of the industry home, each with its own request and its own outcome, so one
 * that fails doesn't hold up the others. section() wraps a read function for useLastVisit, turns
 * errors into undefined, and makes the result reactive. load() starts all sections, loadMissing()
 * just those marked as failed; neither waits for the answers.
 */
import { reactive } from 'vue'
import { useApp } from '@/core/app'
import { useLastVisit } from '@/core/lastVisit'
import { usePresence, useToast } from '@/core/presence'
import { isDone, isRefused } from '@/core/reply'
import { countText } from './texts'

/** The upper half of the industry home. Each section keeps what it shows until its own new answer comes. */
export function usePortal() {
  const app = useApp()
  const toast = useToast()
  const isHere = usePresence()
  const { settings, _const } = app

  // Errors are announced only while the user is on the page. The void makes the catch yield
  // undefined, the same as a read without content.
  const sayLost = (error: unknown) => void (isHere() && app.sayLost(error))
  const visit = useLastVisit('portalSections')
  const section = <Content>(name: string, read: () => Promise<Content | undefined>) =>
    reactive(visit.read(name, async () => (await read().catch(sayLost)) ?? undefined))
  const pictures = (moduleNo: string) =>
    section(moduleNo, async () => {
      const form = { moduleNo, industryId: settings.chainTypeId }
      const answer = await app.get('/durazadCommon/queryChainPicList', form)
      // A refusal counts as no content, but an empty answer becomes an empty list, which is
      // content: there are simply no pictures.
      return isRefused(answer) ? undefined : answer || []
    })

  const sections = {
    head: pictures('chain001'),
    firms: pictures('chain004'),
    slim: pictures('chain005'),
    menu: section('menu', async () => {
      const { listData } = await app.post('/chinaType/chinaTypeMenu', { parentMenuNo: _const.parentMenuNo })
      return listData
    }),
    tiles: section('tiles', async () => {
      const form = { moduleNo: 'zarnchain007', companyNo: 'zarn' }
      const { listData } = await app.get('/chinaType/innovateMenu', form)
      // Takes the first entry of each group. Groups of 3, 0 and 2 entries give two tiles, since
      // slicing an empty list adds nothing where an index would add undefined.
      return listData?.flatMap(({ menuList }) => menuList.slice(0, 1))
    }),
    news: section('news', async () => {
      const answer = await app.post('/sysAppMenu/queryClassAppMenu', { parentMenuNo: 'app024' })
      if (isDone(answer)) return answer.listData
      toast('获取信息失败')
    }),
    figures: section('figures', async () => {
      const answer = await app.post('/sysLogRecord/querySysLogRecord')
      // An answer that isn't done gives no content and, unlike the news, no message.
      if (!isDone(answer)) return
      const { browseNum, publicationNum, companyNum } = answer.data
      return {
        browseNum: countText(browseNum),
        publicationNum: countText(publicationNum),
        companyNum: countText(companyNum),
      }
    }),
  }
  const all = Object.values(sections)

  // The suffix changes the address whenever updateCache changes, so pictures cached under the old
  // value are fetched anew: 'a.png' with 7 ends in 'a.png?7'.
  const fresh = (folder: string) => (name: string) => `${folder}${name}?${settings.updateCache}`
  return {
    sections,
    load: () => all.forEach(({ load }) => void load()),
    loadMissing: () => all.forEach(({ isFailed, load }) => isFailed && void load()),
    pictureOf: fresh(_const.img_url_143),
    iconOf: fresh(_const.img_url_162),
  }
}
