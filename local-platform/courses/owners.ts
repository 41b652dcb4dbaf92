import type { Call } from '../platform'

/** Calls name an account by a field for companies and one for persons. */
export const accountNo = ({ companyNo = '', craftsmanId = '', userNo = '', usrNo = '' }: Record<string, string>) =>
  companyNo || craftsmanId || userNo || usrNo

/** The account that a call acts for, when it is the caller's. */
export function ownerIn({ form, caller }: Pick<Call, 'form' | 'caller'>) {
  const owner = accountNo(form)
  return caller.owns(owner) ? owner : ''
}
