/*
 * Checks when typed text outlives a page that was ended in the background, and when it must not. A
 * case opens a screen, types, emits `background` on the phone and starts the app anew with
 * reloadApp(); then it reads the fields from the document. What happens between `background` and
 * the reload, or where the page comes back, decides whether the text may return.
 */
import { expect, it } from 'vitest'
import type { RouteName } from '@/core/routes'
import { createPlatform } from '../../local-platform/createPlatform'
import { openApp, reloadApp } from '../../tests/openApp'

const { resumes, posts } = createPlatform().db
const resume = resumes.find(({ craftsmanId }) => craftsmanId === '1001')!
const keys = { resumesEditInfoId: resume.id, dynamicDetailId: posts[0]!.id }

type Client = Awaited<ReturnType<typeof openApp>>
const words = '今天试模'

const typed = () =>
  [...document.querySelectorAll<HTMLInputElement>('.host input, .host textarea')].map(({ value }) => value)

async function write(route: RouteName, label: string) {
  const client = await openApp(route, { as: 'buyer', keys })
  await client.fill(label, words)
  return client
}

it.each<[RouteName, label: string]>([
  ['createDynamicContent', '动态内容'],
  ['createGoods', '请输入规格名称'],
  // What the record says comes later.
  ['resumesEditInfo', '简历名称'],
])('%s has what was typed there when the phone ended the page under its camera', async (route, label) => {
  const client = await write(route, label)
  client.phone.emit('background')
  const before = typed()
  // Without this, two forms that are both empty would pass the comparison after the reload.
  expect(before).toContain(words)
  const { app, phone, settle, tap, text } = await reloadApp(client)
  expect(typed()).toEqual(before)
  expect(text()).toContain('输入的文字已恢复')
  phone.pressBack()
  await settle()
  await tap('离开')
  // takeTyped() hands the text out once and then lets go of it, so the same screen opened a second
  // time begins empty.
  await app.push(route)
  await settle()
  expect(typed()).not.toContain(words)
})

it('shows the record again that the screen was opened for, not the one that was opened last', async () => {
  const client = await openApp('my', { as: 'buyer' })
  await client.app.open('resumesEditInfo', { Id: String(resume.id), Name: '' })
  await client.settle()
  // Points the stored id at another resume of the same person, as if that one had been opened
  // since.
  localStorage.resumesEditInfoId = resumes.find(({ craftsmanId, id }) => craftsmanId === '1001' && id !== resume.id)!.id
  client.phone.emit('background')
  await reloadApp(client)
  expect(typed()).toContain(resume.resumeName)
})

it.each<[string, change: (client: Client) => void]>([
  ['that the user has come back to', ({ phone }) => phone.emit('foreground')],
  ['that another account opens', ({ app }) => app.storage.setAll({ Version: 1, companyNo: '2001' })],
  [
    'whose answer was on its way',
    ({ app, phone }) => {
      // With the mask open, what was typed counts as on its way, so the second `background` keeps
      // the screen without any text.
      app.maskShow()
      phone.emit('background')
    },
  ],
])('begins a form empty %s', async (_name, change) => {
  const client = await write('createDynamicContent', '动态内容')
  client.phone.emit('background')
  change(client)
  await reloadApp(client)
  expect(typed()).not.toContain(words)
})

it('begins a form empty that is opened again from another screen', async () => {
  const client = await write('createDynamicContent', '动态内容')
  client.phone.emit('background')
  // The page comes back on `my`, so the kept path doesn't match and the text is gone before the
  // form is opened again.
  const { app, settle } = await reloadApp({ ...client, route: () => 'my' })
  await app.push('createDynamicContent')
  await settle()
  expect(typed()).not.toContain(words)
})

it('shows nothing of it on another screen that the page started anew for', async () => {
  const client = await write('createDynamicContent', '动态内容')
  // Moves the history without the router: the address is already userHelp while the current route
  // is still the form. keepScreen() sees that the two differ and keeps no text under the new path.
  client.router.options.history.push('/userHelp')
  client.phone.emit('background')
  const { text } = await reloadApp({ ...client, route: () => 'userHelp' })
  expect(text()).not.toContain('输入的文字已恢复')
})
