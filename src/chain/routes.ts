/*
 * Lists the routes that are served by the screen of another route, so such a screen must tell its
 * cases apart by the route name.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  chainCompanyClassList: ['companyDirectory'],
  chainGuaranteesList: ['companyDirectory'],
  innovateRecordList: ['supplyRecordList'],
  innovateRecordDetail: ['supplyRecordDetail'],
  pSupplyList: ['eSupplyList'],
  pCreateSupply: ['eCreateSupply'],
}
