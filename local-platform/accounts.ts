/*
 * Declares the shape of persons and companies, adds both lists to the platform's Db type and fills
 * them with demo records. The companies refer to their owner by craftsmanId, so the numbers in the
 * two lists must agree.
 */
import type { Area } from './platform'

export interface Person {
  craftsmanId: string
  usrName: string
  usrTel: string
  /** File name of the head picture. */
  headImg: string
  mainBusiness: string
  parentCraftsmanId: string
  auditState: '0' | '1'
  /**
   * Other fields may be added freely, but they read as unknown and must be narrowed before use.
   */
  [field: string]: unknown
}

export interface Company {
  companyId: string
  companyNo: string
  companyNameCn: string
  companyLogo: string
  /** The person who owns it. */
  craftsmanId: string
  moduleNo: string
  industryTypeName: string
  auditState: '0' | '1'
  [field: string]: unknown
}

declare module './platform' {
  interface Db {
    people: Person[]
    companies: Company[]
  }
}

/**
 * The closing space matters: the last name is appended directly, giving three names separated by
 * spaces.
 */
const mould = '模具生产 模具类 '

export const accounts: Area = {
  seed(db) {
    const person = (
      craftsmanId: string,
      usrName: string,
      usrTel: string,
      face: number,
      auditState: '0' | '1' = '1',
    ) => ({
      craftsmanId,
      usrName,
      usrTel,
      headImg: `face-${face}.svg`,
      mainBusiness: `${mould}塑胶模具`,
      parentCraftsmanId: '',
      auditState,
    })
    // Assigns a new list, so seeding again replaces the records and doesn't double them.
    db.people = [
      person('1001', '林工', '13800001001', 0),
      person('1002', '陈敏', '13800001002', 1),
      person('1003', '新用户', '13800001003', 4, '0'),
    ]
    // The stated return type keeps auditState at '1'; inferred, it would widen to string and no
    // longer fit Company.
    const company = (companyId: string, companyNameCn: string, mark: number, moduleNo: string): Company => ({
      companyId,
      companyNo: companyId,
      companyNameCn,
      companyLogo: `mark-${mark}.svg`,
      craftsmanId: '1001',
      moduleNo,
      industryTypeName: `${mould}塑胶模具`,
      auditState: '1',
    })
    db.companies = [
      company('2001', '东莞精锐模具有限公司', 0, 'durazad1001'),
      company('2002', '深圳恒拓精密科技有限公司', 1, 'vazaduz1002'),
      company('2003', '宁波海川模塑有限公司', 2, 'durazad1005'),
    ]
  },
}
