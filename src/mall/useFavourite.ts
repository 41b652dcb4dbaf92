import { ref, toValue, type MaybeRefOrGetter } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import type { FormOf } from '@/core/calls'
import { isDone } from '@/core/reply'

/** A goods, a shop or an article among the user's favourites; undefined while that is asked. */
export function useFavourite(
  msgId: MaybeRefOrGetter<string>,
  collectionType: FormOf<'/usrCollection/insert'>['collectionType'] = 'usrShopGoods',
) {
  const app = useApp()
  const isCollected = ref<boolean>()
  const { attempt } = useBusy()

  const record = (): FormOf<'/usrCollection/insert'> => ({
    collectionType,
    msgId: toValue(msgId),
    contentType: '',
    ...app.me.owner('companyNo', 'usrNo'),
  })

  let reading = Promise.resolve()
  let known = ''

  async function read() {
    const asked = record()
    // What stands stays while the same is read again.
    if (asked.msgId !== known) isCollected.value = undefined
    known = asked.msgId
    try {
      const answer = await app.post('/usrCollection/queryCollection', asked)
      if (asked.msgId !== toValue(msgId)) return
      if (isDone(answer)) isCollected.value = Boolean(answer.data)
    } catch (error) {
      console.error(error)
    }
    if (asked.msgId !== toValue(msgId)) return
    // Unknown counts as not collected, so that the star works.
    isCollected.value ??= false
  }
  const queryFavourite = () => (reading = read())

  async function toggle() {
    const asked = record()
    const answer = await app.withMask('', () =>
      app.post(isCollected.value ? '/usrCollection/deleteCollection' : '/usrCollection/insert', asked),
    )
    if (asked.msgId !== toValue(msgId)) return
    if (!isDone(answer)) return app.$toast.show('操作失败')
    app.$toast.show(isCollected.value ? '取消成功' : '收藏成功')
    isCollected.value = !isCollected.value
  }

  /** A star looks empty until its state is known: then a tap wants a favourite. */
  async function collect() {
    await app.withMask('', () => reading)
    if (!isCollected.value) await toggle()
  }

  function toggleFavourite(owner?: string) {
    if (!app.me.isSignedIn) return app.linkLogin()
    if (owner && [app.me.craftsmanId, app.me.companyNo].includes(owner)) return app.$toast.show('无法收藏自己的商品')
    void attempt(isCollected.value === undefined ? collect : toggle, { readAgain: queryFavourite })
  }

  return { isCollected, queryFavourite, toggleFavourite }
}
