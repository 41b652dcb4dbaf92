/*
 * Adds the people 1001 talks to who sell nothing in the seeded shops. The same table also gives
 * their nicknames to the seed of friendships, so a new row here becomes a friend there too.
 */
import type { Seed } from '../../platform'
import { shops } from '../mall/shops'
import { seededPerson } from '../seededAccounts'

/** The name that 1001 gives a friend is empty where he uses the friend's own. */
type Friend = [no: string, name: string, picture: string, nickname: string, address: string, remarks?: string]

/**
 * Numbers must be unique, since friend links refer to people by them.
 */
export const friendsOf1001: Friend[] = [
  [
    '1201',
    '陈志远',
    'person-3',
    '陈工',
    '广东省 东莞市 长安镇',
    '<p>注塑模具设计十二年，擅长<b>滑块与斜顶</b>结构，可带图纸上门沟通。</p>',
  ],
  [
    '1202',
    '唐小军',
    'mill',
    '刃上刀具 小唐',
    '山东省 青岛市 城阳区',
    '<p>刀具应用工程师，铣刀、钻头、镗刀选型，免费试刀。</p>',
  ],
  ['1203', '吴敏', 'person-4', '吴会计', '广东省 东莞市 长安镇'],
  [
    '1204',
    '唐国华',
    'view-0',
    '老唐抛光',
    '广东省 东莞市 长安镇',
    '<p>镜面抛光二十年，A1 至 D3 各级表面都做，模仁当天取送。</p>',
  ],
  ['1205', '刘志强', 'person-7', '东莞长安合隙精密模具 刘厂长', '广东省 东莞市 长安镇'],
  ['1206', '赵雪梅', 'person-2', '采购赵姐', '浙江省 宁波市 余姚市'],
  ['1207', '黄坤', 'person-5', '阿坤货运', '广东省 东莞市 虎门镇'],
  [
    '1208',
    '何永年',
    'person-10',
    '何师傅 线切割',
    '广东省 东莞市 长安镇',
    '<p>慢走丝线切割，精度±0.003，夜班接急件。</p>',
  ],
  ['1209', '林小满', 'view-2', '', '广东省 中山市 小榄镇'],
  ['1210', '郑海峰', 'person-8', '郑工 热处理', '浙江省 宁波市 余姚市'],
  ['1211', '周婷', 'person-9', '', '广东省 深圳市 宝安区'],
  ['1212', '蒋文斌', 'person-6', '蒋工（汽车件项目）', '广东省 东莞市 长安镇'],
]

/** People to talk to besides those who sell. */
export const acquaintances = {
  needs: [shops],
  seed(db) {
    // The nickname is left out, as it belongs to the link and not to the person. Without remarks
    // neither remarks nor shareState is set, so what seededPerson gives stays.
    db.people.push(
      ...friendsOf1001.map(([no, name, picture, , address, remarks]) =>
        seededPerson(no, name, picture, { address, ...(remarks && { remarks, shareState: 5 }) }),
      ),
    )
  },
} satisfies Seed
