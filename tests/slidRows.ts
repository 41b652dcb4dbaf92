import type { openApp } from './openApp'

/** Taps a button of a row that slides, by the row's place in the list. */
export async function tapRow({ settle }: Awaited<ReturnType<typeof openApp>>, at: number, name: string) {
  const buttons = document.querySelectorAll('.sliding-rows li')[at]!.querySelectorAll<HTMLElement>('.strip button')
  ;[...buttons].find(({ textContent }) => textContent.trim() === name)!.click()
  await settle()
}
