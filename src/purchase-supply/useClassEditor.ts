/*
 * Holds a draft of the followed classes while the editor is open. `open` fills it from what is
 * shown, `add` and `remove` move classes between `chosen` and `removed`, and `save` stores the
 * draft and passes it to `follow`. The lists are replaced and not altered in place, because a
 * `shallowRef` notices only a new array.
 */
import { computed, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { isRefused } from '@/core/reply'
import type { HallClass } from './hallCalls'
import type { Hall } from './halls'
import type { HallClasses } from './useHallClasses'

/**
 * The toast in `remove` spells this number out in words, so both must change together.
 */
const fewest = 3

/**
 * Compares by `industryId`, since the same class comes as different objects from the tree and from
 * the followed list.
 */
const without = (classes: HallClass[], { industryId }: HallClass) =>
  classes.filter(each => each.industryId !== industryId)

/** Changes which classes a user follows in a hall. */
export function useClassEditor({ purchaseType, most }: Hall, { tree, followed, shown, follow }: HallClasses) {
  const app = useApp()
  const { me } = app

  const isOpen = ref(false)
  const isChanged = ref(false)
  const chosen = shallowRef<HallClass[]>([])
  /** Taken out since the editor was opened; the last one stands last. */
  const removed = shallowRef<HallClass[]>([])
  const offered = computed(() =>
    tree.value.value
      ?.map(group => {
        const own = removed.value.filter(({ parentId }) => parentId === group.industryId)
        // Takes out chosen and removed classes, then puts the removed ones last: of A, B and C
        // with B chosen and A removed, C and A are offered.
        const others = [...chosen.value, ...own].reduce(without, group.classes)
        return { ...group, classes: [...others, ...own] }
      })
      .filter(({ classes }) => classes.length),
  )

  /** Without the list that is stored, the new one would take its place unseen. */
  async function open() {
    // `console.error` returns undefined, so a failed reading ends at this toast too.
    if (!(await app.withMask('', followed.need).catch(console.error))) return app.$toast.show('获取分类失败')
    tree.want()
    chosen.value = shown.value!.own
    removed.value = []
    isChanged.value = false
    isOpen.value = true
  }

  function add(added: HallClass) {
    if (chosen.value.length >= most) return app.$toast.show(`最多可添加${most}个`)
    chosen.value = [...chosen.value, added]
    removed.value = without(removed.value, added)
    isChanged.value = true
  }

  function remove(gone: HallClass) {
    if (chosen.value.length <= fewest) return app.$toast.show('最少保留三个分类')
    chosen.value = without(chosen.value, gone)
    removed.value = [...removed.value, gone]
    isChanged.value = true
  }

  /** Those of a guest last as long as the screen. */
  async function save() {
    if (me.isSignedIn) {
      const owner = me.owner('companyNo', 'craftsmanId')
      const none = { companyNo: '', craftsmanId: '' }
      const rows = chosen.value.map(({ industryId }) => ({
        entityName: 'usrOrder',
        ...none,
        ...owner,
        typeId: industryId,
      }))
      const answer = await app.post('/zrClassChannel/insertZrClassChannelApp', {
        ...owner,
        typeStr: JSON.stringify(rows),
        entityName: 'usrOrder',
        purchaseType,
      })
      // A refusal leaves the editor open with its draft, and `follow` isn't reached.
      if (isRefused(answer)) return app.$toast.show('操作失败')
    }
    follow(chosen.value)
    isOpen.value = false
  }

  return { isOpen, isChanged, chosen, offered, open, add, remove, save }
}
