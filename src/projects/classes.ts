import type { App } from '@/core/app'

/** The server knows a class by a number; nothing when it knows none of that name. */
export async function classIdOf({ post }: App, path: string) {
  const answer = await post('/y1004/getPatentTypeId', { patentName: path.split(' ').at(-1)! })
  return answer?.id ?? undefined
}
