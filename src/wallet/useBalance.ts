import { ref } from 'vue'
import { useApp } from '@/core/app'
import { readAccount } from '@/services/ownAccount'
import { moneyText } from './ledger'

type Amount = number | string | null | undefined

/** An amount of the own account as a text; "--" while it isn't known. */
function useAmount(find: (account: { useAmt?: Amount; earnestMoney?: Amount }) => Amount) {
  const app = useApp()
  const text = ref(moneyText(undefined))
  const show = (amount?: Amount) => void (text.value = moneyText(amount))
  readAccount(app).then(
    account => show(account && find(account)),
    error => {
      console.error(error)
      show()
    },
  )
  return text
}

export const useBalance = () => useAmount(({ useAmt }) => useAmt)
/** What the platform holds as the shop's deposit; without one that is nothing. */
export const useDepositHeld = () => useAmount(({ earnestMoney }) => earnestMoney ?? 0)
