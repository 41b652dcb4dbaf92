import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  chainCompanyClassList: ['companyDirectory'],
  chainGuaranteesList: ['companyDirectory'],
  pSupplyList: ['eSupplyList'],
  pCreateSupply: ['eCreateSupply'],
}
