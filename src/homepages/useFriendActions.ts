import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone, isYes } from '@/core/reply'
import { useScreen } from '@/core/screen'
import { findFriendChat } from '@/messaging/friends'
import { openFriendChat } from '@/messaging/open'
import { useFriendApplication } from '@/messaging/people/friendApplication'
import { useMemberRight } from '@/messaging/people/memberRight'

interface PageOwner {
  no: string
  isCompany: boolean
  /** As the page shows it. */
  name(): string
  picture(): string
  /** Missing until it is known, empty when it isn't given. */
  phone(): string | undefined
}

/** As lists of people know it, too. */
const flags = { none: 0, asked: 1, friends: 2 } as const
type Relation = keyof typeof flags

/** What the viewer of a home page and its owner are to each other, and how they get in touch. */
export function useFriendActions({ no, isCompany, name, picture, phone }: PageOwner) {
  const app = useApp()
  const { me } = app
  const { attempt } = useBusy()
  const apply = useFriendApplication()
  const spendCall = useMemberRight('appUsr0050')
  /** Friends are accounts of one kind. */
  const isOfKind = me.isSignedIn && me.isCompany === isCompany && me.ownNo !== no
  /** Undefined until it has been read. */
  const relation = ref<Relation>()
  /** Whether the relation is still being read. */
  const isAwaited = ref(isOfKind)

  function takeRelation(found: Relation) {
    relation.value = found
    app.caches.friendFlags[no] = flags[found]
  }

  const readRelation = () => findRelation().finally(() => (isAwaited.value = false))

  const areFriends = async () => isYes(await app.post('/adbFriends/isMyFriend', { idOne: no, idTwo: me.ownNo }))

  async function findRelation() {
    if (!isOfKind) return
    if (await areFriends()) return takeRelation('friends')
    const { data } = await app.post('/adbFriends/queryApplyFriend', { userId: me.ownNo, firendId: no })
    takeRelation(data ? 'asked' : 'none')
  }

  const addFriend = () =>
    attempt(async () => {
      const answer = await apply(no)
      if (answer === 'new') takeRelation('asked')
      else if (answer === 'repeated') await readRelation()
    })

  const chat = () => attempt(async () => openFriendChat(app, { userId: no, uName: name(), userImg: picture() }))

  /** The right to phone is asked for before one of the month's calls is spent. */
  const call = () =>
    attempt(async () => {
      if (phone() === undefined) return app.$toast.show('正在加载服务，请稍后...')
      if (!phone()) return app.$toast.show('该用户已关闭当前功能')
      if (!me.isSignedIn) return app.linkLogin()
      if (me.ownNo === no) return app.$toast.show('不能自己联系自己')
      await app.isRightCheck(4)
    })
  useScreen({
    rightsComfirmAction: () =>
      void spendCall().then(isAllowed => isAllowed && app.phone.apps.dial(phone()!), app.sayLost),
    cancelsRightsAction() {},
  })

  /** Tells the owner who has come; nobody visits the own page. */
  function recordVisit() {
    if (!me.isSignedIn || me.ownNo === no) return
    const viewType = me.isCompany ? 2 : 1
    const visit = isCompany
      ? app.post('/y1001/insertComBrowsingHistory', { companyNo: no, craftsmanId: me.ownNo, viewType })
      : app.post('/y1001Usr/insertBrowsingHistory', { craftsmanId: no, loginUserId: me.ownNo, viewType })
    visit.catch(console.error)
  }

  /** Ends the friendship and its conversation. */
  async function endFriendship() {
    const conversation = await findFriendChat(app, no)
    const answer =
      conversation &&
      (await app.deleteRecord({
        name: `friendship with ${no}`,
        isThere: areFriends,
        send: () => app.post('/adbFriends/deleteFriend', { firendId: no, userId: me.ownNo, id: conversation.id }),
      }))
    if (!answer || !isDone(answer)) return app.$toast.show(isCompany ? '删除失败！' : '删除失败')
    app.$toast.show('删除成功！')
    takeRelation('none')
    app.deleteChat(no)
    await readRelation()
  }

  return { relation, isAwaited, isOfKind, readRelation, addFriend, chat, call, recordVisit, endFriendship }
}

export type FriendActions = ReturnType<typeof useFriendActions>
