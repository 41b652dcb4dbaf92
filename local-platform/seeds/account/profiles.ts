/*
 * Writes contact details over two people and two companies that earlier seeds have made.
 * Object.assign replaces just the fields listed: the age of 1001 goes from 38 to 44, while his
 * address and signature stay. The records must exist by then, as a lookup that finds nothing makes
 * Object.assign throw.
 */
import type { Seed } from '../../platform'
import { findCompany, findPerson } from '../../records/account/accounts'
import { certificates } from '../certification/certificates'
import { homes } from '../homepages/homes'
import { accounts } from './accounts'

export const profiles = {
  needs: [accounts, homes, certificates],
  seed(db) {
    Object.assign(findPerson(db, '1001')!, {
      sex: '男',
      age: '44',
      companyNo: '2001',
      openid: 'lin-mould',
      email: 'lin@jingrui.example',
      contactNumber: '13800001001',
    })
    Object.assign(findPerson(db, '1002')!, { sex: '女', age: '38', companyNo: '2004', contactNumber: '13800001002' })
    Object.assign(findCompany(db, '2001')!, {
      linker: '林工',
      email: 'lin@jingrui.example',
      factoryNature: '生产型，有限责任公司，自有厂房 6800 平方米',
      webAddr: 'www.jingrui.example',
      fax: '0769-85330002',
      wxAppid: '精锐模具',
    })
    Object.assign(findCompany(db, '2002')!, {
      factoryNature: '生产型，高新技术企业',
      webAddr: 'www.hengtuo.example',
      mainBusiness:
        '注塑模具、压铸模具的设计与制造，精密塑胶件注塑。\n手机中框、车灯、连接器和医疗耗材，从图纸到量产。',
      fax: '0755-00182266',
      wxAppid: '恒拓精密',
    })
  },
} satisfies Seed
