/*
 * Sends through fetch unless the caller passes `moved`; then XMLHttpRequest carries the request,
 * and its answer gets the same ok, status and text() that fetch's has.
 */
import type { Send } from './request'

/** fetch() doesn't tell how far an upload is. */
export const sendWatched: Send = (address, { moved, ...request }) =>
  moved ? upload(address, { moved, ...request }) : fetch(address, request)

function upload(address: string, { method, body, signal, moved }: Parameters<Send>[1]) {
  return new Promise<Awaited<ReturnType<Send>>>((resolve, reject) => {
    const request = new XMLHttpRequest()
    const tell = ({ loaded, total }: ProgressEvent) => moved!(loaded, total)
    request.upload.onprogress = tell
    // Bytes of the answer count as 0 of 0, so they never mix with the upload's.
    request.onprogress = () => moved!(0, 0)
    request.onload = () => {
      const { status, responseText } = request
      // Any HTTP status resolves: 404 gives ok false.
      resolve({ ok: status >= 200 && status < 300, status, text: async () => responseText })
    }
    request.onerror = request.onabort = () => reject(new TypeError('Failed to send'))
    signal?.addEventListener('abort', () => request.abort())
    request.open(method!, address)
    request.send(body as FormData)
  })
}
