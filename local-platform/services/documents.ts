import { inflateRawSync } from 'node:zlib'
import { escapeHtml } from '@/helpers/escapeHtml'
import type { Area } from '../platform'

const isPicture = /\.(svg|png|jpe?g|gif|webp)$/i

const page = (
  content: string,
) => `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>body{margin:0}img,iframe{display:block;width:100%}iframe{height:100vh;border:0}
article{padding:24px 20px;font:16px/28px sans-serif}p{margin:0 0 12px}p:first-child{font-size:22px;font-weight:bold}</style>${content}`

/** One file of a zip archive. */
function unzip(archive: Buffer, name: string) {
  const entry = archive.lastIndexOf(name) - 46
  if (entry < 0 || archive.readUInt32LE(entry) !== 0x02014b50) return undefined
  const start = archive.readUInt32LE(entry + 42)
  const data = start + 30 + archive.readUInt16LE(start + 26) + archive.readUInt16LE(start + 28)
  const packed = archive.subarray(data, data + archive.readUInt32LE(entry + 20))
  return (archive.readUInt16LE(entry + 10) ? inflateRawSync(packed) : packed).toString()
}

/** The paragraphs of a Word file; a frame can't show one. */
async function readWord(file: Blob) {
  const text = unzip(Buffer.from(await file.arrayBuffer()), 'word/document.xml') ?? ''
  const paragraphs = text.match(/<w:p[ >].*?<\/w:p>/gs) ?? []
  return `<article>${paragraphs.map(each => `<p>${each.replace(/<[^>]+>/g, '')}</p>`).join('')}</article>`
}

/** The service that shows documents as pages. */
export const documents = {
  pages: {
    async '/xdoc'({ form: { _xdoc = '' }, platform }) {
      const address = /^https?:/.test(_xdoc) ? escapeHtml(_xdoc) : ''
      const word = /\.docx$/i.test(_xdoc) && platform.files.read(decodeURIComponent(new URL(_xdoc).pathname))
      if (word) return page(await readWord(word))
      return page(isPicture.test(address) ? `<img src="${address}">` : `<iframe src="${address}"></iframe>`)
    },
  },
} satisfies Area
