/*
 * Replaces the SMS switches with those of person 1001 and company 2001.
 */
import type { Seed } from '../../platform'

export const smsSwitches = {
  seed(db) {
    // Ids join owner and position, so the first switch of 2001 gets 20010.
    const ofOwner = (owner: string, states: Record<string, 'T' | 'F'>) =>
      Object.entries(states).map(([moduleNo, state], index) => ({ id: `${owner}${index}`, owner, moduleNo, state }))
    db.smsSwitches = [
      ...ofOwner('1001', { innovate003: 'T', app039: 'T', app040: 'T', 'zarnchain006-004': 'F' }),
      ...ofOwner('2001', { 'zarnchain006-001': 'T', 'zarnchain006-004': 'T', app041: 'T' }),
    ]
  },
} satisfies Seed
