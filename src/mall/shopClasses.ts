import type { App } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { isDone } from '@/core/reply'

const path = '/usrGoodsType/queryUsrGoodsType'

/** The classes that a store sorts its goods into; nothing when the server refuses. */
export async function classesOfShop({ post }: App, owner: FormOf<typeof path>) {
  const answer = await post(path, owner)
  return isDone(answer) ? (answer.data ?? []) : undefined
}
