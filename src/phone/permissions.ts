import type { PermissionAnswer } from './phone'

/** Refused permissions by the last part of their names; all others are granted. */
export type Refusals = Record<string, 'refused' | 'refusedForGood'>

export function answerPermissions(names: string[], refusals: Refusals = {}): PermissionAnswer {
  const having = (outcome?: string) => names.filter(name => refusals[name.split('.').pop()!] === outcome)
  return { granted: having(), refused: having('refused'), refusedForGood: having('refusedForGood') }
}
