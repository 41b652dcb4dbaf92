/*
 * Drives the display screens of a company and its brief in a running app, and compares what the
 * screen says with the requests sent and the rows in the platform's database. Failures are staged:
 * an entry in delays replaces an answer, an entry in losing lets the server act but drops its
 * answer. Both have to be queued before the request goes out.
 */
import { expect, it, test, vi } from 'vitest'
import { openApp } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'
import { tapRow } from '../../tests/slidRows'

it.each([
  ['productsList', '产品名称', '请选择产品图片', '请输入产品名称', 1],
  ['officeEnvList', '企业环境名称', '请选择企业环境图片', '请选择企业环境', 4],
] as const)('adds, changes and deletes entries of %s', async (list, name, noPicture, noName, kind) => {
  const screen = await openApp(list, { as: 'company' })
  const { platform } = screen
  // Filters anew on each call, so it sees what a save or a delete has changed since.
  const own = () =>
    platform.db.stations.filter(({ companyNo, stationType }) => companyNo === '2001' && stationType === kind)
  const before = own().length

  // The first one is public.
  await tapRow(screen, 0, '编辑')
  expect(screen.text()).toContain('请先禁用再进行编辑！')
  await screen.tap('确定')
  await tapRow(screen, 0, '删除')
  expect(screen.text()).toContain('请先禁用再进行删除！')
  await screen.tap('确定')
  await tapRow(screen, 0, '禁用')
  await tapRow(screen, 0, '编辑')
  await screen.fill(name, '新名称')
  await screen.tap('保存')
  expect(screen.route()).toBe(list)
  expect(screen.sentTo('/compStation/updateProducts')[0]).toMatchObject({ isChange: '0', stationType: String(kind) })
  expect(own()[0]).toMatchObject({ productName: '新名称', state: 0, imgName: expect.stringContaining('.svg') })
  expect(screen.text()).toContain('新名称')
  await tapRow(screen, 0, '删除')
  expect(own()).toHaveLength(before - 1)

  await screen.tap('添加')
  await screen.tap('保存')
  expect(screen.text()).toContain(noPicture)
  await givePicture(screen, '点击此处上传图片')
  await screen.tap('保存')
  expect(screen.text()).toContain(noName)
  await screen.fill(name, '又一个')
  // The server stores it, but its answer gets lost.
  screen.losing.push('/compStation/add')
  await screen.tap('保存')
  expect(screen.sentTo('/compStation/add')).toHaveLength(1)
  // One entry deleted and one added bring the count back to where it began; a second insert after
  // the lost answer would make it one more.
  expect([screen.route(), own().length]).toEqual([list, before])
})

test('a display that could not be read cannot be written over', async () => {
  const screen = await openApp('eCreateProducts', {
    as: 'company',
    // Queued while seeding, as the editor asks for its record on opening.
    seed: (_db, platform) => platform.delays.push({ path: '/compStation/queryProductsById', answer: null, times: 1 }),
  })
  expect(screen.text()).toContain('获取信息失败')
  expect(screen.text()).not.toContain('保存')
})

test('keeps the brief in its markup, and a refused one on the screen', async () => {
  const screen = await openApp('eCreateTeamBrief', { as: 'company' })
  const field = await vi.waitUntil(() => document.querySelector('[contenteditable]'))
  const write = async (markup: string) => {
    field.innerHTML = markup
    await screen.settle()
    await screen.tap('保存')
  }
  expect(field.querySelector('b')?.textContent).toBe('精密注塑模具')
  // Two lines with nothing but a break and a hard space count as empty, though the markup isn't.
  await write('<div><br></div><div>&nbsp;</div>')
  expect(screen.text()).toContain('请输入企业简介')
  expect(screen.sentTo('/y1012/editUsrCompanyCenter')).toHaveLength(0)

  // The refusal holds for one call, so the second save gets through with the same markup.
  screen.platform.delays.push({ path: '/y1012/editUsrCompanyCenter', answer: { code: 0, msg: '含有敏感词' }, times: 1 })
  await write('<div>第一行</div><div>第二行</div>')
  expect(screen.text()).toContain('含有敏感词')
  expect(field.textContent).toBe('第一行第二行')
  await screen.tap('保存')
  expect(screen.text()).toContain('已保存')
  expect(screen.platform.db.companies.find(({ companyId }) => companyId === '2001')!.remarks).toBe(
    '<div>第一行</div><div>第二行</div>',
  )
})

it('leaves a long list where it stands when one of its later rows is published', async () => {
  // Elements claim a height of 800 until the list has loaded as far as its last name; the tap then
  // runs without the mock.
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(800)
  const screen = await openApp('productsList', { as: 'company' })
  const last = '试制中的连接器外壳'
  await screen.until(() => screen.text().includes(last))
  height.mockRestore()
  // Index 11 is the twelfth row. The later name must still be shown afterwards, so the list may
  // not fall back to its first rows.
  await tapRow(screen, 11, '公开')
  expect(screen.platform.db.stations.find(({ productName }) => productName === '旧款定位圈')!.state).toBe(1)
  expect(screen.text()).toContain(last)
})
