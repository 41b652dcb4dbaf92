/*
 * Gives four persons a description and sets `shareState` 5 on them and on company 2001. It runs
 * after the homes seed and leaves the company's description from there as it is; the persons must
 * exist, since `Object.assign` throws on undefined.
 */
import type { Seed } from '../../platform'
import { findCompany, findPerson } from '../../records/account/accounts'
import { people } from '../messaging/acquaintances'
import { homes } from './homes'

export const relations = {
  needs: [homes, people],
  seed(db) {
    const briefs: Record<string, string> = {
      1201: '<p>注塑模具设计十二年，擅长<b>滑块与斜顶</b>结构，可带图纸上门沟通。</p>',
      1202: '<p>刀具应用工程师，铣刀、钻头、镗刀选型，免费试刀。</p>',
      1204: '<p>镜面抛光二十年，A1 至 D3 各级表面都做，模仁当天取送。</p>',
      1208: '<p>慢走丝线切割，精度±0.003，夜班接急件。</p>',
    }
    for (const [no, remarks] of Object.entries(briefs)) Object.assign(findPerson(db, no)!, { remarks, shareState: 5 })
    findCompany(db, '2001')!.shareState = 5
  },
} satisfies Seed
