/*
 * Feeds small records to the helpers that word a lesson and compares the plain results, with no
 * app or server involved. Each table row is one test case.
 */
import { expect, it } from 'vitest'
import type { LessonRecord } from './calls'
import { mediumOf, placeOf, priceText, reachText, teacherOf } from './lesson'

const lesson = { courseId: '1', courseName: '分型面', imagesFile: '', publishDate: 0 } satisfies LessonRecord

// The strings 'null' and '0' count as no company, just as '', null and undefined do; the
// craftsman's number then comes back with kind 0 instead of 1.
it.each([
  [{ companyNo: '2001', craftsmanId: '1001' }, ['2001', 1]],
  ...['', null, undefined, 'null', '0'].map(companyNo => [{ companyNo, craftsmanId: '1001' }, ['1001', 0]] as const),
] as const)('names the teacher of %j', (record, expected) => {
  const { no, kind } = teacherOf(record)
  expect([no, kind]).toEqual(expected)
})

// A seriesId of '0' makes a single lesson even when a series name is given.
it.each([
  [{}, '单节课程'],
  [{ seriesId: '0', seriesName: '五金模', chapteId: 'null' }, '单节课程'],
  [{ seriesId: '7', seriesName: '五金模', chapterNum: 3 }, '五金模(共3节)'],
  [
    { seriesId: '7', seriesName: '五金模', chapteId: '8', chapterName: '第一章', chapterNum: 3 },
    '五金模 第一章(共3节)',
  ],
])('says where a lesson stands: %j', (fields, text) => {
  // Joining the values makes the order of the result's properties part of the check.
  expect(Object.values(placeOf({ ...lesson, ...fields })).join('')).toBe(text)
})

it.each([
  ['0.00', '免费', '12人看过'],
  [null, '免费', '12人看过'],
  ['39.9', '￥39.9', '3人购买'],
])('tells price and reach at %s', (price, text, reach) => {
  expect([priceText(price), reachText({ ...lesson, price, browseQty: 12, buyQty: 3 })]).toEqual([text, reach])
})

it('tells the medium by the suffix, however that is written', () => {
  expect(['1.MP4', '1.m4a', '1.Mp3', '1.pdf', 'mp4'].map(mediumOf)).toEqual([
    'video',
    'audio',
    'audio',
    'document',
    'document',
  ])
})
