import type { Db, Seed } from '../../platform'
import { mould, type Company, type Person } from '../../records/account/accounts'

/** Somebody certified; `picture` names his head's. */
export const seededPerson = (
  craftsmanId: string,
  usrName: string,
  picture: string,
  more: Partial<Person> = {},
): Person => ({
  craftsmanId,
  usrName,
  usrTel: `1380000${craftsmanId}`,
  headImg: `${picture}.svg`,
  mainBusiness: `${mould}设计 设计注模 综合类`,
  parentCraftsmanId: '',
  auditState: '1',
  loginVerificationState: 'F',
  destroyDate: '',
  ...more,
})

/** A certified company; `picture` names its logo. */
export const seededCompany = (
  companyId: string,
  companyNameCn: string,
  picture: string,
  more: Partial<Company> = {},
): Company => ({
  companyId,
  companyNo: companyId,
  companyNameCn,
  companyLogo: `${picture}.svg`,
  craftsmanId: '1103',
  moduleNo: 'durazad1001',
  industryTypeName: `${mould}配件 模架 标准模架`,
  auditState: '1',
  ...more,
})

/** The account that a seed names. */
export function ownerNamed(db: Db, name: string) {
  const company = db.companies.find(({ companyNameCn }) => companyNameCn.startsWith(name))
  const no = company?.companyId ?? db.people.find(({ usrName }) => usrName === name)?.craftsmanId
  if (!no) throw new Error(`Nobody is called ${name}`)
  return no
}

export const accounts = {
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
