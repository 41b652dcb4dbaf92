import { useApp } from '@/core/app'
import { isRefused, type Reply } from '@/core/reply'

/** Has a field of the own record stored. Answers false when it wasn't, which the user is told. */
export function useFieldStore() {
  const app = useApp()

  return async function store(send: () => Promise<Reply | null>) {
    const answer = await app.withMask('正在更新', send).catch(console.error)
    if (answer !== undefined && !isRefused(answer)) return true
    app.$toast.show(answer?.msg || '更新失败！')
    return false
  }
}
