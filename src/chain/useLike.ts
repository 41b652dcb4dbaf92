/*
 * Reads and flips the user's like of one article on the server. The number of the like record is
 * the only state: a filled recordId means liked, so isLiked is that same ref.
 */
import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'

/** Whether the user likes an article. */
export function useLike(fromId: string) {
  const app = useApp()
  const { attempt } = useBusy()
  /** The number of the like; empty without one. */
  const recordId = ref('')
  // Built anew for each request, so it names the account that is signed in at that moment.
  const record = () => ({ fromId, ...app.me.owner('companyNo', 'userNo'), typeId: 'portalNews' as const })

  async function queryLike() {
    const answer = await app.post('/usrThumbsRecord/isThumbs', record()).catch(console.error)
    if (answer && isDone(answer) && answer.data) recordId.value = answer.data.recordId
  }

  async function toggle() {
    const old = recordId.value
    const answer = await app.post('/usrThumbsRecord/thumbs', { ...record(), ...(old && { recordId: old }) })
    if (!isDone(answer)) return app.$toast.show(answer.msg || '操作失败')
    // With an old number the request took the like back, so the number is cleared; otherwise the
    // new one is kept for the next toggle to send.
    recordId.value = old ? '' : (answer.data?.recordId ?? '')
    app.$toast.show(old ? '取消成功' : '点赞成功')
  }

  const toggleLike = () => (app.me.isSignedIn ? attempt(toggle) : app.linkLogin())
  return { isLiked: recordId, queryLike, toggleLike }
}
