/*
 * Leaves 1001 with a check-in dated yesterday and a count of three.
 */
import { fmtDate } from '@/helpers/dates'
import type { Seed } from '../../platform'
import { day } from '../../times'

export const checkIns = {
  seed(db, platform) {
    db.checkIns = { 1001: { date: fmtDate(platform.now() - day), count: 3 } }
  },
} satisfies Seed
