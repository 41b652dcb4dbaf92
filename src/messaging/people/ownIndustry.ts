import type { App } from '@/core/app'
import { unlessRefused } from '@/core/reply'
import { twoLevels } from './account'

/** The first two levels of the industry that the user works in. */
export async function readOwnIndustry({ me, post }: App) {
  const fields = me.owner('companyNo', 'craftsmanId')
  const record = unlessRefused(
    await (me.isCompany
      ? post('/y1001/queryEnterpriseContact', fields)
      : post('/y1001Usr/queryEnterpriseContact', fields)),
  )
  return twoLevels(me.isCompany ? record?.industryTypeName : record?.mainBusiness)
}
