/*
 * Checks suffixes, the size limit and the lookup by element id with small made-up files, then the
 * decoding of a data URL and the escaping of file names in addresses.
 */
import { expect, it } from 'vitest'
import { $imgTools, checkInputFile, fileAddress, fileSizeAndFileName } from './files'

const file = (name: string, size = 1) => new File([new Uint8Array(size)], name)

// Only what follows the last dot counts, in either case: "a.pdf.exe" is no PDF, and a name without
// a dot passes for "*" alone.
it.each([
  ['a.pdf', ['.jpg', '.PDF'], true],
  ['a.b.PDF', '.pdf', true],
  ['a.pdf.exe', '.pdf', false],
  ['pdf', '.pdf', false],
  ['pdf', '*', true],
])('checks the suffix of %s against %j', (name, suffixes, isSuffix) => {
  expect(checkInputFile(file(name), suffixes)).toMatchObject({ name, isSuffix, isSize: false })
})

// The default limit is 5 MB, or 5242880 bytes, and a file of just that size still passes.
it('calls a file too large from the first byte over the limit', () => {
  const limit = 5 * 1024 * 1024
  expect(checkInputFile(file('a.mp4', limit), '*')?.isSize).toBe(false)
  expect(checkInputFile(file('a.mp4', limit + 1), '*')?.isSize).toBe(true)
  expect(checkInputFile(file('a.mp4', limit + 1), '*', 100)?.isSize).toBe(false)
})

it('finds the file by the id of its input', () => {
  const input = document.body.appendChild(document.createElement('input'))
  input.id = 'video'
  // The input exists but holds no file yet, which gives nothing rather than an error.
  expect(checkInputFile('video', '*')).toBeUndefined()
  Object.defineProperty(input, 'files', { value: [file('课程.MP4', 1024 * 512)] })
  const facts = { fileMB: 0.5, fileSize: 1024 * 512, fileName: '课程.MP4', fileSuffix: '.mp4' }
  expect(fileSizeAndFileName('video')).toEqual(facts)
  input.remove()
})

it('decodes a data URL', async () => {
  const picture = $imgTools.processData('data:image/png;base64,iVBORwD/')
  expect(picture.type).toBe('image/png')
  // 0x89, 0 and 255 would be lost or changed if the payload were handled as UTF-8 text.
  expect([...new Uint8Array(await picture.arrayBuffer())]).toEqual([0x89, 0x50, 0x4e, 0x47, 0, 255])
})

it('finds a file whose name holds signs that mean something in an address', () => {
  const path = '/file/2#滑块 50%？是?.pdf'
  const { pathname, search, hash } = new URL(fileAddress(`http://files.local${path}`))
  // A bare # or ? would end the path early, so both other parts must be empty; decoding the path
  // must give the very name back.
  expect([decodeURIComponent(pathname), search, hash]).toEqual([path, '', ''])
})
