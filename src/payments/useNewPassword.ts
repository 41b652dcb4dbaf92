/*
 * `enter` keeps the first entry in a ref, and the second call clears it before comparing, so a
 * mismatch or a failed save starts over under the first title.
 */
import { computed, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { useApp } from '@/core/app'

/** A new pay password is typed twice before it is saved. */
export function useNewPassword(
  firstTitle: MaybeRefOrGetter<string>,
  mismatch: string,
  save: (password: string) => Promise<unknown>,
) {
  const app = useApp()
  const first = ref('')

  async function enter(digits: string) {
    const expected = first.value
    first.value = expected ? '' : digits
    if (!expected) return
    if (digits === expected) await save(digits)
    else app.$toast.show(mismatch)
  }

  return { enter, title: computed(() => (first.value ? '请再次确认支付密码' : toValue(firstTitle))) }
}
