import { computed, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useLastVisit } from '@/core/lastVisit'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import type { CourseClass } from './calls'

const most = 9

/** The classes that a user has on the home of the courses; without any of his own it shows the platform's. */
export function useChannels(visit: ReturnType<typeof useLastVisit>) {
  const app = useApp()
  const owner = () => app.me.owner('companyNo', 'craftsmanId')

  async function find() {
    const answer = await app.post('/zrClassType/queryZrClassType', { ...(app.me.isSignedIn && owner()), isType: 0 })
    if (!isDone(answer)) return undefined
    return {
      own: answer.data?.zrClassChannelList?.map(({ zrClassTypes }) => zrClassTypes) ?? [],
      offered: answer.listData ?? [],
    }
  }
  const bar = visit.read(`channels${app.me.ownNo}`, async () => {
    const found = await find()
    if (found) changed.value = undefined
    return found
  })
  const platform = useReading(async () => {
    const answer = await app.post('/zrClassType/queryPlatformClassType', { isType: 0 })
    return isDone(answer) ? answer.listData : undefined
  })

  /** His own as they are since a change. */
  const changed = shallowRef<CourseClass[]>()
  const own = computed(() => changed.value ?? bar.value.value?.own ?? [])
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
    const path = isAdded ? '/zrClassChannel/insertZrClassChannel' : '/zrClassChannel/delete'
    const form = { typeId: channel.typeId, entityName: 'zrClassCourse', ...owner(), isType: 0 } as const
    last = last.then(async () => {
      const answer = await app.post(path, form).catch(console.error)
      if (answer && isDone(answer)) return
      // After a lost answer the server tells what it has done.
      const found = answer ? undefined : await find().catch(console.error)
      if (found && isIn(found.own, channel) === isAdded) return
      undo()
      app.$toast.show('操作失败')
    })
    return last
  }

  function add(channel: CourseClass) {
    if (own.value.length >= most) return app.$toast.show('最多可添加9个')
    changed.value = [...own.value, channel]
    return send(channel, true, () => (changed.value = without(own.value, channel)))
  }

  function remove(channel: CourseClass) {
    if (own.value.length < 2) return app.$toast.show('最少保留1个')
    const at = own.value.findIndex(({ typeId }) => typeId === channel.typeId)
    changed.value = without(own.value, channel)
    removed.value = [...without(removed.value, channel), channel]
    return send(channel, false, () => {
      changed.value = without(own.value, channel).toSpliced(at, 0, channel)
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
