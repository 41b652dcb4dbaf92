/*
 * Builds a menu from what the viewer and the owner are to each other, and runs the entry that is
 * chosen. The entries on posts and blocking depend on `feeds`, which stays empty until `readFeeds`
 * has been called and answered; the menu opens without them until then. Changes to posts and
 * blocking go through `change`, which reads `feeds` again after a success. Names are shown and
 * read back through the subject, and ending a friendship is left to the friend actions.
 */
import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { contentOf } from '@/core/deed'
import { isDone, type Reply } from '@/core/reply'
import { feedChoices, readFeedState, type FeedState } from './feeds'
import type { FriendActions } from './useFriendActions'

interface Subject {
  no: string
  isCompany: boolean
  /** As the page shows it: what the viewer calls a friend. */
  name(): string
  ownName(): string
  /** The file of its picture; missing until the owner is known. */
  image(): string | undefined
  mayShare(): boolean
  share(): void
  /** Shows another name; without one the owner's own. */
  rename(nickname: string): string
  /** As the server has it. */
  readNickname(): Promise<string>
}

interface Feeds {
  state: FeedState
  isBlocked: boolean
}

/**
 * The refusal in `remark` spells this number out, so the two have to change together.
 */
const longestRemark = 10

/** What the viewer of a home page may do about its owner, in a menu from below. */
export function useFriendMenu(subject: Subject, { relation, isOfKind, endFriendship }: FriendActions) {
  const { no, isCompany } = subject
  const app = useApp()
  const { me } = app
  const { attempt } = useBusy()
  // `userType` tells the kind of the viewer, not that of the owner.
  const entry = { craftsmanId: no, userType: me.isCompany ? '1' : '0', userId: me.ownNo } as const
  /** Missing until it is known, and while a change is on its way. */
  const feeds = ref<Feeds>()

  async function findFeeds(): Promise<Feeds | undefined> {
    const answer = await app.post('/usrBlackList/queryBlackList', { craftsmanId: no, userId: me.ownNo })
    // A refusal leaves the feeds unknown, while a successful answer without data means state 1 and
    // not blocked.
    if (!isDone(answer)) return undefined
    const { articleScreenType, inMyList = 'F' } = answer.data ?? {}
    return { state: readFeedState(articleScreenType), isBlocked: inMyList !== 'F' }
  }

  async function readFeeds() {
    // Cleared before asking, so that a menu opened meanwhile offers no choices worked out from the
    // old state.
    feeds.value = undefined
    if (isOfKind) feeds.value = await findFeeds()
  }

  /** Says how it went, and reads anew what may have changed. */
  async function change(wish: Partial<Feeds>, send: () => Promise<Reply>) {
    const name = `feeds of ${no}: ${contentOf(wish)}`
    const isSo = async () => {
      const found: Partial<Feeds> = (await findFeeds()) ?? {}
      // Only the wished fields are compared: a block is in force whatever the state of the posts.
      // If the feeds can't be read, `found` is empty and no wish counts as fulfilled.
      return Object.entries(wish).every(([field, value]) => found[field as keyof Feeds] === value)
    }
    const answer = await app.withMask('', () => app.makeSure({ name, isSo, send }))
    app.$toast.show(isDone(answer) ? '操作成功' : '操作失败')
    // Not awaited, as the change itself is done; if this reading is lost, the menu just lacks the
    // entries that need `feeds`.
    if (isDone(answer)) readFeeds().catch(console.error)
    return isDone(answer)
  }

  // Resolves to nothing on success and to the text of the refusal otherwise, which is what keeps
  // the loop in `remark` going.
  async function rename(nickname: string) {
    const fields = { userId: me.ownNo, firendId: no, nickname }
    const change = {
      name: `name of ${no}: ${nickname}`,
      isSo: async () => (await subject.readNickname()) === nickname,
      send: () => app.post('/adbFriends/update', fields),
    }
    // A lost answer is logged and turned into a refusal, so the user is asked again with the typed
    // text still there.
    const answer = await app.withMask('', () => app.makeSure(change)).catch(console.error)
    if (!answer || !isDone(answer)) return '修改失败'
    app.$toast.show('修改成功')
    app.upDataChatName(no, subject.rename(nickname))
  }

  /** What was typed is asked for again as long as it isn't stored. */
  async function remark() {
    let value = subject.name()
    // The empty text to begin with lets the first round run without a toast; a later refusal is
    // shown, and undefined ends the loop.
    for (let refusal: string | undefined = ''; refusal !== undefined;) {
      const question = { title: '备注', value, maxLength: longestRemark, placeholder: '请输入备注', isNull: false }
      const asked = app.inputShowAction(question)
      if (refusal) app.$toast.show(refusal)
      // Awaited only after the toast, so that the refusal appears while the input is already
      // asking.
      const text = await asked
      if (text === undefined || text === subject.name()) return
      value = text
      refusal = value.length > longestRemark ? '备注过长,最多10字' : await rename(value)
    }
  }

  function recommend() {
    const image = subject.image()
    // Only undefined stops this; an empty file name goes along with the card.
    if (image === undefined) return app.$toast.show('正在加载服务')
    const card = { FType: isCompany ? 1 : 0, FId: no, FImg: image, FName: subject.ownName() } as const
    return app.open('recommendMyfriendList', { recommendType: 1, ...card })
  }

  async function block() {
    const content = '<div>加入黑名单，你将不再收到对方的消息，并且你们相互看不到对方的动态</div>'
    if (!(await app.zarnAlertShow({ title: '黑名单', content }))) return
    if (!(await change({ isBlocked: true }, () => app.post('/usrBlackList/insert', { ...entry, blacklist: 'T' }))))
      return
    // Reached only when the block has succeeded, so a failed one leaves the conversation alone.
    app.storage.set('myBlackListUpdate', 1)
    app.deleteChat(no)
  }

  async function unblock() {
    const isChanged = await change({ isBlocked: false }, () =>
      app.post('/usrBlackList/update', { ...entry, blacklist: 'F' }),
    )
    if (!isChanged) return
    app.storage.set('myBlackListUpdate', 1)
    app.chat.load('friends')
  }

  async function remove() {
    const kind = isCompany ? '企友' : '好友'
    const question = { title: `删除${kind}`, content: `<div>确定要删除${kind}及聊天记录吗?</div>` }
    if (await app.zarnAlertShow(question)) await endFriendship()
  }

  function actions() {
    const isFriend = relation.value === 'friends'
    const { state, isBlocked } = feeds.value ?? {}
    // 0 is a state as well, so the test is for undefined and not for a falsy value. From state 1
    // the choices lead to 2, hiding the owner's posts, and to 3, hiding the viewer's.
    const choices = state === undefined ? [] : feedChoices(state)
    return [
      ...(isFriend ? [{ text: '备注', run: remark }] : []),
      { text: `把他/她推荐给${me.isCompany ? '企友' : '好友'}`, run: recommend },
      ...choices.map(({ text, next }) => ({
        text,
        run: () =>
          change({ state: next }, () => app.post('/usrBlackList/update', { ...entry, articleScreenType: next })),
      })),
      ...(isBlocked ? [{ text: '移出黑名单', run: unblock }] : []),
      ...(isFriend && feeds.value && !isBlocked ? [{ text: '加入黑名单', run: block }] : []),
      ...(subject.mayShare() ? [{ text: '分享', run: subject.share }] : []),
      ...(isFriend ? [{ text: '删除', run: remove }] : []),
    ]
  }

  const openMenu = () =>
    attempt(async () => {
      if (!me.isSignedIn) return app.linkLogin()
      // The user's own page has no menu, whichever of the account's two numbers it was opened
      // with.
      if ([me.ownNo, me.craftsmanId].includes(no)) return
      // Kept for the whole dialog, because the answer is an index into this list; one built
      // afterwards could have shifted if `feeds` had arrived meanwhile.
      const offered = actions()
      const chosen = await app.phone.dialogs.actionSheet(
        offered.map(({ text }) => text),
        '取 消',
        '删除',
      )
      // An index outside the list runs nothing.
      await offered[chosen]?.run()
    })

  return { openMenu, readFeeds }
}
