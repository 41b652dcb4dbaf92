/*
 * Turns the names in the directory and the guarantee list into full companies and adds them to
 * those already in db. Nearly all details follow from a firm's position in the joined list, so
 * each run gives the same companies, with gaps and variety spread among them.
 */
import { guaranteeGroup } from '../../chain/companies'
import type { Seed } from '../../platform'
import { mouldPath } from '../../records/account/accounts'
import { accounts } from '../account/accounts'
import { visits } from '../messaging/visits'
import { seededCompany } from '../seededAccounts'
import { directory, guarantees } from './directory'

/** Region, latitude and longitude. */
const towns: Record<string, [cityName: string, lat: number, lng: number]> = {
  东莞: ['广东省 东莞市 长安镇', 22.8021, 113.8022],
  深圳: ['广东省 深圳市 宝安区', 22.7533, 113.8531],
  广州: ['广东省 广州市 番禺区', 22.9376, 113.3841],
  惠州: ['广东省 惠州市 惠城区', 23.0842, 114.3826],
  中山: ['广东省 中山市 小榄镇', 22.6671, 113.2443],
  佛山: ['广东省 佛山市 顺德区', 22.8054, 113.2932],
  苏州: ['江苏省 苏州市 昆山市', 31.3856, 120.9809],
  宁波: ['浙江省 宁波市 余姚市', 30.0372, 121.1545],
  上海: ['上海市 上海市 嘉定区', 31.3756, 121.2655],
  青岛: ['山东省 青岛市 城阳区', 36.3073, 120.3963],
}

/**
 * The … stands for the last word of the firm's industry path.
 */
const briefs = [
  '专做…十二年，设计、加工、检测都在自己厂里，样件三周内寄到。',
  '…出身的老师傅合伙开的厂，小批量也接，图纸当天回复。',
  '给汽车和家电客户配套…，每批附检测报告，出了问题上门处理。',
  '三千平方米车间，两班倒，…急件四十八小时内安排上机。',
]

const classesOf = (names: Record<string, string[]>) =>
  Object.entries(names).flatMap(([industryName, firms]) => firms.map(firm => ({ industryName, firm })))

export const companies = {
  needs: [accounts, visits],
  seed(db) {
    // The order decides the company numbers, which the demands refer to as owners. A firm put in
    // earlier renumbers those after it.
    const firms = [
      ...Object.entries(directory).flatMap(([menu, classes]) =>
        classesOf(classes).map(({ industryName, firm }) => ({ path: `${mouldPath}${menu} ${industryName}`, firm })),
      ),
      ...classesOf(guarantees).map(({ industryName, firm }) => ({ path: `${guaranteeGroup} ${industryName}`, firm })),
    ]
    for (const [index, { path, firm }] of firms.entries()) {
      // A firm's name must begin with a two-character town from the table above, or the
      // destructuring throws.
      const [cityName, lat, lng] = towns[firm.slice(0, 2)]!
      const no = String(3001 + index)
      // At index 8, company 3009 gets 工业三路32号, 3122 views and audit state 1. It has no phone, as 8
      // % 9 is 8, but it has a place: 8 % 7 is 1, and its town's latitude and longitude grow by
      // 0.036 and 0.034, which keeps firms of one town from lying on one point.
      const about = {
        industryTypeName: path,
        auditState: index % 3 ? '1' : '0',
        cityName,
        addr: `工业${'一二三四五六'[index % 6]}路${8 + index * 3}号`,
        browerQty: 90 + ((index * 379) % 4200),
        remarks: `<p>${briefs[index % briefs.length]!.replace('…', path.split(' ').at(-1)!)}</p>`,
        // Some don't want to be phoned.
        ...(index % 9 !== 8 && { phone: `1380000${no}` }),
        // Some never marked their place on the map.
        ...(index % 7 !== 5 && { lat: lat + (index % 5) * 0.012, lng: lng + (index % 3) * 0.017 }),
      } as const
      db.companies.push(seededCompany(no, `${firm}有限公司`, `mark-${index % 14}`, about))
    }
  },
} satisfies Seed
