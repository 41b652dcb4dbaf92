/*
 * Lists each person's certification screen with its company counterpart.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  pAttestation: ['eAttestation'],
  pAttestationOne: ['eAttestationOne'],
  pFinanceAttestation: ['eFinanceAttestation'],
}
