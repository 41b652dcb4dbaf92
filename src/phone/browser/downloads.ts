import type { Downloads } from '../phone'

async function readAll(answer: Response, onProgress: (received: number, total: number) => void) {
  const total = Number(answer.headers.get('content-length'))
  const reader = answer.body!.getReader()
  const parts: Uint8Array<ArrayBuffer>[] = []
  for (let received = 0; ;) {
    const { done, value } = await reader.read()
    if (done) return new Blob(parts)
    parts.push(value)
    received += value.length
    if (total) onProgress(received, total)
  }
}

export const browserDownloads: Downloads = {
  async start(address, onProgress = () => {}) {
    try {
      const answer = await fetch(address)
      if (!answer.ok) return { status: answer.status, file: '' }
      return { status: answer.status, file: URL.createObjectURL(await readAll(answer, onProgress)) }
    } catch {
      return { status: 0, file: '' }
    }
  },
}
