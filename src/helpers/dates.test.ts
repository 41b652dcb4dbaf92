/*
 * Runs the formatters over one fixed local moment in the many forms that records use, and over
 * missing or unreadable values, which must give an empty text. Days are checked against midnight
 * in China, and the current time against a stopped clock.
 */
import { afterEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import {
  changeDateFormat,
  fmtDate,
  fmtDate_four,
  fmtDate_one,
  fmtDate_Three,
  fmtDate_two,
  fmtDay,
  getnowtime,
} from './dates'

/**
 * Months count from zero, so 2 is March. Built from local parts, it gives the same texts in
 * whatever zone the tests run.
 */
const morning = new Date(2024, 2, 5, 7, 5, 9).getTime()

it('formats local time', () => {
  expect([fmtDate, fmtDate_one, fmtDate_two, fmtDate_Three, fmtDate_four].map(format => format(morning))).toEqual([
    '2024-03-05',
    '07:05',
    '2024-03-05 07:05:09',
    '07:05:09',
    '2024-03-05 07:05',
  ])
})

// Long digits are read as milliseconds, and the rows without a zone as local time. A bare date
// must be local midnight too, though the language itself takes "2024-03-05" for UTC.
it.each([
  [String(morning), '2024-03-05 07:05:09'],
  ['2024-03-05 07:05:09', '2024-03-05 07:05:09'],
  ['2024-03-05 07:05:09.0', '2024-03-05 07:05:09'],
  ['2024/03/05 7:05:09.0', '2024-03-05 07:05:09'],
  ['2024-03-05T07:05:09', '2024-03-05 07:05:09'],
  [new Date(morning).toISOString(), '2024-03-05 07:05:09'],
  ['2024-03-05', '2024-03-05 00:00:00'],
  ['', ''],
  ['null', ''],
  [null, ''],
  [undefined, ''],
  [NaN, ''],
])('reads the time %j', (time, text) => expect(fmtDate_two(time)).toBe(text))

it('reads parts of a second also where web views know them only behind a T', () => {
  class SafariDate extends Date {
    constructor(text: string) {
      // Makes a text with a dot somewhere after a space unreadable, so the test passes only if a T
      // has been put in.
      super(/ .*\./.test(text) ? NaN : text)
    }
  }
  vi.stubGlobal('Date', SafariDate)
  onTestFinished(() => void vi.unstubAllGlobals())
  expect(fmtDate_two('2024-03-05 07:05:09.0')).toBe('2024-03-05 07:05:09')
})

// China is eight hours ahead of UTC, so 16:00 on the 4th is midnight on the 5th there; in the
// summer of 1988 it was nine, so 15:00 was midnight.
it.each([
  ['midnight in China', Date.UTC(2024, 2, 4, 16), '2024-03-05'],
  ['midnight in a summer in which clocks there were an hour ahead', Date.UTC(1988, 5, 30, 15), '1988-07-01'],
  ['late evening there', Date.UTC(2024, 2, 5, 15, 12, 34), '2024-03-05'],
  ['midnight here', new Date(2024, 2, 5).getTime(), '2024-03-05'],
  ['a text', '2024-03-05', '2024-03-05'],
  ['nothing', undefined, ''],
])('takes the day from %s', (_, time, day) => expect(fmtDay(time)).toBe(day))

it.each([
  [`/Date(${morning})/`, '2024-03-05 07:05:09'],
  ['/Date(0)/', fmtDate_two(0)],
  [morning, '2024-03-05 07:05:09'],
  ['soon', ''],
  [null, undefined],
])('changes the format of %j', (value, text) => expect(changeDateFormat(value)).toBe(text))

describe('getnowtime', () => {
  afterEach(() => void vi.useRealTimers())

  it.each([
    ['YYYY-MM', '2024-03'],
    ['MM-DD hh:mm', '03-05 07:05'],
    ['YYYYMMDDhhmmss', '20240305070509'],
    ['YYYY/MM/DD', morning],
    [undefined, morning],
  ])('gives %j as %j', (pattern, now) => {
    // Only Date is replaced; timers stay real. A pattern outside the known list, such as
    // YYYY/MM/DD, gives these milliseconds back.
    vi.useFakeTimers({ now: morning, toFake: ['Date'] })
    expect(getnowtime(pattern)).toBe(now)
  })
})
