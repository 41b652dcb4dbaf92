import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { readAccount } from '@/services/ownAccount'

/** The points of the own account; nothing while they aren't known. */
export function usePointsBalance() {
  const app = useApp()
  const { value, load } = useReading(async () => (app.me.isSignedIn ? (await readAccount(app))?.integral : 0))
  return { points: value, load }
}
