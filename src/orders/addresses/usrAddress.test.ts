/*
 * Drives the address book screen as a buyer against a local platform and compares what it shows
 * with the platform's database. The tests cover the order of the list, adding, editing and
 * deleting, and then failures: a refused save, an address deleted elsewhere and answers that get
 * lost. Counts rest on a seed of four addresses, three of them the buyer's.
 */
import { expect, it } from 'vitest'
import { openApp, type OpenOptions } from '../../../tests/openApp'
import { tapRow } from '../../../tests/slidRows'

/**
 * The options come last, so a test can replace the default user.
 */
const open = (options: OpenOptions = {}) => openApp('usrAddress', { as: 'buyer', ...options })
type Screen = Awaited<ReturnType<typeof open>>

/**
 * Fields are filled one after the other, in the order in which the object names them.
 */
async function fillIn(screen: Screen, fields: Record<string, string>) {
  for (const [label, value] of Object.entries(fields)) await screen.fill(label, value)
}
const sheet = () => document.querySelector<HTMLElement>('.sheet')!
/**
 * The label must exist within the sheet; a missing one throws instead of giving an empty text.
 */
const typed = (label: string) => document.querySelector<HTMLInputElement>(`.sheet [aria-label="${label}"]`)!.value

async function chooseRegion(screen: Screen) {
  await screen.tap('城市')
  await screen.until(() => screen.text().includes('北京市'))
  // The first option is tapped at each level until the picker closes, so the number of levels
  // needn't be known.
  while (screen.app.layers.isOpen('dataPicker')) {
    document.querySelector<HTMLElement>('.option')!.click()
    await screen.settle()
  }
}

it('lists the default address first, and others that the server marks too as ordinary ones', async () => {
  const screen = await open({
    // All of the buyer's addresses are marked as default, yet the screen may tag only one.
    seed: db => db.addresses.forEach(row => (row.status = row.craftsmanId === '1001' ? 10 : 1)),
  })
  const names = [...document.querySelectorAll('.sliding-rows b')].map(title => title.textContent)
  expect(document.querySelectorAll('.tag')).toHaveLength(1)
  expect(names).toEqual(['林工', '林工', '张师傅'])
  expect(screen.text()).toContain('天山区幸福路1-3号')
})

it('checks and saves a new address, which takes the default over', async () => {
  const screen = await open()
  await screen.tap('添加')
  await screen.tap('确定')
  // Nothing is filled in yet, and the complaint is about the city, the first field to be checked.
  expect(screen.app.$toast.text.value).toBe('请选择城市')
  await chooseRegion(screen)
  // The hyphen in A栋-3楼 is deliberate: region and detail are also joined by one. The phone number
  // is wrong on purpose, to reach the format check once all fields are filled.
  await fillIn(screen, { 详细地址: 'A栋-3楼', 姓名: '王工', 电话: '12800001001' })
  await screen.tap('确定')
  expect(screen.app.$toast.text.value).toBe('电话格式不正确，请重新输入')
  await screen.fill('电话', '13800001009')
  await screen.tap('设为默认地址')
  await screen.tap('确定')
  const [sent] = screen.sentTo('/yUsr1010/addUsrAdds')
  // The empty id marks a new address, and companyNo stays empty because the book belongs to the
  // person.
  expect(sent).toMatchObject({ addrstate: '10', userAddressId: '', craftsmanId: '1001', companyNo: '' })
  const book = screen.platform.db.addresses.filter(({ craftsmanId }) => craftsmanId === '1001')
  // Only the new address may keep status 10, so the earlier default must have lost it.
  expect(book.filter(({ status }) => status === 10).map(({ realname }) => realname)).toEqual(['王工'])
  expect(book.at(-1)!.address).toMatch(/^北京市 .*-A栋-3楼$/)
  expect(screen.text()).toMatch(/王工13800001009默认/)
})

it('never overwrites the address of a cancelled edit', async () => {
  const screen = await open()
  await tapRow(screen, '张师傅', '编辑')
  // The detail has a hyphen of its own and must come back whole, not cut at 幸福路1.
  expect(typed('详细地址')).toBe('幸福路1-3号')
  await screen.tap('取消')
  await screen.tap('添加')
  expect([typed('详细地址'), typed('姓名')]).toEqual(['', ''])
  await chooseRegion(screen)
  await fillIn(screen, { 详细地址: '1号', 姓名: '王工', 电话: '13800001009' })
  await screen.tap('确定')
  // An id left over from the cancelled edit would show up here and overwrite 张师傅; the count of
  // five below confirms an added record.
  expect(screen.sentTo('/yUsr1010/addUsrAdds')).toMatchObject([{ userAddressId: '' }])
  expect(screen.platform.db.addresses).toHaveLength(5)
})

it('keeps what was typed when saving fails', async () => {
  const screen = await open()
  await tapRow(screen, '张师傅', '编辑')
  await screen.fill('姓名', '张工')
  // The save fails once, so the second tap on 确定 goes through with the same input.
  screen.platform.delays.push({ path: '/yUsr1010/addUsrAdds', status: 500, times: 1 })
  await screen.tap('确定')
  expect(typed('姓名')).toBe('张工')
  await screen.tap('确定')
  expect(screen.sentTo('/yUsr1010/addUsrAdds').at(-1)).toMatchObject({ userAddressId: '3003', userName: '张工' })
  expect(screen.text()).toContain('张工')
  // A closed sheet stays in the document, hidden, so its style is checked and not its absence.
  expect(sheet().style.display).toBe('none')
})

it('asks before it deletes', async () => {
  const screen = await open()
  await tapRow(screen, '张师傅', '删除')
  await screen.tap('取消')
  await tapRow(screen, '张师傅', '删除')
  // The phone's back button must count as a refusal, just like 取消.
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.platform.db.addresses).toHaveLength(4)
  await tapRow(screen, '张师傅', '删除')
  await screen.tap('确定')
  expect(screen.text()).not.toContain('张师傅')
  expect(screen.platform.db.addresses).toHaveLength(3)
})

it.each([
  ['编辑', '地址不存在'],
  ['删除', '删除成功！'],
])('shows an address no longer that another phone has deleted, after a tap on %s', async (button, said) => {
  const screen = await open()
  const { db } = screen.platform
  // The record vanishes from the database behind the screen's back, while the list still shows it.
  db.addresses = db.addresses.filter(({ realname }) => realname !== '张师傅')
  await tapRow(screen, '张师傅', button)
  if (button === '删除') await screen.tap('确定')
  // Editing needs the record and reports it missing; deleting has reached its goal already and
  // reports success.
  expect(screen.app.$toast.text.value).toBe(said)
  expect(screen.text()).not.toContain('张师傅')
})

it('adds and deletes an address once, though the answers get lost', async () => {
  const screen = await open()
  const count = () => screen.platform.db.addresses.length
  await screen.tap('添加')
  await chooseRegion(screen)
  await fillIn(screen, { 详细地址: '1号', 姓名: '王工', 电话: '13800001009' })
  // The server does the work, but its answers to adding and deleting are lost.
  screen.losing.push('/yUsr1010/addUsrAdds', '/yUsr1010/deleteUsrAddr')
  // The book can't be read once either, so the first save stays unconfirmed: the sheet remains
  // open although the fifth address exists.
  screen.platform.delays.push({ path: '/yUsr1010/queryUsrAddr', status: 500, times: 1 })
  await screen.tap('确定')
  expect([sheet().style.display, count()]).toEqual(['', 5])
  // From here answers to adding arrive again, while those to deleting are still lost.
  screen.losing.shift()
  await screen.tap('确定')
  // The second save must find the address made by the first, by its name, phone and text, and so
  // the count stays at five.
  expect([sheet().style.display, count()]).toEqual(['none', 5])
  await tapRow(screen, '王工', '删除')
  await screen.tap('确定')
  // With the answer lost, success can only be told from the book, where the address is gone.
  expect([screen.app.$toast.text.value, count()]).toEqual(['删除成功！', 4])
})
