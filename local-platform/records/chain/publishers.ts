import { isBelow, isNear } from '../../places'
import type { Db } from '../../platform'
import { findCompany, findPerson } from '../account/accounts'

/** Who published a notice, as readers find it in the record; an account that is gone is missing. */
export function publisherOf(db: Db, no: string) {
  const company = findCompany(db, no)
  if (company) {
    const { companyId, companyNameCn, cityName = '', addr = '', lat = '', lng = '' } = company
    return { companyNo: no, usrCompany: { companyId, companyNameCn, cityName, addr, lat, lng } }
  }
  const person = findPerson(db, no)
  if (!person) return { companyNo: '' }
  const { craftsmanId, usrName, address = '' } = person
  return { companyNo: '', usrCraftsman: { craftsmanId, usrName, address } }
}

interface PublisherFilter {
  address: string
  lat?: string
  lng?: string
  distance?: string
  /** 1 companies, 0 persons. */
  userType?: string
}

/** Whether a notice's publisher is of the kind and the region that a list is filtered by, and near enough. */
export function fitsPublisher(db: Db, no: string, form: PublisherFilter) {
  const company = findCompany(db, no)
  const region = company ? company.cityName : findPerson(db, no)?.address
  const isMeant = !form.userType || form.userType === (company ? '1' : '0')
  return isMeant && isBelow(region ?? '', form.address) && isNear(company ?? {}, form)
}
