import type { App } from '@/core/app'

/** Answered prompts, kept in the phone's database, which outlives sign-out. */
export interface PromptServices {
  /** Whether the service agreement and privacy policy were accepted on this phone. */
  hasConsent(): Promise<boolean>
  recordConsent(): Promise<void>
}

declare module '@/core/app' {
  interface App extends PromptServices {}
}

const agreement = 1

export function createPrompts({ phone, settings }: App): PromptServices {
  const [{ name, url }] = settings.databaseList
  let last: Promise<unknown> = Promise.resolve()

  async function use<T>(work: () => Promise<T>) {
    if (!phone.database.isOpen(name)) await phone.database.open(name, url)
    try {
      await phone.database.execute(name, settings.tableList[0].create)
      return await work()
    } finally {
      await phone.database.close(name)
    }
  }

  /** One after the other: each closes the database behind it. */
  function inTurn<T>(work: () => Promise<T>) {
    const own = last.then(() => use(work))
    last = own.catch(() => {})
    return own
  }

  return {
    hasConsent: () =>
      inTurn(async () => {
        const query = 'SELECT id FROM user_alert_all WHERE alertType = ?'
        return (await phone.database.select(name, query, [agreement])).length > 0
      }),
    recordConsent: () =>
      inTurn(() =>
        phone.database.execute(
          name,
          'INSERT INTO user_alert_all (alertType, alertText, textType, countNum, isAlert, alertDate) VALUES (?, ?, ?, ?, ?, ?)',
          [agreement, '用户服务协议及隐私政策', 'string', 1, 1, Date.now()],
        ),
      ),
  }
}
