import { computed, ref, type Ref } from 'vue'

/** Below the title bar and the tabs. */
const edge = 148

/** Tabs that lead to the sections of a long page, which their ids name, and tell which one is being read. */
export function useSectionTabs(host: Ref<HTMLElement | null>, list: () => string[]) {
  const names = computed(list)
  const chosen = ref('')
  const shown = computed({ get: () => chosen.value || names.value[0]!, set: name => (chosen.value = name) })
  /** The page moves by itself: the tab that was tapped stays. */
  let isJumping = false

  const all = () => [...(host.value?.querySelectorAll<HTMLElement>('.card[id]') ?? [])]

  return {
    names,
    shown,
    jump(name: string) {
      isJumping = true
      const section = all().find(({ id }) => id === name)
      section?.scrollIntoView?.({ behavior: 'smooth', block: 'start' })
    },
    letGo: () => void (isJumping = false),
    follow() {
      if (isJumping) return
      const read = all().findLast(section => section.getBoundingClientRect().top < edge)
      chosen.value = read?.id ?? ''
    },
  }
}
