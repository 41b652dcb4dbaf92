import { computed } from 'vue'
import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'

/** The phone number of the account: another phone may have changed the one that is known here. */
export function useOwnNumber() {
  const { me, post, storage, withMask } = useApp()

  const { value, needNow } = useReading(async () => {
    const answer = me.isSignedIn && (await post('/usrCraftsman/selectUsrTel', { usrCraftsmanId: me.craftsmanId }))
    if (answer && isDone(answer) && answer.msg) storage.set('usrTel', answer.msg)
    return storage.get('usrTel')
  })

  return {
    number: computed(() => value.value ?? storage.get('usrTel')),
    /** Waits for the server's word on it. */
    needNow: () => withMask('', needNow),
    change(number: string) {
      storage.set('usrTel', number)
      value.value = number
    },
  }
}
