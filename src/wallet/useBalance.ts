import { ref } from 'vue'
import { useApp, type App } from '@/core/app'
import { moneyText } from './ledger'

type Amount = number | string | null | undefined

async function readAccount({ me, post }: App) {
  if (!me.isCompany) return post('/usrCraftsman/queryCraftsmanById', { craftsmanId: me.craftsmanId })
  const company = await post('/usrCompany/searchOneNew', { companyId: me.companyNo })
  return company && { ...company, useAmt: company.companyAmt }
}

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
