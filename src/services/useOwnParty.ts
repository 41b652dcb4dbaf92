import { shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { onReturn } from '@/core/presence'
import { ownParty } from './party'

/** The user as others see him, on a kept screen also once he has changed his name or picture. */
export function useOwnParty() {
  const app = useApp()
  const own = shallowRef(ownParty(app))
  onReturn(() => (own.value = ownParty(app)))
  return own
}
