/*
 * Books the history of points for three accounts: written entries and generated daily check-ins
 * are merged, sorted by age and booked one by one. It also notes a run of three check-ins up to
 * yesterday.
 */
import { fmtDate } from '@/helpers/dates'
import type { Seed } from '../../platform'
import { bookPoints } from '../../records/points/entries'
import { day, dayOf, hour } from '../../times'

/** What else moved them, by how many days ago. */
const past: Record<string, [age: number, points: number, remark: string][]> = {
  1001: [
    [1.02, 5, '登录送积分'],
    [190, 200, '新用户签到礼包'],
    [188, 10_000, '积分充值'],
    [181, 10_000, '积分充值'],
    [167, 10_000, '积分充值'],
    [165, -29_800, '兑换 年度会员'],
    [86, 5000, '积分充值'],
    [71, 100, '邀请好友注册'],
    [64, -1500, '兑换 ABS安全帽 V型透气 可印厂名'],
    [52, 5000, '积分充值'],
    [45, 100, '邀请好友注册'],
    [33, -900, '兑换 内六角扳手九件套 加长球头'],
    [27, 3000, '积分充值'],
    [21, 100, '抽奖获得积分'],
    [16, 50, '完善企业资料'],
  ],
  1002: [
    [60, 200, '新用户签到礼包'],
    [41, 1000, '积分充值'],
    [12, 2000, '积分充值'],
  ],
  2001: [
    [80, 5000, '积分充值'],
    [9, 3000, '积分充值'],
  ],
}

/** Each day but some: the last three in a row. */
const checkIns: Record<string, number> = { 1001: 90, 1002: 30, 2001: 20 }

export const pointsEntries = {
  seed(db, clock) {
    const now = clock.now()
    // Whatever the time is now, each day has its check-in.
    const morning = dayOf(now).from + 8 * hour
    // Agrees with the check-ins made below, where ages 1 to 3 are kept and 4 and 5 left out.
    for (const no of Object.keys(checkIns)) db.checkIns[no] = { date: fmtDate(now - day), count: 3 }
    const entries = Object.entries(past).flatMap(([no, rows]) => rows.map(row => [no, ...row] as const))
    // Ages start at 1, so none is of today. Two days in nine are missing: 4, 5, 13, 14 and so on.
    const daily = Object.entries(checkIns).flatMap(([no, days]) =>
      Array.from({ length: days }, (_, at) => [no, at + 1, 5, '每日签到'] as const).filter(
        ([, age]) => ![4, 5].includes(age % 9),
      ),
    )
    // The oldest is booked first, so the 29,800 that 1001 spends 165 days ago come after the
    // 30,200 received before. The remainder varies the time of day: age 10 falls 3 × 25 = 75
    // minutes after `morning`.
    for (const [no, age, points, remark] of [...entries, ...daily].toSorted((one, other) => other[1] - one[1]))
      bookPoints(db, no, points, remark, morning - age * day + (age % 7) * 1_500_000)
  },
} satisfies Seed
