import type { App } from '@/shell/app'
import { isDone, type Reply } from '@/shell/reply'

export interface Agreement {
  id: number | string
  moduleName: string
  /** Markup from the server. */
  agreement: string
  price?: number | string
}

/** What the agreement screen shows, by the value under `appRulesMeasures`. */
export const agreementModules = { 1: 'app073', 2: 'app072', 3: 'app074' } as const
export type AgreementChoice = keyof typeof agreementModules

/** Undefined when the server refuses. */
export async function selectSysAgreement(app: App, moduleNo: string) {
  const answer = await app.post<Reply<Agreement | null>>('/sysAgreement/selectSysAgreement', { moduleNo })
  return isDone(answer) ? (answer.data ?? undefined) : undefined
}

export function openAgreement(app: App, choice: AgreementChoice) {
  app.storage.set('appRulesMeasures', choice)
  void app.push('serviceAgreement')
}
