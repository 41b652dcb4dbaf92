import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import type { SearchPlace } from './openers'

/** The name of the town at a place. */
export async function readTownAt(app: App, { lat, lng }: SearchPlace) {
  const answer = await app.post('/sysLuck/getAddress', { lat, lon: lng })
  return isDone(answer) ? answer.msg : undefined
}
