import type { Send } from './request'

/** fetch() hands an answer over later than this, and doesn't tell how far an upload is. */
export const send: Send = (address, { method, body, signal, moved }) =>
  new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    if (moved) {
      request.upload.onprogress = ({ loaded, total }) => moved(loaded, total)
      request.onprogress = () => moved(0, 0)
    }
    request.onload = () => {
      const { status, responseText } = request
      resolve({ ok: status >= 200 && status < 300, status, text: async () => responseText })
    }
    request.onerror = request.onabort = () => reject(new TypeError('Failed to fetch'))
    signal?.addEventListener('abort', () => request.abort())
    request.open(method!, address)
    request.withCredentials = true
    request.send(body as FormData | null)
  })
