/*
 * Turns the server's menu records into groups of entries with pictures and counters, and carries
 * out a tap on an entry. `refresh` settles which entries fit the user's industry and has the
 * records loaded; `menu` follows from these and from the cached counters. A tap passes its `url`
 * to `open`, which picks a handler or goes to the route of that name.
 */
import { computed, ref } from 'vue'
import { checkSiteQuota, goToIdentityChoice } from '@/account/identity'
import { hasShop, isAttested } from '@/account/standing'
import type { App } from '@/core/app'
import { createBusy } from '@/core/busy'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import type { RouteName } from '@/core/routes'
import { isMouldEdition } from '@/core/settings'
import type { MenuRecord } from './calls'
import { openOwnShop } from './openOwnShop'

const merchantCounters = ['num13', 'num14', 'num15', 'num16', 'num18', 'num19', 'num20', 'num21'] as const
const messageCounters = ['num3', 'num4', 'num5', 'num6', 'num7', 'num8', 'num9', 'num10'] as const

export function useMyMenu(app: App) {
  const { settings, caches, storage } = app
  const toast = useToast()
  const isOfChain = ref(false)
  const {
    value: groups,
    isReading,
    load,
    want,
  } = useReading(async () => {
    const answer = await app.post('/sysAppMenu/queryAppMenu', { moduleType: app.me.isCompany ? 1 : 0 })
    // A finished answer without a list is an empty menu. A failed one leaves undefined, which sets
    // it apart as not loaded.
    if (isDone(answer)) return answer.listData ?? []
    toast('获取信息失败')
  })

  /** Runs at each showing: the industry may have changed, and a menu that failed is asked for again. */
  function refresh() {
    isOfChain.value = storage.get('userClass') === settings.chainType
    want()
  }

  // Two entries depend on the user or the edition: `chainIndex` needs the chain's industry, and
  // `createCompany` is left out in the mould edition. Others are shown.
  const isShown = ({ url }: MenuRecord) =>
    url === 'chainIndex' ? isOfChain.value : url !== 'createCompany' || !isMouldEdition(settings)

  const sum = (names: readonly (keyof typeof caches.mNum)[]) =>
    names.reduce((total, name) => total + caches.mNum[name][0].num, 0)
  // The keys are the entries' urls; an entry that isn't among them gets no badge.
  const badges = computed<Record<string, number>>(() => ({
    allMessagesList: sum(messageCounters),
    registerShop: sum(merchantCounters),
    recruitCenterList: sum(['num11']),
  }))

  // Entries are filtered before empty groups are dropped, so a group whose entries are all hidden
  // disappears too.
  const menu = computed(() =>
    (groups.value ?? [])
      .map(({ menuList }) => (menuList ?? []).filter(isShown))
      .filter(entries => entries.length)
      .map(entries =>
        entries.map(({ menuName, url, menuImage }) => ({
          title: menuName,
          action: url,
          picture: `${app._const.img_url_162}${menuImage}?${settings.updateCache}`,
          badge: badges.value[url],
        })),
      ),
  )

  // A failed query must not pass for "no", or an attested person would lose the row with the real
  // name.
  async function openProfile() {
    const attested = await app.withMask('', () => isAttested(app))
    if (attested === 'failed') return app.$toast.show('获取数据失败')
    return app.open('pInfo', { TrueName: attested === 'yes' ? 1 : 0 })
  }

  async function openFunds() {
    const shop = await app.withMask('正在获取信息', () => hasShop(app))
    if (shop === 'failed') return app.$toast.show('获取信息失败')
    return app.open('accountCapital', { IsShopShow: shop === 'yes' ? 1 : 0 })
  }

  // While the state is -1 this tap just fetches it and doesn't go on to the shop; that takes
  // another tap.
  async function openShop() {
    if (caches.mallTypeSixState[0].state !== -1) return openOwnShop(app)
    app.$toast.show('正在获取信息，请稍后...')
    await app.getMallState()
  }

  async function createCompany() {
    if (await checkSiteQuota(app)) await app.push('createCompany')
  }

  function openChain() {
    // Stored before the push, so that it is in place when the screen opens.
    app.caches.pageManager.updateData({ name: 'chainIndex', data: { switchPage: true } })
    return app.push('chainIndex')
  }

  // These work without signing in.
  const forGuests: Record<string, () => unknown> = {
    switch: () => goToIdentityChoice(app),
    helpCenter: () => app.push('helpCenter'),
    systemConfig: () => app.push('systemConfig'),
  }
  const forUsers: Record<string, () => unknown> = {
    pInfo: openProfile,
    registerShop: openShop,
    createCompany,
    accountCapital: openFunds,
    chainIndex: openChain,
  }

  const { attempt } = createBusy(app)
  // The guests' table comes first. For the rest a guest is led to the login, while a signed-in
  // user gets the handler or, as with `allMessagesList`, the route named by the action.
  function open(action: string) {
    const ask = forGuests[action] ?? (app.me.isSignedIn ? forUsers[action] : app.linkLogin)
    return attempt(() => (ask ? ask() : app.push(action as RouteName)))
  }

  return { menu, isReading, load, refresh, open }
}
