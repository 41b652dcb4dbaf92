import { ref } from 'vue'
import { useApp, type App } from '@/core/app'
import { moneyText } from './ledger'

async function readBalance({ me, post }: App) {
  if (!me.isCompany) return (await post('/usrCraftsman/queryCraftsmanById', { craftsmanId: me.craftsmanId }))?.useAmt
  return (await post('/usrCompany/searchOneNew', { companyId: me.companyNo }))?.companyAmt
}

/** The own balance as a text: empty until the answer, "--" when it couldn't be read. */
export function useBalance() {
  const app = useApp()
  const balance = ref('')
  const show = (amount?: number | string | null) => void (balance.value = moneyText(amount))
  readBalance(app).then(show, error => {
    console.error(error)
    show()
  })
  return balance
}
