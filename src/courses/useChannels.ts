import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useLastVisit } from '@/core/lastVisit'
import { useReading } from '@/core/reading'
import { isDone, isRefused, sure } from '@/core/reply'
import type { CourseClass } from './calls'

/** They fill two rows with the editor's entry; the editor's hint says ten. */
const most = 9

/** The classes that a user has on the home of the courses; without any of his own it shows the platform's. */
export function useChannels(visit: ReturnType<typeof useLastVisit>) {
  const app = useApp()
  const owner = () => app.me.owner('companyNo', 'craftsmanId')

  async function find() {
    const answer = await app.post('/zrClassType/queryZrClassType', { ...(app.me.isSignedIn && owner()), isType: 0 })
    if (!isDone(answer)) return undefined
    return {
      // The platform may have dropped a class since.
      own: answer.data?.zrClassChannelList?.flatMap(({ zrClassTypes }) => zrClassTypes ?? []) ?? [],
      offered: answer.listData ?? [],
    }
  }
  let changes = 0
  const bar = visit.read(`channels${app.me.ownNo}`, async () => {
    const before = changes
    const found = await find()
    // An answer from before a change knows nothing of it.
    return before === changes ? found : undefined
  })
  const platform = useReading(async () => {
    const answer = await app.post('/zrClassType/queryPlatformClassType', { isType: 0 })
    return sure(answer).listData
  })

  /** The next visit begins with them as they were changed. */
  const own = computed({
    get: () => bar.value.value?.own ?? [],
    set: channels => (bar.value.value = { offered: [], ...bar.value.value, own: channels }),
  })
  /** Taken out since the editor was opened; the last one stands last. */
  const removed = ref<CourseClass[]>([])
  const isIn = (list: CourseClass[], { typeId }: CourseClass) => list.some(each => each.typeId === typeId)
  const without = (list: CourseClass[], { typeId }: CourseClass) => list.filter(each => each.typeId !== typeId)

  const others = computed(() =>
    [...(platform.value.value ?? []).filter(each => !isIn(removed.value, each)), ...removed.value].filter(
      each => !isIn(own.value, each),
    ),
  )

  /** One change after another reaches the server. */
  let last = Promise.resolve()
  function send(channel: CourseClass, isAdded: boolean, undo: () => void) {
    changes++
    const path = isAdded ? '/zrClassChannel/insertZrClassChannel' : '/zrClassChannel/delete'
    const form = { typeId: channel.typeId, entityName: 'zrClassCourse', ...owner(), isType: 0 } as const
    last = last.then(async () => {
      const answer = await app.post(path, form).catch(console.error)
      const isLost = answer === undefined
      if (!isLost && !isRefused(answer)) return
      // After a lost answer the server tells what it has done.
      const found = isLost ? await find().catch(console.error) : undefined
      if (found && isIn(found.own, channel) === isAdded) return
      undo()
      app.$toast.show('操作失败')
    })
    return last
  }

  function add(channel: CourseClass) {
    if (own.value.length >= most) return app.$toast.show(`最多可添加${most}个`)
    own.value = [...own.value, channel]
    return send(channel, true, () => (own.value = without(own.value, channel)))
  }

  function remove(channel: CourseClass) {
    if (own.value.length < 2) return app.$toast.show('最少保留1个')
    const at = own.value.findIndex(({ typeId }) => typeId === channel.typeId)
    own.value = without(own.value, channel)
    removed.value = [...without(removed.value, channel), channel]
    return send(channel, false, () => {
      own.value = without(own.value, channel).toSpliced(at, 0, channel)
    })
  }

  return {
    own,
    others,
    /** What the home shows. */
    shown: computed(() => {
      const offered = bar.value.value?.offered.filter(({ isEdit }) => isEdit !== 'F')
      return own.value.length ? own.value : offered
    }),
    /** The entry that opens the editor. */
    editor: computed(() => bar.value.value?.offered.find(({ isEdit }) => isEdit === 'F')),
    isFailed: bar.isFailed,
    platform,
    load: bar.load,
    startOver: () => (removed.value = []),
    add,
    remove,
  }
}
