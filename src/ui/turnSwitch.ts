import type { App } from '@/core/app'
import { isDone, type Reply } from '@/core/reply'

interface StoredSwitch {
  name: string
  show(isOn: boolean): void
  store(isOn: boolean): Promise<Reply>
  /** How the server has it. */
  read(): Promise<boolean | undefined>
}

/** The switch turns at once, and back where nothing was stored. */
export async function turnSwitch(app: App, isOn: boolean, { name, show, store, read }: StoredSwitch) {
  show(isOn)
  const answer = await app
    .makeSure({
      name: `${name}: ${isOn}`,
      isSo: async () => (await read()) === isOn,
      send: () => store(isOn),
    })
    .catch(console.error)
  if (answer && isDone(answer)) return
  show(!isOn)
  app.$toast.show('更新失败！')
}
