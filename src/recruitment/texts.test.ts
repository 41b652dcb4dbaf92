/*
 * Compares texts for pay and experience with what is expected; they are computed while the table
 * is built.
 */
import { expect, test } from 'vitest'
import { experienceSince, payText } from './texts'

/**
 * A fixed day keeps the years stable: 2024-05-20 is two full years back, 2024-05-21 a day short of
 * that.
 */
const now = new Date('2026-05-20T12:00:00')

test.each([
  [payText({ fullPartTime: 1, expectedSalary: '0,0', salaryUnit: '元' }), '面议'],
  [payText({ fullPartTime: '1', expectedSalary: '7000,9000', salaryUnit: '元' }), '7000元-9000元'],
  [payText({ fullPartTime: 1, expectedSalary: '7000,9000', salaryUnit: '元' }, { isUnitOnce: true }), '7000-9000元'],
  [payText({ fullPartTime: '2', expectedSalary: '350', salaryUnit: '元/天' }), '350元/天'],
  [experienceSince('2024-05-20', '经验', now), '2年经验'],
  [experienceSince('2024-05-21', '工作经验', now), '1年工作经验'],
  [experienceSince('2026-01-02', '经验', now), '1年内经验'],
  [experienceSince(null), ''],
])('%s', (text, expected) => expect(text).toBe(expected))
