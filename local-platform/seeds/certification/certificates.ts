/*
 * Gives two people identity cards and four companies their certificates. The companies must have
 * been seeded before, since the owner, registration date and audit state are written onto them.
 */
import type { Seed } from '../../platform'
import { findCompany } from '../../records/account/accounts'
import { accounts } from '../account/accounts'

export const certificates = {
  needs: [accounts],
  seed(db) {
    db.identityCards = {
      1001: { realName: '林建国', userCardid: '441900198802300017' },
      1002: { realName: '陈敏', userCardid: '320500199202300025' },
    }

    // Writes the same audit state to the company and to its station certificate, so that the two
    // agree.
    const certify = (no: string, owner: string, registDate: string, papersNum: string, auditState: '0' | '1' | '2') => {
      const company = findCompany(db, no)!
      Object.assign(company, { owner, registDate, auditState })
      db.companyCertificates[no] = {
        station: { auditState, papersType: '2', papersNum },
        legal: { papersNum: `44030019820230${no}`, ownerTelphone: `1380000${no}` },
      }
    }
    certify('2001', '林建国', '2009-03-16', '91441900MA4UJL2001', '1')
    certify('2002', '郑启明', '2016-05-18', '91440300MA5HT82002', '1')
    certify('2003', '沈海川', '2018-11-02', '91330200MA2AH92003', '1')
    certify('2004', '陈敏', '2021-07-08', '91320500MA1XC72004', '2')
    // Has to follow the certify call for 2004, which creates this entry. The text holds two
    // reasons, parted by a double comma.
    db.companyCertificates['2004']!.station.reason = '营业执照边框不完整,,企业全称与营业执照不一致'
  },
} satisfies Seed
