import type { SlidingButton } from '@/ui/SlidingRows.vue'

/** Where a teacher offers his lessons. */
export type Shelf = 'own' | 'platform'
/** 1 passed, 0 in review, 2 refused */
export type Review = 0 | 1 | 2
type Flag = 'T' | 'F'

export type ShelfDeed = 'offer' | 'show' | 'hide' | 'edit' | 'remove'
type ShelfButton = SlidingButton & { type: ShelfDeed }

const texts: Record<ShelfDeed, string> = {
  offer: '发布平台',
  show: '上架',
  hide: '下架',
  edit: '编辑',
  remove: '删除',
}

/** What a teacher can do with a lesson, by where it stands, its review, and whether it is on the shelf. */
export function deedsOn(shelf: Shelf, review: Review, state?: Flag): ShelfDeed[] {
  if (review === 0) return []
  const isOwn = shelf === 'own'
  const change: ShelfDeed[] = state ? [state === 'T' ? 'hide' : 'show'] : []
  return [
    ...(review === 1 ? [...(isOwn ? (['offer'] as const) : []), ...change] : []),
    'edit',
    ...(isOwn ? [] : (['remove'] as const)),
  ]
}

export const buttonsOf = (deeds: ShelfDeed[]): ShelfButton[] =>
  deeds.map(type => ({ type, text: texts[type], isShow: true, ...(type === 'remove' && { style: 'red' }) }))
