import type { App } from '@/core/app'
import { failedAhead } from '@/helpers/ahead'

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
  async hasConsent() {
    try {
      return await app.useTable('user_alert_all', async table => {
        const rows = await table.select('SELECT id FROM user_alert_all WHERE alertType = ?', [agreement])
        return rows.length > 0
      })
    } catch (error) {
      // The app itself wants to know; the user has asked for nothing.
      failedAhead(error)
      throw error
    }
  },
  recordConsent: () =>
    app.useTable('user_alert_all', table =>
      table.execute(
        'INSERT INTO user_alert_all (alertType, alertText, textType, countNum, isAlert, alertDate) VALUES (?, ?, ?, ?, ?, ?)',
        [agreement, '用户服务协议及隐私政策', 'string', 1, 1, Date.now()],
      ),
    ),
})
