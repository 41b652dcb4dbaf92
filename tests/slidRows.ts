import type { openApp } from './openApp'

/** Taps a button of a row that slides, by a text in that row or its place in the list. */
export async function tapRow({ settle }: Awaited<ReturnType<typeof openApp>>, row: string | number, name: string) {
  const rows = [...document.querySelectorAll('.sliding-rows li')]
  const meant = typeof row === 'number' ? rows[row] : rows.find(({ textContent }) => textContent.includes(row))
  const buttons = meant!.querySelectorAll<HTMLElement>('.strip button')
  ;[...buttons].find(({ textContent }) => textContent.trim() === name)!.click()
  await settle()
}
