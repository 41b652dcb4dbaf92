/*
 * Opens a chooser, gives its hidden input files by hand, fires one event and compares what the
 * promise resolves to.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { chooseFiles } from './chooseFiles'

const photo = new File(['a'], 'a.jpg')

it.each([
  ['the file', 'change', [photo]],
  ['none when it is dismissed', 'cancel', []],
  ['none when the web view is silent about that, and the user taps on', 'pointerdown', []],
])('gives %s', async (_, event, files) => {
  // Must come before the call, which asks for linear() at once to decide whether a tap counts.
  vi.stubGlobal('CSS', { supports: () => event !== 'pointerdown' })
  onTestFinished(() => void vi.unstubAllGlobals())
  const chosen = chooseFiles()
  const input = document.querySelector('.chosen-files')!
  Object.defineProperty(input, 'files', { value: files })
  // The event doesn't bubble, but the window's capturing listener gets it on the way down to the
  // input.
  input.dispatchEvent(new Event(event))
  expect(await chosen).toEqual(files)
})
