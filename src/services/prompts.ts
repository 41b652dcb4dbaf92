import type { App } from '@/core/app'

/** Answered prompts, kept in the phone's database, which outlives sign-out. */
async function withPrompts<T>({ phone, settings }: App, work: (database: string) => Promise<T>): Promise<T> {
  const [{ name, url }] = settings.databaseList
  if (!phone.database.isOpen(name)) await phone.database.open(name, url)
  try {
    await phone.database.execute(name, settings.tableList[0].create)
    return await work(name)
  } finally {
    await phone.database.close(name)
  }
}

const agreement = 1

/** Whether the service agreement and privacy policy were accepted on this phone. */
export const hasConsent = (app: App) =>
  withPrompts(app, async name => {
    const rows = await app.phone.database.select(name, 'SELECT id FROM user_alert_all WHERE alertType = ?', [agreement])
    return rows.length > 0
  })

export const recordConsent = (app: App) =>
  withPrompts(app, name =>
    app.phone.database.execute(
      name,
      'INSERT INTO user_alert_all (alertType, alertText, textType, countNum, isAlert, alertDate) VALUES (?, ?, ?, ?, ?, ?)',
      [agreement, '用户服务协议及隐私政策', 'string', 1, 1, Date.now()],
    ),
  )
