import type { App } from '@/core/app'
import { rowsIn } from '@/core/reply'

export interface OfferedMall {
  value: number
  text: string
}

/** The malls that a merchant's goods can be listed on: persons' goods go to One and Six, companies' not to One. */
export async function offeredMalls({ post, settings, me }: App): Promise<OfferedMall[]> {
  const { chainTypeId, mallTypeSix, mallTypeNine } = settings
  const answer = await post('/usrMallType/queryMallTypeForPage', {
    chainTypeId,
    companyNo: me.isCompany ? me.companyNo : '',
  })
  const malls = rowsIn(answer).map(({ id, mallType }) => ({ value: Number(id), text: mallType }))
  return malls.filter(({ value }) =>
    me.isCompany ? value !== mallTypeSix : [mallTypeSix, mallTypeNine].includes(value),
  )
}
