import type { Router, RouterHistory } from 'vue-router'
import { readJson } from '@/helpers/readJson'
import type { App } from './app'

/** What the user types, by names that tell the fields of a screen apart; undefined: nothing. */
export type Typed = Record<string, { value: unknown }>
export type TypedBefore = Record<string, unknown>

interface RestartServices {
  /**
   * Phones end pages that lie in the background, also under their own camera: what the screen shown was opened for, and
   * what is typed there, waits until the page is back.
   */
  keepScreen(): void
  forgetScreen(): void
  /** What was typed when the page was ended: for the screen that comes up first, if it is the same one. */
  takeTyped(): TypedBefore
}

declare module './app' {
  interface App extends RestartServices {}
}

interface Kept {
  path: string
  state: RouterHistory['state']
  by: string
  typed: TypedBefore
}

const key = 'screenBefore'

export function createRestart(app: App, { currentRoute, options: { history } }: Router): RestartServices {
  const forgetScreen = () => sessionStorage.removeItem(key)
  let before = readKept()
  forgetScreen()

  function readKept() {
    const kept = readJson<Kept>(sessionStorage.getItem(key))
    const { location, state } = history
    if (kept?.path !== location) return undefined
    // A crash has the history forget what the screen was opened for. Another step may lead to the same path.
    if (state.leftFor === undefined) history.replace(location, kept.state)
    else if (state.position !== kept.state.position) return undefined
    return kept
  }

  function typedNow() {
    // What is on its way to the server may arrive: entered again, it would be there twice.
    const unsent = app.layers.isOpen('mask') ? [] : (app.screen.value?.unsent ?? [])
    const fields = unsent.filter(({ isEntered }) => isEntered()).flatMap(({ typed }) => Object.entries(typed))
    return Object.fromEntries(fields.map(([name, { value }]) => [name, value]))
  }

  return {
    keepScreen() {
      const { location: path, state } = history
      // While another screen is on its way, what was typed belongs to the one still shown.
      const typed = currentRoute.value.fullPath === path ? typedNow() : {}
      const kept: Kept = { path, state, by: app.me.ownNo, typed }
      sessionStorage.setItem(key, JSON.stringify(kept))
    },
    forgetScreen,
    takeTyped() {
      const { path, by, typed = {} } = before ?? {}
      before = undefined
      const isMeant = path === currentRoute.value.fullPath && by === app.me.ownNo
      if (!isMeant || !Object.keys(typed).length) return {}
      app.$toast.show('页面已重新加载，输入的文字已恢复，请检查图片和选项')
      return typed
    },
  }
}
