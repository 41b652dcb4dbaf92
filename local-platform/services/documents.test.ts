/*
 * Checks that office documents are shown as pages: it packs tiny archives by hand, stores them as
 * uploaded files and asks the document service for them by address.
 */
import { expect, it } from 'vitest'
import { createPlatform } from '../createPlatform'

/** An archive of unpacked files. */
function zip(files: Record<string, string>) {
  // Writes just the parts of the format that the reader looks at: local headers with the contents,
  // then the central directory, with no end record. The compression method stays 0, so texts are
  // stored as they are.
  let bodies = Buffer.alloc(0)
  const heads = Object.entries(files).map(([name, text]) => {
    const body = Buffer.concat([Buffer.alloc(30), Buffer.from(name + text)])
    body.writeUInt16LE(name.length, 26)
    const head = Buffer.concat([Buffer.alloc(46), Buffer.from(name)])
    head.writeUInt32LE(0x02014b50)
    head.writeUInt32LE(Buffer.byteLength(text), 20)
    // The offset of this file's local header, taken before its body is added.
    head.writeUInt32LE(bodies.length, 42)
    bodies = Buffer.concat([bodies, body])
    return head
  })
  return Buffer.concat([bodies, ...heads])
}

// The table covers a shared string (index 1 is ABS), a cell B1 that is missing, a formula whose
// text must not show, and an empty cell. The slides mix an a:pPr into a:p, and the extension is in
// capitals.
it.each<[name: string, files: Record<string, string>, shown: string]>([
  [
    '料温.xlsx',
    {
      'xl/sharedStrings.xml': '<sst><si><t>材料</t></si><si><t>ABS</t></si></sst>',
      'xl/worksheets/sheet1.xml':
        '<row r="1"><c r="A1" t="s"><v>1</v></c><c r="C1"><f>A2*2</f><v>220</v></c><c r="D1" s="2"/></row>',
    },
    '<tr><td>ABS</td><td></td><td>220</td><td></td></tr>',
  ],
  [
    '讲义.PPTX',
    {
      'ppt/slides/slide1.xml': '<a:p><a:pPr/><a:r><a:t>分型面</a:t></a:r></a:p>',
      'ppt/slides/slide2.xml': '<a:p><a:t>排位</a:t></a:p>',
    },
    '<p>分型面</p><p>排位</p>',
  ],
  ['旧讲义.ppt', {}, '请下载后查看'],
])('shows %s as a page', async (name, files, shown) => {
  const platform = createPlatform()
  platform.files.put('durazad', name, new File([zip(files)], name))
  const address = `http://local/file/durazad/${encodeURIComponent(name)}`
  const { body } = await platform.call('/xdoc', [['_xdoc', address]])
  expect(body).toContain(shown)
})
