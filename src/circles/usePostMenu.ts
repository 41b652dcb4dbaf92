import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'
import { readFeedState, withoutOwner } from '@/homepages/feeds'
import { useFriendApplication } from '@/messaging/people/friendApplication'
import type { Post } from './posts'

/** What the viewer may do about a post of somebody else; `hidden` runs once he sees nothing more of its author. */
export function usePostMenu(hidden: (no: string) => void) {
  const app = useApp()
  const { me, phone } = app
  const { attempt } = useBusy()
  const apply = useFriendApplication()

  /** Whether the author sees the viewer's posts stays as it was. */
  async function hide(no: string) {
    const pair = { craftsmanId: no, userId: me.ownNo }
    const known = await app.post('/usrBlackList/queryBlackList', pair)
    const state = isDone(known) ? known.data?.articleScreenType : undefined
    const articleScreenType = withoutOwner(readFeedState(state))
    return app.post('/usrBlackList/update', { ...pair, userType: me.isCompany ? '1' : '0', articleScreenType })
  }

  async function askToHide({ author: { no } }: Post) {
    if (!(await app.zarnAlertShow({ content: '<div>确认屏蔽该用户的所有动态？</div>' }))) return
    if (isDone(await app.withMask('', () => hide(no)))) hidden(no)
    else app.$toast.show('操作失败')
  }

  const report = ({ id, author }: Post) =>
    app.open('complaintsDetail', { RId: id, UId: author.no, UType: me.isCompany ? 2 : 1, EntityType: 'adbArticle' })

  return (post: Post) =>
    attempt(async () => {
      const entries = [me.isCompany ? '添加企友' : '添加好友', '不看他/她的动态', '不良信息举报']
      const chosen = await phone.dialogs.actionSheet(entries, '取消')
      // Also after 取消.
      if (!me.isSignedIn) return app.linkLogin()
      return [() => apply(post.author.no), () => askToHide(post), () => report(post)][chosen]?.()
    })
}
