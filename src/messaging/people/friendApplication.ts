import { useApp, type App } from '@/core/app'
import { isYes, type Reply } from '@/core/reply'
import type { RouteName } from '@/core/routes'
import { useRouteName } from '@/core/screen'
import { useMemberRight } from './memberRight'

/** What keeps an application back, with what the user is told. */
const obstacles = {
  async friends(app: App, no: string) {
    const areFriends = isYes(await app.post('/adbFriends/isMyFriend', { idOne: no, idTwo: app.me.ownNo }))
    return areFriends && (() => app.$toast.show('对方是你的好友'))
  },
  async asked(app: App, no: string) {
    const { data } = await app.post('/adbFriends/queryApplyFriend', { userId: no, firendId: app.me.ownNo })
    return data && (() => offerAnswer(app))
  },
  async hasAsked(app: App, no: string) {
    const { data } = await app.post('/adbFriends/queryApplyFriend', { userId: app.me.ownNo, firendId: no })
    return data && (() => app.tell('你已申请过，不能重复申请！'))
  },
}

async function offerAnswer(app: App) {
  const question = '对方已申请，是否跳转到处理页面？'
  if (await app.ask(question, { confirmButton: '是', cancelsButton: '否' })) await app.push('friendRequest')
}

interface Rules {
  obstacles: (keyof typeof obstacles)[]
  /** Each application takes one of those that members have in a month. */
  isMetered?: boolean
  /** The other one gets an SMS. */
  sendsSms?: boolean
  /** What to make of a repeated application is left to the screen. */
  isQuietWhenRepeated?: boolean
}

const ofHomes: Rules = { obstacles: ['friends', 'asked'], sendsSms: true, isQuietWhenRepeated: true }

const rulesOf: Partial<Record<RouteName, Rules>> = {
  searchFriend: { obstacles: ['friends', 'asked'] },
  searchConnections: { obstacles: ['friends', 'asked', 'hasAsked'], isMetered: true },
  pushUserList: { obstacles: ['friends', 'asked', 'hasAsked'], isMetered: true },
  browseDetails: { obstacles: ['asked', 'hasAsked'], sendsSms: true },
  circlesCenter: { obstacles: ['friends', 'asked', 'hasAsked'], sendsSms: true },
  pFriendIndex: ofHomes,
  eFriendIndex: ofHomes,
  eFriendIndexTwo: ofHomes,
}

const applied = 6
const appliedBefore = 7

/** Asks another account of the own kind for its friendship, in the way of the screen. */
export function useFriendApplication() {
  const app = useApp()
  const { me } = app
  const rules = rulesOf[useRouteName()]!
  const spendRight = useMemberRight('appUsr0049')
  /** What an application has cost counts for the next try, if it fails. */
  const paid = new Set<string>()

  async function findObstacle(no: string) {
    for (const name of rules.obstacles) {
      const tell = await obstacles[name](app, no)
      if (tell) return { tell, isRepeated: name === 'hasAsked' }
    }
    return undefined
  }

  const send = (no: string) =>
    app.doOnce<Reply>({
      name: `application to ${no}`,
      async find() {
        const { data } = await app.post('/adbFriends/queryApplyFriend', { userId: me.ownNo, firendId: no })
        return data ? { code: applied } : undefined
      },
      send: made =>
        made ??
        app.post('/adbFriends/addFriends', {
          status: 0,
          firendId: no,
          friendTypeId: me.isCompany ? 1 : 0,
          userId: me.ownNo,
          companyNo: me.isCompany ? me.companyNo : '',
        }),
    })

  async function apply(no: string) {
    const obstacle = await app.withMask('', () => findObstacle(no))
    if (obstacle) {
      await obstacle.tell()
      return obstacle.isRepeated ? 'repeated' : undefined
    }
    if (rules.isMetered && !paid.has(no)) {
      if (!(await spendRight())) return undefined
      paid.add(no)
    }

    const code = Number((await app.withMask('', () => send(no))).code)
    if (code !== applied && code !== appliedBefore) return void app.$toast.show('申请失败')
    paid.delete(no)
    const isNew = code === applied
    if (isNew || !rules.isQuietWhenRepeated) app.$toast.show('申请成功')
    if (isNew && rules.sendsSms) {
      app.getPhone({ type: me.isCompany ? 8 : 7, userType: me.isCompany ? 1 : 0, userNo: no })
    }
    return isNew ? 'new' : 'repeated'
  }

  /** Tells whether the other one has the application now, and whether it is a new one. */
  return async function applyAsFriend(no: string) {
    const outcome = await apply(no)
    if (outcome) app.caches.friendFlags[no] = 1
    return outcome
  }
}
