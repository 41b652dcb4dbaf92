import { computed, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import type { useLastVisit } from '@/core/lastVisit'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import type { HallClass } from './hallCalls'
import { tilesOf, type hallOf } from './halls'

const fewest = 3

/** The classes that a user follows in a hall, and the editor of them. */
export function useHallClasses(hall: ReturnType<typeof hallOf>, visit: ReturnType<typeof useLastVisit>) {
  const app = useApp()
  const { me, settings } = app
  const list = { purchaseType: hall.purchaseType, entityName: 'usrOrder' } as const
  const owner = () => me.owner('companyNo', 'craftsmanId')

  const tree = useReading(async () => {
    await visit.isShown
    const answer = await hall.readTree(app)
    if (!isDone(answer)) return void app.$toast.show('获取分类失败')
    return answer.listData.map(({ industryTypeList, industryTypeFiveList, ...top }) => ({
      ...top,
      classes: industryTypeList ?? industryTypeFiveList ?? [],
    }))
  })
  /** What the server has answered; the last visit's are only shown. */
  const followed = useReading(async () => {
    await visit.isShown
    if (!hall.hasTrade) await tree.need()
    const form = { ...(me.isSignedIn && owner()), ...list }
    const answer = await app.post('/zrClassChannel/selectZrClassChannel', form)
    return isDone(answer) ? keep((answer.listData ?? []).map(({ industryTypeFive }) => industryTypeFive)) : undefined
  })
  const place = `classes${me.ownNo}`
  function keep(classes: HallClass[]) {
    visit.keep(place, classes)
    return classes
  }

  const trade: HallClass = {
    industryId: settings.chainTypeId,
    parentId: -1,
    industryName: settings.mallTypeClassName,
    imgName: '订单-平台.png',
  }
  const shown = computed(() => {
    const known = followed.value.value ?? visit.recall<HallClass[]>(place)
    return known && tilesOf(hall, trade, known, tree.value.value?.[0]?.classes[0])
  })

  const isEditing = ref(false)
  const isChanged = ref(false)
  const chosen = shallowRef<HallClass[]>([])
  /** Taken out since the editor was opened; the last one stands last. */
  const removed = shallowRef<HallClass[]>([])
  const without = (classes: HallClass[], { industryId }: HallClass) =>
    classes.filter(each => String(each.industryId) !== String(industryId))
  const offered = computed(() =>
    tree.value.value
      ?.map(group => {
        const own = removed.value.filter(({ parentId }) => String(parentId) === String(group.industryId))
        const others = [...chosen.value, ...own].reduce(without, group.classes)
        return { ...group, classes: [...others, ...own] }
      })
      .filter(({ classes }) => classes.length),
  )

  /** Without the list that is stored, the new one would take its place unseen. */
  async function edit() {
    if (!(await followed.need().catch(console.error))) return app.$toast.show('获取分类失败')
    tree.want()
    chosen.value = shown.value!.tiles.filter(tile => tile !== trade)
    removed.value = []
    isChanged.value = false
    isEditing.value = true
  }

  function add(added: HallClass) {
    if (chosen.value.length >= hall.most) return app.$toast.show(`最多可添加${hall.most}个`)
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

  async function save() {
    const classes = chosen.value
    if (me.isSignedIn) {
      const { companyNo = '', craftsmanId = '' }: { companyNo?: string; craftsmanId?: string } = owner()
      const rows = classes.map(({ industryId }) => ({
        entityName: 'usrOrder',
        companyNo,
        craftsmanId,
        typeId: String(industryId),
      }))
      const form = {
        ...owner(),
        typeStr: JSON.stringify(rows),
        entityName: list.entityName,
        purchaseType: list.purchaseType,
      }
      const answer = await app.post('/zrClassChannel/insertZrClassChannelApp', form)
      if (!isDone(answer)) return app.$toast.show('操作失败')
    }
    followed.value.value = keep(classes)
    isEditing.value = false
  }

  async function mayClose() {
    if (!isChanged.value) return true
    const content = '<div><span style="color: var(--red)">操作尚未保存</span>，是否离开当前页？</div>'
    return app.zarnAlertShow({ content })
  }

  return {
    shown,
    isFailed: followed.isFailed,
    readFollowed: followed.load,
    tree,
    load() {
      void tree.load()
      void followed.load()
    },
    most: hall.most,
    isEditing,
    chosen,
    offered,
    edit,
    add,
    remove,
    save,
    mayClose,
  }
}
