import { useApp } from '@/core/app'
import { onReturn } from '@/core/presence'

/** Keeps the numbers of buyers in a list right: it is read again after a purchase, and else stands as it was left. */
export function useBuyers(list: { revisit(): Promise<void> }) {
  const { caches } = useApp()
  onReturn(list.revisit, () => caches.coursePurchases)
}
