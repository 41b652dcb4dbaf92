import { editableTemplate } from '../../enterprise/sections'
import type { Seed } from '../../platform'
import { findCompany } from '../../records/account/accounts'
import { accounts } from '../account/accounts'
import { siteOf2002 } from './siteOf2002'

export const sections = {
  needs: [accounts],
  seed(db) {
    Object.assign(findCompany(db, '2002')!, {
      linker: '韩经理',
      phone: '0755-23306812',
      email: 'han@hengtuo-mould.example',
      cityName: '广东省 深圳市',
      addr: '深圳市光明区玉塘街道长圳路18号2栋',
      shareState: 5,
    })
    Object.assign(findCompany(db, '2004')!, { linker: '陈敏', phone: '13800001002', cityName: '江苏省 苏州市' })
    const own = [
      { stationType: 4, productName: '加工车间', imgName: 'photo-hall.svg' },
      { stationType: 4, productName: '检测室', imgName: 'photo-measure.svg' },
      { stationType: 1, productName: '两板模架', imgName: 'base.svg' },
      { stationType: 1, productName: '精密齿轮件', imgName: 'gear.svg' },
      { stationType: 1, productName: '镶件', imgName: 'insert.svg' },
      { stationType: 1, productName: '电极', imgName: 'electrode.svg' },
    ]
    const begun = siteOf2002.filter(({ stationType }) => stationType === 6 || stationType === 10)
    db.stations = [
      ...siteOf2002.map(station => ({ companyNo: '2002', moduleNo: editableTemplate, ...station })),
      ...begun.map(station => ({ companyNo: '2004', moduleNo: editableTemplate, ...station })),
      ...own.map(station => ({ companyNo: '2001', moduleNo: 'durazad1001', ...station })),
    ].map((station, index) => ({ stationId: String(index + 1), ...station }))
  },
} satisfies Seed
