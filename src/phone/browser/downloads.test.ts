/*
 * Runs downloads against a stubbed fetch and a store in memory, and checks the status each one
 * ends with and what was saved. Covered are a broken line, a silent one, answers that are no
 * document and a store that is full.
 */
import { expect, it, vi } from 'vitest'
import { downloadFailure } from '@/helpers/files'
import { expectError } from '../../../tests/console'
import { holdTime } from '../../../tests/timers'
import { createBrowserDownloads } from './downloads'

function createDownloads() {
  // Stands for the phone's storage, so that a test can look up what was saved under a path.
  const saved = new Map<string, Blob>()
  const downloads = createBrowserDownloads({
    load: async path => saved.get(path),
    save: async (path, content) => void saved.set(path, content),
    remove: async path => void saved.delete(path),
  })
  return { saved, downloads }
}

it('goes on where the line broke when the same file is asked for again', async () => {
  const { saved, downloads } = createDownloads()
  const asked: unknown[] = []
  const bytesOf = (text: string) => new TextEncoder().encode(text)
  const chunks = [bytesOf('half a ')]
  const breaking = new ReadableStream(
    {
      // With a high-water mark of 0 this runs only when the reader asks. Pulled ahead, the error
      // would drop the chunk still waiting in the queue.
      pull(line) {
        const chunk = chunks.shift()
        if (chunk) line.enqueue(chunk)
        else line.error(new TypeError('network error'))
      },
    },
    { highWaterMark: 0 },
  )
  // Status 206 says that the second answer holds only the rest, so it is added to the earlier
  // part.
  const answers = [new Response(breaking), new Response('film', { status: 206 })]
  vi.stubGlobal('fetch', async (_address: string, { headers }: RequestInit) => {
    asked.push(headers)
    return answers.shift()
  })
  expectError('network error')
  // A lost line ends with 0, and what has come is kept for the next start with the same address
  // and path.
  expect(await downloads.start('http://local/film.mp4', 'film.mp4').ended).toBe(0)
  expect(await downloads.start('http://local/film.mp4', 'film.mp4').ended).toBe(200)
  // "half a " is 7 bytes long, counted from 0, so the rest begins at byte 7.
  expect(asked).toEqual([{}, { range: 'bytes=7-' }])
  expect(await saved.get('film.mp4')!.text()).toBe('half a film')
})

it('ends when nothing comes for half a minute', async () => {
  holdTime()
  // This fetch never answers by itself; it fails only once its signal is aborted.
  vi.stubGlobal(
    'fetch',
    (_address: string, { signal }: { signal: AbortSignal }) =>
      new Promise((_, fail) => signal.addEventListener('abort', () => fail(new Error('aborted')))),
  )
  expectError('No answer within 30000 ms')
  const ended = vi.fn()
  // Not awaited, since it can't end before the clock is moved on below.
  void createDownloads().downloads.start('http://local/plan.pdf', 'plan.pdf').ended.then(ended)
  await vi.advanceTimersByTimeAsync(30_000)
  expect(ended).toHaveBeenCalledWith(0)
})

// Both answers come with status 200, so only their content type tells them from a document.
it.each([
  ["a server's refusal", () => Response.json({ code: 0, msg: '文件不存在' })],
  [
    "a network's sign-in page",
    () => new Response('<html>Sign in</html>', { headers: { 'content-type': 'text/html; charset=utf-8' } }),
  ],
])('keeps nothing when %s comes in place of a document', async (_, answer) => {
  const { saved, downloads } = createDownloads()
  vi.stubGlobal('fetch', async () => answer())
  expect(await downloads.start('http://local/plan.zip', 'plan.zip').ended).not.toBe(200)
  expect(saved.size).toBe(0)
})

it('tells a phone without room from a lost line', async () => {
  const full = async () => {
    throw new Error('QuotaExceededError')
  }
  vi.stubGlobal('fetch', async () => new Response('film'))
  expectError('QuotaExceededError')
  // The line is sound here and saving fails, which must give a status of its own instead of 0.
  const { start } = createBrowserDownloads({ load: async () => undefined, save: full, remove: full })
  expect(downloadFailure(await start('http://local/film.mp4', 'film.mp4').ended)).toContain('空间不足')
})
