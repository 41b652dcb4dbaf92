import type { LedgerDetail } from './calls'

/** What the detail of a movement shows. */
export interface Receipt {
  title: string
  amount: string
  lines: Record<string, string>
}

/** The name of the other side. */
export const partyOf = ({ usrCompany, usrCraftsman }: LedgerDetail) =>
  usrCompany?.companyNameCn || usrCraftsman?.usrName || ''
