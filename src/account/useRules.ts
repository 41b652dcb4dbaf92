import { ref } from 'vue'
import { useApp } from '@/core/app'
import type { useBusy } from '@/core/busy'
import { selectSysAgreement } from './agreements'

/** The rules of a campaign, read when they are asked for; `isRead` while they stand over its page. */
export function useRules(moduleNo: string, { attempt }: Pick<ReturnType<typeof useBusy>, 'attempt'>) {
  const app = useApp()
  const rules = ref<string>()
  const isRead = ref(false)

  async function read() {
    rules.value ??= (await selectSysAgreement(app, moduleNo))?.agreement
    if (rules.value === undefined) return app.$toast.show('获取规则信息失败')
    isRead.value = true
  }
  return { rules, isRead, askRules: () => attempt(read, { caption: '' }) }
}
