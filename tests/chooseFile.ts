import type { openApp } from './openApp'

/** Taps a row of a form, and gives it the file that the user chooses. */
export async function chooseFile(screen: Awaited<ReturnType<typeof openApp>>, row: string, file: File) {
  await screen.tap(row)
  const input = document.querySelector<HTMLInputElement>('.chosen-files')!
  Object.defineProperty(input, 'files', { value: [file] })
  input.dispatchEvent(new Event('change'))
  await screen.settle()
}
