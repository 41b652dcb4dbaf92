import { format } from 'node:util'
import type { TestContext } from 'vitest'

let expected: string[] = []

/** Lets the running test log an error or a warning that holds this text; any other fails it. */
export const expectError = (text: string) => void expected.push(text)

export function watchConsole({ onTestFinished }: TestContext) {
  const logged: string[] = []
  const log = (...words: unknown[]) => void logged.push(format(...words))
  const { error, warn } = console
  expected = []
  Object.assign(console, { error: log, warn: log })

  onTestFinished(() => {
    Object.assign(console, { error, warn })
    const surprises = logged.filter(line => !expected.some(text => line.includes(text)))
    if (surprises.length) throw new Error(`The console says:\n${surprises.join('\n')}`)
  })
}
