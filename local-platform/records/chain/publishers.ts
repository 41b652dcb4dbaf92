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

/** A notice's filters by place: its publisher's region and distance. */
export function isPublishedNear(
  db: Db,
  no: string,
  form: { address: string; lat: string; lng: string; distance: string },
) {
  const company = findCompany(db, no)
  const region = company ? company.cityName : findPerson(db, no)?.address
  return isBelow(region ?? '', form.address) && isNear(company ?? {}, form)
}
