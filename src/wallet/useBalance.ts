import { computed } from 'vue'
import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { readAccount } from '@/services/ownAccount'
import { moneyText } from './ledger'

type Amount = number | string | null | undefined

/** An amount of the own account as a text; "--" while it isn't known. */
function useAmount(find: (account: { useAmt?: Amount; earnestMoney?: Amount }) => Amount) {
  const app = useApp()
  const { value: account } = useReading(() => readAccount(app))
  return computed(() => moneyText(account.value && find(account.value)))
}

export const useBalance = () => useAmount(({ useAmt }) => useAmt)
/** What the platform holds as the shop's deposit. */
export const useDepositHeld = () => useAmount(({ earnestMoney }) => earnestMoney)
