import { seededCompany, seededPerson } from '../../account/accounts'
import type { Seed } from '../../platform'
import { pointsEntries } from '../points/entries'

export const accounts = {
  needs: [pointsEntries],
  seed(db) {
    db.people = [
      seededPerson('1001', '林工', 'face-0'),
      seededPerson('1002', '陈敏', 'face-1', { loginVerificationState: 'T' }),
      seededPerson('1003', '新用户', 'face-4', { auditState: undefined }),
    ]

    const [first, second, third] = ['durazad1001', 'vazaduz1002', 'durazad1005']
    db.companies = [
      seededCompany('2001', '东莞精锐模具有限公司', 'mark-0', { craftsmanId: '1001', moduleNo: first }),
      seededCompany('2002', '深圳恒拓精密科技有限公司', 'mark-1', { craftsmanId: '1001', moduleNo: second }),
      seededCompany('2003', '宁波海川模塑有限公司', 'mark-2', { craftsmanId: '1001', moduleNo: third }),
      seededCompany('2004', '苏州澄川精密模塑科技有限公司', 'mark-3', { craftsmanId: '1002', moduleNo: second }),
    ]

    db.payPasswords = { 1001: '246810', 1002: '246810', 2001: '246810' }
  },
} satisfies Seed
