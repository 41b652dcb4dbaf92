/*
 * Fills db with the people who can sign in, their companies, passwords, payment passwords and SMS
 * switches. Each list is assigned whole, so this has to run before seeds that add to or change
 * these records: the chain companies are pushed onto db.companies, and the certificates and
 * profiles look up the numbers given here. People point to a company by companyNo, and companies
 * point back by craftsmanId.
 */
import { md5 } from '@/helpers/md5'
import { demoPassword, roles } from '../../demo'
import type { Seed } from '../../platform'
import { seededCompany, seededPerson } from '../seededAccounts'

/**
 * Shared by person 1001 and company 2001, so a change shows on both.
 */
const tradeBrief =
  '<p>从业十八年，专注<b>精密注塑模具</b>设计与制造，擅长双色模、叠层模和热流道方案。</p><p>公差控制在±0.005mm，35天交付首样。</p>'

/** Those who sign in, with their companies. */
export const accounts = {
  seed(db) {
    db.people = [
      seededPerson('1001', '林工', 'face-0', {
        sex: '男',
        age: '38',
        companyNo: '2001',
        openid: 'lin-mould',
        email: 'lin@jingrui.example',
        contactNumber: '13800001001',
        address: '广东省 东莞市 长安镇',
        signature: '做模具，差一丝都不行',
        remarks: tradeBrief,
        qrCode: 'code-1001.svg',
      }),
      seededPerson('1002', '陈敏', 'face-1', {
        loginVerificationState: 'T',
        sex: '女',
        age: '34',
        companyNo: '2004',
        contactNumber: '13800001002',
        address: '广东省 深圳市 龙岗区',
        remarks: '<p>模具采购与供应链管理，熟悉长三角注塑厂。</p>',
        qrCode: 'code-1002.svg',
      }),
      seededPerson('1003', '新用户', 'face-4', { auditState: undefined, qrCode: 'code-1003.svg' }),
    ]

    // One person may have several companies: 1001 has 2001, 2002 and 2003, while his companyNo
    // names 2001. Other seeds look these numbers up without a check for a missing company, so
    // renumbering means changing them as well.
    db.companies = [
      seededCompany('2001', '东莞精锐模具有限公司', 'mark-0', {
        craftsmanId: '1001',
        moduleNo: 'durazad1001',
        linker: '林工',
        phone: '0769-85330001',
        fax: '0769-85330002',
        email: 'lin@jingrui.example',
        webAddr: 'www.jingrui.example',
        wxAppid: '精锐模具',
        cityName: '广东省 东莞市 长安镇',
        addr: '振安路88号模具城A区',
        lat: 22.8134,
        lng: 113.7945,
        factoryNature: '生产型，有限责任公司，自有厂房 6800 平方米',
        mainBusiness: '<p>汽车内饰件模具、家电面板模具</p>',
        subBusiness: '<p>模具维修与改模</p>',
        remarks: tradeBrief,
        qrCode: 'code-2001.svg',
        shareState: 5,
      }),
      seededCompany('2002', '深圳恒拓精密科技有限公司', 'mark-1', {
        craftsmanId: '1001',
        moduleNo: 'vazaduz1002',
        linker: '韩经理',
        phone: '0755-23306812',
        fax: '0755-00182266',
        email: 'han@hengtuo-mould.example',
        webAddr: 'www.hengtuo.example',
        wxAppid: '恒拓精密',
        cityName: '广东省 深圳市',
        addr: '深圳市光明区玉塘街道长圳路18号2栋',
        factoryNature: '生产型，高新技术企业',
        mainBusiness:
          '注塑模具、压铸模具的设计与制造，精密塑胶件注塑。\n手机中框、车灯、连接器和医疗耗材，从图纸到量产。',
        qrCode: 'code-2002.svg',
        shareState: 5,
      }),
      seededCompany('2003', '宁波海川模塑有限公司', 'mark-2', {
        craftsmanId: '1001',
        moduleNo: 'durazad1005',
        qrCode: 'code-2003.svg',
      }),
      seededCompany('2004', '苏州澄川精密模塑科技有限公司', 'mark-3', {
        craftsmanId: '1002',
        moduleNo: 'vazaduz1002',
        linker: '陈敏',
        phone: '13800001002',
        cityName: '江苏省 苏州市',
        qrCode: 'code-2004.svg',
      }),
    ]

    // One entry for each person named in roles, with the MD5 of the shared demo password as its
    // value. Roles with the same person fall together into one key.
    db.passwords = Object.fromEntries(Object.values(roles).map(({ person }) => [person, md5(demoPassword)]))
    // Keyed by account number, for people and companies alike.
    db.payPasswords = { 1001: '246810', 1002: '246810', 2001: '246810' }

    // The id is the owner followed by the position: the four switches of 1001 get 10010 to 10013.
    // Reordering the states therefore changes the ids.
    const switchesOf = (owner: string, states: Record<string, 'T' | 'F'>) =>
      Object.entries(states).map(([moduleNo, state], index) => ({ id: `${owner}${index}`, owner, moduleNo, state }))
    db.smsSwitches = [
      ...switchesOf('1001', { innovate003: 'T', app039: 'T', app040: 'T', 'zarnchain006-004': 'F' }),
      ...switchesOf('2001', { 'zarnchain006-001': 'T', 'zarnchain006-004': 'T', app041: 'T' }),
    ]
  },
} satisfies Seed
