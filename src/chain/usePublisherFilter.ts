import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useDataPicker } from '@/ui/pickers/useDataPicker'

const all = { value: '', text: '' }

/** Narrows a public list to notices of persons or of companies. */
export function usePublisherFilter(reload: () => unknown) {
  const app = useApp()
  const pickData = useDataPicker()
  const chosen = ref(all)

  async function choose() {
    const path = await pickData(app._const.pAndSUserTypeList, {
      title: '筛选',
      start: chosen.value.text,
      confirm: true,
    })
    if (!path) return
    chosen.value = path[0] ?? all
    await reload()
  }

  return {
    /** 1 companies, 0 persons; empty for both. */
    userType: () => chosen.value.value,
    filter: computed(() => ({ name: '筛选', chosen: chosen.value.text, choose })),
    reset: () => (chosen.value = all),
  }
}
