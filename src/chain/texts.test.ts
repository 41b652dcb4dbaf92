/*
 * Checks the text helpers with one table of results and expected strings. The helpers run while
 * the table is built, and a fixed now keeps the ages independent of the clock.
 */
import { expect, test } from 'vitest'
import * as texts from './texts'

/**
 * A time without a zone is read as local time, which fits the local midnight in jobAge.
 */
const at = (time: string) => new Date(`2026-05-20T${time}`).getTime()

// Many rows sit on a limit. 1050 metres are 1.05 km, cut to 1.0km; 10050 gives 1万, as 100.5 is cut
// to 100 before dividing. A job from 23:00 seen at 01:00 is already 1天前, and exactly one hour is
// still 60分钟前 for news.
test.each([
  [texts.classText('模具生产 模具类 模具 注模制造 汽车类'), '模具类 注模制造'],
  [texts.classText('模具生产 模具类 '), '模具生产 模具类'],
  [texts.classText('模具生产'), '模具生产'],
  [texts.regionText('广东省 深圳市 南山区'), '深圳市'],
  [texts.regionText('湖北省 省直辖县 仙桃市'), '仙桃市'],
  [texts.regionText('广东省'), '广东省'],
  [texts.regionText(null), ''],
  [texts.cityText('广东省'), '广东'],
  [texts.cityText('北京市 北京市 东城区'), '北京'],
  [texts.cityText('重庆市 县 忠县'), '忠县'],
  [texts.distanceText(999.9), '999m'],
  [texts.distanceText(1000), '1km'],
  [texts.distanceText(1050), '1.0km'],
  [texts.distanceText(1299), '1.2km'],
  [texts.distanceText(15_000), '15km'],
  [texts.distanceFrom({ lat: 22, lng: 113 }, { lat: '', lng: '' }), ''],
  [texts.jobAge(at('09:30'), at('11:10')), '1小时前'],
  [texts.jobAge(at('10:50'), at('11:10')), '20分钟前'],
  [texts.jobAge(at('00:00') - 3_600_000, at('01:00')), '1天前'],
  [texts.jobAge(at('00:00') - 8 * 86_400_000, at('01:00')), '7天以前'],
  [texts.newsAge(at('00:30'), at('23:30')), '23小时前'],
  [texts.newsAge(at('10:30'), at('11:30')), '60分钟前'],
  [texts.newsAge(at('00:30'), at('00:30') + 25 * 3_600_000), '2026-05-20'],
  [texts.newsAge(at('00:30'), at('00:30') + 30_000), '刚刚'],
  [texts.newsAge(undefined), ''],
  [texts.jobAge(undefined), ''],
  ...[
    [9999, '9999'],
    [10_050, '1万'],
    [10_500, '1.05万'],
    [12_345, '1.23万'],
    [15_000, '1.5万'],
    [123_456, '12.34万'],
  ].map(([count, text]) => [texts.countText(count as number), text]),
])('%s', (text, expected) => expect(text).toBe(expected))
