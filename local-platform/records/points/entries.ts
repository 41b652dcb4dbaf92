import type { PointsEntry } from '@/points/calls'
import type { Db } from '../../platform'

export interface PointsMovement extends PointsEntry {
  /** A person's number or a company's. */
  no: string
  integral: number
  integralType: 5 | 0
  integralDate: number
}

declare module '../../platform' {
  interface Db {
    /** All points that ever moved, oldest first; an account has their sum. */
    pointsEntries: PointsMovement[]
  }
}

/** Points that an account earns, or spends when they are negative. */
export function bookPoints(db: Db, no: string, points: number, remark: string, time: number) {
  if (!points) return
  const integralType = points > 0 ? 5 : 0
  db.pointsEntries.push({
    id: String(1 + db.pointsEntries.length),
    no,
    remark,
    integral: Math.abs(points),
    integralType,
    integralDate: time,
  })
}

export const pointsOf = (db: Db, no: string) =>
  db.pointsEntries
    .filter(entry => entry.no === no)
    .reduce((sum, { integral, integralType }) => sum + (integralType ? integral : -integral), 0)
