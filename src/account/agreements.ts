import type { App } from '@/core/app'
import { isDone } from '@/core/reply'

/** What the agreement screen shows, by the value under `appRulesMeasures`. */
export const agreementModules = { 1: 'app073', 2: 'app072', 3: 'app074' } as const
export type AgreementChoice = keyof typeof agreementModules

/** Undefined when the server refuses. */
export async function selectSysAgreement(app: App, moduleNo: string) {
  const answer = await app.post('/sysAgreement/selectSysAgreement', { moduleNo })
  return isDone(answer) ? answer.data : undefined
}

export const openAgreement = (app: App, choice: AgreementChoice) =>
  app.open('serviceAgreement', { appRulesMeasures: choice })
