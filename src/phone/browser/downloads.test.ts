import { expect, it, vi } from 'vitest'
import { expectError } from '../../../tests/console'
import { createBrowserDownloads } from './downloads'

it('goes on where the line broke when the same file is asked for again', async () => {
  const saved = new Map<string, Uint8Array>()
  const asked: unknown[] = []
  const bytesOf = (text: string) => new TextEncoder().encode(text)
  const chunks = [bytesOf('half a ')]
  const breaking = new ReadableStream(
    {
      pull(line) {
        const chunk = chunks.shift()
        if (chunk) line.enqueue(chunk)
        else line.error(new TypeError('network error'))
      },
    },
    { highWaterMark: 0 },
  )
  const answers = [new Response(breaking), new Response('film', { status: 206 })]
  vi.stubGlobal('fetch', async (_address: string, { headers }: RequestInit) => {
    asked.push(headers)
    return answers.shift()
  })
  const downloads = createBrowserDownloads({
    load: async path => saved.get(path),
    save: async (path, content) => void saved.set(path, content),
    remove: async path => void saved.delete(path),
  })
  expectError('network error')
  expect(await downloads.start('http://local/film.mp4', 'film.mp4').ended).toBe(0)
  expect(await downloads.start('http://local/film.mp4', 'film.mp4').ended).toBe(200)
  expect(asked).toEqual([{}, { range: 'bytes=7-' }])
  expect(new TextDecoder().decode(saved.get('film.mp4'))).toBe('half a film')
})
