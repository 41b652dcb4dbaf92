/*
 * Runs the editor on stored markup and compares the markup that comes back through the model. The
 * upload answers with the file's name, so a picture can be recognised by its src. Each test waits
 * for the editable field first, as the editor comes later than the rest of the screen.
 */
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { mountScreen } from '../../../tests/mountScreen'
import RichText from './RichText.vue'

async function openEditor(stored: string) {
  const html = ref(stored)
  const screen = mountScreen(() => () => {
    const upload = (picture: File) => Promise.resolve(picture.name)
    return h(RichText, {
      label: '内容',
      upload,
      modelValue: html.value,
      'onUpdate:modelValue': to => (html.value = to),
    })
  })
  // Read ahead of the wait below, while the textbox shows the stored text without the editor.
  const early = document.querySelector('[role=textbox]')!.textContent
  const field = await vi.waitUntil(() => document.querySelector<HTMLElement>('[contenteditable]'))
  return {
    html,
    field,
    /** What can be read before the editor has come. */
    early,
    settle: screen.settle,
    tap: screen.tap,
    async add(name: string) {
      await screen.tap('插入图片')
      const input = document.querySelector<HTMLInputElement>('.chosen-files')!
      // A script can't give an input a plain array as its files, so the property is put over the
      // element's own.
      Object.defineProperty(input, 'files', { value: [new File(['x'], name)] })
      input.dispatchEvent(new Event('change'))
      await screen.settle()
    },
    async tapPicture(at: number) {
      document.querySelectorAll<HTMLElement>('[contenteditable] img')[at]!.click()
      await screen.settle()
    },
  }
}

// The plus marks where the three pictures must stand: in the line itself, or in a new line below a
// table.
it.each([
  ['热嘴', '<div>热嘴+</div>'],
  ['<p>热嘴</p><table><tbody><tr><td>甲</td></tr></tbody></table>', '</table><p>+<br></p>'],
])('puts each picture behind the last one in %s', async (stored, end) => {
  const { html, add } = await openEditor(stored)
  for (const name of ['1.png', '2.png', '3.png']) await add(name)
  const pictures = '<img src="1.png"><img src="2.png"><img src="3.png">'
  expect(html.value.replaceAll(/ style="[^"]*"/g, '')).toContain(end.replace('+', pictures))
})

it('takes the picture away that was tapped, and puts the next one there', async () => {
  const { html, tap, add, tapPicture } = await openEditor('<p><img src="1.png"><img src="2.png"><img src="3.png"></p>')
  await tapPicture(1)
  await tap('插入图片')
  await add('4.png')
  expect(html.value.match(/\d\.png/g)).toEqual(['1.png', '4.png', '3.png'])
})

it('keeps what other clients have written, until and after it is changed', async () => {
  const stored = '<center>一</center><p><font color="red" style="font-size: 20px;">\u200B二</font></p>'
  const { html, field, early, settle, add } = await openEditor(stored)
  expect(early).toBe('一二')
  field.focus()
  await settle()
  field.blur()
  await settle()
  // Letter for letter, with the blank of no width: focus and blur alone must write nothing back.
  expect(html.value).toBe(stored)
  await add('1.png')
  for (const look of ['text-align: center', 'color: red', 'font-size: 20px']) expect(html.value).toContain(look)
})

it('makes no list of a line that begins with a number', async () => {
  const { html, field, settle } = await openEditor('<p>1.</p>')
  // A blank typed behind "1." is what commonly starts a numbered list in an editor.
  field.dispatchEvent(new KeyboardEvent('keydown', { key: ' ' }))
  await settle()
  expect(html.value).toBe('<p>1.</p>')
})
