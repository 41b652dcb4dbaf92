import type { App } from '@/core/app'

/** Answered prompts, kept in the phone's database, which outlives sign-out. */
interface PromptServices {
  /** Whether the service agreement and privacy policy were accepted on this phone. */
  hasConsent(): Promise<boolean>
  recordConsent(): Promise<void>
}

declare module '@/core/app' {
  interface App extends PromptServices {}
}

const agreement = 1

export const createPrompts = (app: App): PromptServices => ({
  hasConsent: () =>
    app.useTable('user_alert_all', async table => {
      const rows = await table.select('SELECT id FROM user_alert_all WHERE alertType = ?', [agreement])
      return rows.length > 0
    }),
  recordConsent: () =>
    app.useTable('user_alert_all', table =>
      table.execute(
        'INSERT INTO user_alert_all (alertType, alertText, textType, countNum, isAlert, alertDate) VALUES (?, ?, ?, ?, ?, ?)',
        [agreement, '用户服务协议及隐私政策', 'string', 1, 1, Date.now()],
      ),
    ),
})
