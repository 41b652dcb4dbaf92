import { noRoom } from '@/helpers/files'
import { createPatience } from '@/helpers/within'
import type { ByteStore } from '../database'
import type { Downloads, Files } from '../phone'

/** Some web views play no film or sound whose kind isn't named. */
const kinds: Record<string, string> = { mp4: 'video/mp4', m4a: 'audio/mp4', mp3: 'audio/mpeg', pdf: 'application/pdf' }
const kindOf = (path: string) => kinds[path.split('.').at(-1)!.toLowerCase()] ?? ''

/** Files lie beside the databases, and survive a reload. */
export function createBrowserFiles(store: ByteStore<Blob>): Files {
  const addresses = new Map<string, string>()

  return {
    async addressOf(path) {
      const content = await store.load(path)
      if (!content) return undefined
      const address = addresses.get(path) ?? URL.createObjectURL(new Blob([content], { type: kindOf(path) }))
      addresses.set(path, address)
      return address
    },
    async remove(path) {
      await store.remove(path)
      URL.revokeObjectURL(addresses.get(path) ?? '')
      addresses.delete(path)
    },
  }
}

function tellFull(error: unknown) {
  console.error(error)
  return noRoom
}

/** A line on which nothing comes for so long is lost. */
const patience = 30_000

export function createBrowserDownloads(store: ByteStore<Blob>): Downloads {
  /** What has come of files whose line broke: another try goes on from there. */
  const begun = new Map<string, Blob>()

  return {
    start(address, path, { onProgress, onChange } = {}) {
      const name = `${address} ${path}`
      const earlier = begun.get(name) ?? new Blob()
      let parts: BlobPart[] = [earlier]
      let received = earlier.size
      begun.delete(name)
      let line = new AbortController()
      let end = (_status: number) => {}
      const ended = new Promise<number>(resolve => (end = resolve))

      async function take(answer: Response, moved: () => void) {
        // A server without ranges begins again.
        if (answer.status !== 206) {
          parts = []
          received = 0
        }
        const total = received + Number(answer.headers.get('content-length'))
        onChange?.('running')
        for (const reader = answer.body!.getReader(); ;) {
          const { done, value } = await reader.read()
          moved()
          if (done) return new Blob(parts)
          parts.push(value)
          received += value.length
          if (total >= received) onProgress?.(received, total)
        }
      }

      /** The file, or the status that tells why there is none. */
      async function read(signal: AbortSignal, moved: () => void) {
        const answer = await fetch(address, { signal, headers: received ? { range: `bytes=${received}-` } : {} })
        if (!answer.ok) return answer.status
        // The server's word in place of a document says that it has none; a network's sign-in page says no more.
        return /json|html/.test(answer.headers.get('content-type') ?? '') ? 404 : take(answer, moved)
      }

      async function run() {
        const request = (line = new AbortController())
        const { signal } = request
        const waiting = createPatience(patience)
        try {
          const content = await Promise.race([read(signal, waiting.renew), waiting.end])
          if (typeof content === 'number') return end(content)
          if (signal.aborted) return
          parts = []
          received = 0
          end(await store.save(path, content).then(() => 200, tellFull))
        } catch (error) {
          if (signal.aborted) return
          request.abort()
          console.error(error)
          if (received) begun.set(name, new Blob(parts))
          end(0)
        } finally {
          waiting.stop()
        }
      }
      void run()

      return {
        pause() {
          line.abort()
          onChange?.('paused')
        },
        resume: () => void run(),
        abort: () => line.abort(),
        ended,
      }
    },
  }
}
