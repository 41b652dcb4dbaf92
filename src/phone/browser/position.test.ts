import { expect, it, onTestFinished, vi } from 'vitest'
import { createBrowserPosition } from './position'

it.each([
  [1, 'refused'],
  [2, 'weak'],
])('takes a browser that answers %i for a position that is %s', async (code, reason) => {
  const getCurrentPosition = (_: unknown, fail: (error: { code: number }) => void) => fail({ code })
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } })
  onTestFinished(() => void vi.unstubAllGlobals())
  await expect(createBrowserPosition({}).take()).rejects.toMatchObject({ reason })
})
