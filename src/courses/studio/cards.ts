import type { App } from '@/core/app'
import { plainNumber } from '@/core/request'
import type { TreeNode } from '@/data/tree'
import { fmtDay } from '@/helpers/dates'
import type { CardItem, RightsCardRecord } from './marketingCalls'

/** How long a rights card is valid. */
export function validityText({ _const }: App, { validType, createDate, endDate }: RightsCardRecord) {
  if (Number(validType) === 1) return `${fmtDay(createDate)}至${fmtDay(endDate)}`
  return _const.timeLimitType.find(({ value }) => value === String(validType))?.text ?? '未知类型'
}

/** What a card can be limited to: how its entries are called, and where its items name them. */
export const scopes = {
  2: { title: '选择目录', top: 'seriesId', below: 'chapteId' },
  3: { title: '选择分类', top: 'classTypeId', below: 'lowerTypeId' },
  4: { title: '选择课程', top: 'courseId', below: undefined },
} as const
export type ScopeKind = keyof typeof scopes
export const isScope = (kind: string): kind is `${ScopeKind}` => kind in scopes

/** Ticked entries; one below is named with the one above it. */
export type Ticks = ReadonlySet<string>
export const belowKey = (top: TreeNode, node: TreeNode) => `${top.value}/${node.value}`
const keysBelow = (top: TreeNode) => (top.son ?? []).map(node => belowKey(top, node))

function changed(ticks: Ticks, keys: string[], isOn: boolean): Ticks {
  const next = new Set(ticks)
  for (const key of keys) {
    if (isOn) next.add(key)
    else next.delete(key)
  }
  return next
}

/** Whatever stands below follows. */
export const tickTop = (ticks: Ticks, top: TreeNode) =>
  changed(ticks, [String(top.value), ...keysBelow(top)], !ticks.has(String(top.value)))

/** The upper entry is ticked as long as one below it is. */
export function tickBelow(ticks: Ticks, top: TreeNode, node: TreeNode) {
  const key = belowKey(top, node)
  const next = changed(ticks, [key], !ticks.has(key))
  return changed(
    next,
    [String(top.value)],
    keysBelow(top).some(each => next.has(each)),
  )
}

/** The entries that a stored card opens. */
export function ticksOf(kind: ScopeKind, tree: readonly TreeNode[], items: readonly CardItem[]): Ticks {
  const { top: field, below } = scopes[kind]
  const names = (name: keyof CardItem, node: TreeNode) => items.some(item => String(item[name]) === String(node.value))
  return new Set(
    tree
      .filter(top => names(field, top))
      .flatMap(top => [
        String(top.value),
        ...(below ? (top.son ?? []).filter(node => names(below, node)).map(node => belowKey(top, node)) : []),
      ]),
  )
}

/** JSON text of what a card opens. */
export function scopeText(kind: ScopeKind, tree: readonly TreeNode[], ticks: Ticks) {
  const { top: field, below } = scopes[kind]
  const chosen = tree.filter(top => ticks.has(String(top.value)))
  return JSON.stringify(
    chosen.map(top => ({
      [field]: plainNumber(top.value),
      ...(below && {
        [below]: (top.son ?? [])
          .filter(node => ticks.has(belowKey(top, node)))
          .map(({ value }) => ({ [below]: plainNumber(value) })),
      }),
    })),
  )
}
