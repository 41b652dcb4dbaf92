import {
  getDocument,
  GlobalWorkerOptions,
  type PDFDocumentProxy,
  type RenderTask,
} from 'pdfjs-dist/legacy/build/pdf.mjs'
import worker from './pdfWorker?worker&url'

GlobalWorkerOptions.workerSrc = worker

/** Copies a picture that stands on several pages. */
function copyPicture<Picture extends { bitmap?: ImageBitmap }>(picture: Picture) {
  const { bitmap } = picture
  if (!bitmap) return { ...picture }
  const canvas = new OffscreenCanvas(bitmap.width, bitmap.height)
  canvas.getContext('2d')!.drawImage(bitmap, 0, 0)
  return { ...picture, bitmap: canvas.transferToImageBitmap() }
}
// Older web views don't know it, and documents need it for nothing else.
if (!('structuredClone' in globalThis)) Object.assign(globalThis, { structuredClone: copyPicture })

/** Has at hand what reads documents, for when there is no network. */
export async function keepReader() {
  if (GlobalWorkerOptions.workerSrc !== worker) return
  const answer = await fetch(worker)
  if (answer.ok) GlobalWorkerOptions.workerSrc = URL.createObjectURL(await answer.blob())
}

const helpers = import.meta.glob<string>(
  [
    '/node_modules/pdfjs-dist/cmaps/*.bcmap',
    '/node_modules/pdfjs-dist/standard_fonts/*.{pfb,ttf}',
    '/node_modules/pdfjs-dist/wasm/*.wasm',
  ],
  { query: '?url&no-inline', import: 'default' },
)

/** Character maps and fonts that a document may leave out are files of the app's own: they are there without a network. */
class PackagedData {
  async fetch({ kind, filename }: { kind: string; filename: string }) {
    const find = Object.entries(helpers).find(([path]) => path.endsWith(`/${filename}`))
    if (!find) throw new Error(`${kind} ${filename} isn't packaged`)
    const answer = await fetch(await find[1]())
    return new Uint8Array(await answer.arrayBuffer())
  }
}

export const openPdf = (address: string) =>
  getDocument({ url: address, BinaryDataFactory: PackagedData, useWorkerFetch: false })

export type PdfDocument = PDFDocumentProxy
export type { RenderTask }
