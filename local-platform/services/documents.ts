/*
 * Turns the address of a document into a page that shows it. Word, PowerPoint and Excel files held
 * by the platform are unzipped in memory and reduced to paragraphs or a table by the reader for
 * their extension. Old formats get a note to download them, and everything else is embedded by its
 * address, as a picture or in a frame.
 */
import { inflateRawSync } from 'node:zlib'
import { escapeHtml } from '@/helpers/escapeHtml'
import type { Area } from '../platform'

const isPicture = /\.(svg|png|jpe?g|gif|webp)$/i

const page = (
  content: string,
) => `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>body{margin:0}img,iframe{display:block;width:100%}iframe{height:100vh;border:0}
article{padding:24px 20px;font:16px/28px sans-serif}p{margin:0 0 12px}p:first-child{font-size:22px;font-weight:bold}
table{border-collapse:collapse}td{padding:4px 12px;border:1px solid #ddd}</style>${content}`

/** One file of a zip archive. */
function unzip(archive: Buffer, name: string) {
  // The central directory stands at the end of an archive, so the last mention of a name is there,
  // after the 46 fixed bytes of its entry. A name that isn't found gives -1 - 46, which is below
  // 0.
  const entry = archive.lastIndexOf(name) - 46
  if (entry < 0 || archive.readUInt32LE(entry) !== 0x02014b50) return undefined
  const start = archive.readUInt32LE(entry + 42)
  // The local header repeats the name and may have extra data of another length than the
  // directory's, so both lengths are read here, behind its 30 fixed bytes.
  const data = start + 30 + archive.readUInt16LE(start + 26) + archive.readUInt16LE(start + 28)
  const packed = archive.subarray(data, data + archive.readUInt32LE(entry + 20))
  // Method 0 is stored as it is; any other is taken for deflate.
  return (archive.readUInt16LE(entry + 10) ? inflateRawSync(packed) : packed).toString()
}

/**
 * Entities stay encoded, as the text goes into HTML again.
 */
const plain = (xml: string) => xml.replace(/<[^>]+>/g, '')
/**
 * A tag name must be followed by a space or its end, so a:p doesn't match a:pPr. Elements without
 * content count too.
 */
const elements = (xml: string | undefined, tag: string) =>
  xml?.match(new RegExp(`<${tag}(?: [^>]*?)?(?:/>|>.*?</${tag}>)`, 'gs')) ?? []
const paragraphs = (xml: string | undefined, tag: string) => elements(xml, tag).map(each => `<p>${plain(each)}</p>`)

type Unzip = (name: string) => string | undefined

function* readSlides(unzip: Unzip) {
  // Slides are read by number until one is missing.
  for (let at = 1, slide; (slide = unzip(`ppt/slides/slide${at}.xml`)); at++) yield* paragraphs(slide, 'a:p')
}

/** From "A" on; cells that hold nothing may be missing between the others. */
const columnOf = (cell: string) =>
  [...(/ r="([A-Z]+)/.exec(cell)?.[1] ?? '')].reduce((column, letter) => column * 26 + letter.charCodeAt(0) - 64, 0)

function readTable(unzip: Unzip) {
  const texts = elements(unzip('xl/sharedStrings.xml'), 'si').map(plain)
  const rows = elements(unzip('xl/worksheets/sheet1.xml'), 'row').map(row => {
    const cells: string[] = []
    for (const cell of elements(row, 'c')) {
      // A formula stands beside its result in the cell; without this its text would run into the
      // value.
      const value = plain(cell.replace(/<f.*<\/f>/s, ''))
      // Cell C1 is column 3 and goes to index 2, leaving a hole for a missing B1; AA would be 1 *
      // 26 + 1 = 27. A cell without a reference follows the last one. For type "s" the value is an
      // index into the shared strings.
      cells[(columnOf(cell) || cells.length + 1) - 1] = / t="s"/.test(cell) ? texts[Number(value)]! : value
    }
    // Array.from visits holes as undefined, which become empty cells; map would skip them and
    // shift the columns.
    return `<tr>${Array.from(cells, (value = '') => `<td>${value}</td>`).join('')}</tr>`
  })
  return ['<table>', ...rows, '</table>']
}

/** The texts of what a frame can't show; older formats keep theirs to themselves. */
const readers: Record<string, (unzip: Unzip) => Iterable<string>> = {
  docx: unzip => paragraphs(unzip('word/document.xml'), 'w:p'),
  pptx: readSlides,
  xlsx: readTable,
  ...Object.fromEntries(['doc', 'ppt', 'xls'].map(kind => [kind, () => ['该格式无法预览，请下载后查看']])),
}

/** The service that shows documents as pages. */
export const documents = {
  pages: {
    async '/xdoc'({ form: { _xdoc = '' }, platform }) {
      const address = /^https?:/.test(_xdoc) ? escapeHtml(_xdoc) : ''
      const read = readers[_xdoc.slice(_xdoc.lastIndexOf('.') + 1).toLowerCase()]
      // Only the path counts, whatever the host. A file that isn't stored here falls through to
      // the frame below.
      const file = read && platform.files.read(decodeURIComponent(new URL(_xdoc).pathname))
      if (file) {
        const archive = Buffer.from(await file.arrayBuffer())
        return page(`<article>${[...read(name => unzip(archive, name))].join('')}</article>`)
      }
      return page(isPicture.test(address) ? `<img src="${address}">` : `<iframe src="${address}"></iframe>`)
    },
  },
} satisfies Area
