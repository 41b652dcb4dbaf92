import type { ManagedButton } from '@/ui/lists/managed'

/** What an owner may do with an article, by the state of its review: 0 waits, 1 passed, 2 refused. */
export const reviewStates: Record<0 | 1 | 2, ManagedButton[]> = {
  0: [],
  1: ['公开', '禁用', '删除'],
  2: ['编辑', '删除'],
}
