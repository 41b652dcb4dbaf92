/*
 * Fills the shared mall caches from the server and turns the cached list into a way in: straight
 * to the page of a single mall, or to a menu of several. The button action works from the cache
 * alone, so the list must have been loaded once before a button leads anywhere. Apart from the
 * menu overlay, all state stands in app.caches. A request that fails is logged and leaves its
 * cache as it was.
 */
import type { App } from '@/core/app'
import type { Mall } from '@/core/caches'
import { createOverlay, type Overlay } from '@/core/overlay'
import { isRefused, rowsIn } from '@/core/reply'
import type { RouteName } from '@/core/routes'

export interface MallEntry {
  title: string
  action: RouteName
}

interface MallServices {
  /** "2": all malls open to the user, "3": those of the edition's own chain. */
  buttonListAction(buttons: [{ type: '2' | '3' }]): void
  mallMenu: Overlay<MallEntry[]>
  getMallList(): Promise<void>
  getMallState(): Promise<void>
  getAllMallList(): Promise<void>
}

declare module '@/core/app' {
  interface App extends MallServices {}
}

export function createMalls(app: App): MallServices {
  const { settings, caches, me } = app
  const { mallTypeClass, mallTypeSix, mallTypeNine, mallTypeThree, mallTypeFour, mallTypeFive } = settings
  const forPersons = [mallTypeSix, mallTypeNine]
  const forCompanies = [mallTypeThree, mallTypeFour, mallTypeFive]
  const homes: Record<number, RouteName> = {
    [mallTypeSix]: 'mallCenterOneMain',
    [mallTypeThree]: 'mallCenterThreeMain',
    [mallTypeFour]: 'mallCenterFourMain',
    [mallTypeFive]: 'mallCenterFiveMain',
    [mallTypeNine]: 'mallCenterSixMain',
  }
  const mallMenu = createOverlay<MallEntry[]>(app.layers, 'buttonListWindow')
  const isMember = () => app.storage.get('userClass') === settings.chainType

  // A member is kept only from the malls of the other kind of account. Without membership
  // mallTypeClass is closed to everyone and the malls in forPersons to companies, while a person
  // may still open those in forCompanies.
  function isAllowed({ mallId }: Mall) {
    if (isMember()) return !(me.isCompany ? forPersons : forCompanies).includes(mallId)
    return mallId !== mallTypeClass && !(me.isCompany && forPersons.includes(mallId))
  }

  /** The malls of the edition's own chain, in their fixed order. */
  const chainMalls = () =>
    [mallTypeClass, mallTypeNine, mallTypeSix]
      .filter(type => type !== mallTypeClass || isMember())
      .flatMap(type => caches.mallList.find(({ mallId }) => mallId === type) ?? [])

  async function getMallList() {
    try {
      const answer = await app.post('/usrMallType/queryMallTypeForPage', {
        chainTypeId: settings.chainTypeId,
        companyNo: me.isCompany ? me.companyNo : '',
      })
      // The ids become numbers because they are compared strictly with the mall types of the
      // settings.
      const malls = rowsIn(answer).map(({ id, mallType }) => ({ name: mallType, mallId: Number(id), isShow: true }))
      // Replaces the rows within the same array, so whoever holds a reference to it sees the new
      // list.
      caches.mallList.splice(0, Infinity, ...malls)
      // Set after the list is filled: while it is unset, the next press of a button asks the
      // server again.
      caches.mallStatus[0].state = 1
    } catch (error) {
      console.error(error)
      app.$toast.show('获取商城数据失败')
    }
  }

  return {
    mallMenu,
    getMallList,
    async getMallState() {
      try {
        const answer = await app.post('/usrMallType/queryOneMallType', { id: mallTypeSix })
        // 1 when the server returns a record, 2 when it returns none; a refusal leaves the earlier
        // state standing.
        if (!isRefused(answer)) caches.mallTypeSixState[0].state = answer.data ? 1 : 2
      } catch (error) {
        console.error(error)
      }
    },
    async getAllMallList() {
      try {
        const { listData } = await app.post('/usrMallType/queryAllMallType')
        const malls = (listData ?? []).map(({ id, mallType }) => ({ name: mallType, mallId: Number(id) }))
        caches.allMallList.splice(0, Infinity, ...malls)
      } catch (error) {
        console.error(error)
        app.$toast.show('获取商品信息失败')
      }
    },
    buttonListAction([{ type }]) {
      if (!caches.mallStatus[0].state) {
        // Not awaited: the user gets the toast now and has to press again once the list is there.
        void getMallList()
        return app.$toast.show('正在获取商城信息,请稍后...')
      }
      const malls = type === '2' ? caches.mallList.filter(isAllowed) : chainMalls()
      // A mall whose id has no entry in homes leads to mallCenterTwoMain.
      const entries = malls.map(({ name, mallId }) => ({ title: name, action: homes[mallId] ?? 'mallCenterTwoMain' }))
      if (!entries.length) app.$toast.show('暂无商城开启')
      else if (entries.length === 1) void app.push(entries[0]!.action)
      else mallMenu.open(entries)
    },
  }
}
