/*
 * Tests how a teacher sells: the tick logic of rights cards directly, and packages, cards,
 * directories, classes and the list of payments through the screens. The screen tests tap as a
 * user would and compare what is shown with the test platform's database. Paths pushed to losing
 * have their answers lost, and the counts afterwards prove that nothing was stored twice. Several
 * tests change the database or a name while a list has already been opened, to see that it is
 * brought up to date on return.
 */
import { expect, it } from 'vitest'
import type { TreeNode } from '@/data/tree'
import { openApp } from '../../../tests/openApp'
import { scopeText, tickBelow, tickTop, ticksOf } from './cards'

const tree: TreeNode[] = [
  {
    value: '1',
    text: '塑胶模',
    son: [
      { value: '11', text: '分型' },
      { value: '12', text: '冷却' },
    ],
  },
  { value: '2', text: '五金模', son: [] },
]
/**
 * The cast only tells the compiler that a first entry exists, so top needs no check for undefined.
 */
const [top] = tree as [TreeNode]

it('keeps an entry ticked as long as one below it is, and sends back what was stored', () => {
  const all = tickTop(new Set(), top)
  expect([...all]).toEqual(['1', '1/11', '1/12'])
  // Unticking 1/11 leaves 1 and 1/12, so the text names directory 1 with chapter 12 alone. The
  // values are strings in the tree but numbers in the JSON.
  const one = tickBelow(all, top, top.son![0]!)
  expect(scopeText(2, tree, one)).toBe('[{"seriesId":1,"chapteId":[{"chapteId":12}]}]')
  // With 1/12 gone too, nothing below is ticked and the upper entry 1 goes with it, which leaves
  // an empty set.
  expect(tickBelow(one, top, top.son![1]!).size).toBe(0)
  // The first item ticks 1 and 1/12, the second just 2. An upper entry with nothing ticked below
  // is still written, with an empty list, so saving an untouched card loses nothing.
  const stored = ticksOf(3, tree, [{ classTypeId: '1', lowerTypeId: '12' }, { classTypeId: '2' }])
  expect(scopeText(3, tree, stored)).toBe(
    '[{"classTypeId":1,"lowerTypeId":[{"lowerTypeId":12}]},{"classTypeId":2,"lowerTypeId":[]}]',
  )
})

it('sets a package once when the answer is lost, and turns it off', async () => {
  const screen = await openApp('salesPromotionalPackageList', { as: 'buyer' })
  const own = () => screen.platform.db.coursePackages.filter(({ owner }) => owner === '1001')
  const before = own().length
  await screen.tap('去设置')
  await screen.tap('套餐价格')
  await screen.fill('请输入套餐价格', '12.345')
  await screen.tap('确定')
  // Three decimals are refused and the input stays open, which is why the next fill needs no tap
  // on the title.
  expect(screen.text()).toContain('你输入的价格不正确，小数点最多两位')
  await screen.fill('请输入套餐价格', '12.50')
  await screen.tap('确定')
  await screen.tap('有效次数')
  await screen.fill('请输入有效次数', '007')
  await screen.tap('确定')
  // The answer is lost though the package is stored: the app has to return to the list, and the
  // count may rise by one only.
  screen.losing.push('/zrClassVip/insertZrClassVipApp')
  await screen.tap('确定')
  expect(screen.route()).toBe('salesPromotionalPackageList')
  expect(own()).toHaveLength(before + 1)
  // The entries are stored as numbers would be written: '12.50' becomes '12.5' and '007' becomes
  // 7.
  expect(own().at(-1)).toMatchObject({ price: '12.5', number: 7, state: 'T' })
  await screen.tap('年度套餐')
  await screen.tap('停用')
  expect(own().at(-1)!.state).toBe('F')
})

it('makes a card for some lessons only, enables it, and takes one back', async () => {
  const screen = await openApp('salesPrivilegeCardCenter', { as: 'buyer' })
  const cards = () => screen.platform.db.rightsCards.filter(({ owner }) => owner === '1001')
  const before = cards().length
  await screen.tap('新建')
  await screen.tap('权益卡名称')
  await screen.fill('请输入权益卡名称', '夜班学习卡')
  await screen.tap('确定')
  await screen.tap('有效期类型')
  await screen.tap('永久有效')
  await screen.tap('保存')
  // A card can't be saved before its scope is set; the entries made so far stay for the second
  // try.
  expect(screen.text()).toContain('请点击"使用设置"去设置使用范围')
  await screen.tap('使用设置')
  await screen.tap('设置课程')
  await screen.tap('按单节课程')
  await screen.tap('选择课程')
  await screen.tap('电极设计')
  // The ticked lesson is taken over by going back; the sheet of settings is confirmed only after
  // that.
  screen.app.backPage()
  await screen.settle()
  await screen.tap('确定')
  screen.losing.push('/zrClassRights/insertZrClassRights')
  await screen.tap('保存')
  expect(screen.route()).toBe('salesPrivilegeCardCenter')
  expect(cards()).toHaveLength(before + 1)
  // Type 4 limits the card to certain lessons, and a new card starts out not enabled.
  expect(cards().at(-1)).toMatchObject({ rightsName: '夜班学习卡', useSetType: 4, state: 'F' })
  const enabled = () => cards().filter(({ state }) => state === 'T').length
  const count = enabled()
  await screen.tap('启用')
  await screen.tap('确定')
  expect(enabled()).toBe(count + 1)

  await screen.tap('进行中')
  await screen.tap('使用情况')
  expect(screen.route()).toBe('salesPrivilegeCardUsageDetails')
  // Counted over the whole table, so taking back one card must remove exactly one holding.
  const held = screen.platform.db.holdings.length
  await screen.tap('取消授权')
  await screen.tap('确定')
  expect(screen.text()).toContain('取消成功')
  expect(screen.platform.db.holdings).toHaveLength(held - 1)
})

it('keeps directories with their chapters and price', async () => {
  const screen = await openApp('coursesDirectoryList', { as: 'company' })
  await screen.tap('新增')
  await screen.fill('请输入目录名称', '模具保养')
  await screen.fill('请输入课程价格', '12.50')
  await screen.fill('章节1', '日保养')
  screen.losing.push('/zrClassSeries/insertZrClassSeriesApp')
  await screen.tap('保存')
  // Emptied so that no later request to this path loses its answer.
  screen.losing.length = 0
  const made = screen.platform.db.series.filter(({ seriesName }) => seriesName === '模具保养')
  // The length is compared as well, so a directory stored twice would fail. The rows are the
  // database's own objects, and later changes to the chapters are read through made without
  // another search.
  expect(made).toMatchObject([{ price: '12.5', owner: '2001', chapters: [{ chapterName: '日保养' }] }])
  expect(screen.text()).not.toContain('日保养')
  await screen.tap('模具保养的章节')
  await screen.tap('日保养')
  await screen.fill('请输入章节名称', '每日保养')
  await screen.tap('确定')
  expect(made[0]!.chapters).toMatchObject([{ chapterName: '每日保养' }])
  await screen.tap('模具保养')
  await screen.tap('添加章节')
  await screen.fill('请输入章节名称', '周保养')
  await screen.tap('确定')
  expect(made[0]!.chapters).toHaveLength(2)
  await screen.tap('删除目录')
  await screen.tap('确定')
  expect(screen.route()).toBe('coursesDirectoryList')
  expect(screen.text()).not.toContain('模具保养')
})

it('lists the lessons of a directory with its new name', async () => {
  const screen = await openApp('coursesManagementList', { as: 'buyer' })
  expect(screen.text()).toContain('从试模到量产 第一章 试模前')
  await screen.tap('管理')
  screen.phone.tap('课程目录')
  await screen.settle()
  await screen.tap('从试模到量产')
  await screen.tap('目录名称')
  await screen.fill('请输入目录名称', '试模全程')
  await screen.tap('确定')
  await screen.tap('返回')
  // The list of lessons was opened before the directory got its new name, so after two steps back
  // it must not show the old one.
  await screen.tap('返回')
  expect(screen.route()).toBe('coursesManagementList')
  expect(screen.text()).toContain('试模全程 第一章 试模前')
})

it('marks the chapter of the line that the form began with', async () => {
  const screen = await openApp('coursesDirectoryCreate', { as: 'company' })
  const sent = () => JSON.parse(String(screen.sentTo('/zrClassSeries/insertZrClassSeriesApp').at(-1)!.chapterList))
  await screen.fill('请输入目录名称', '模具保养')
  await screen.tap('添加章节')
  await screen.fill('章节2', '周保养')
  // The refusal keeps the form on the screen, so one form can be saved three times with different
  // lines.
  screen.platform.delays.push({ path: '/zrClassSeries/insertZrClassSeriesApp', answer: { code: 0, msg: '系统繁忙' } })
  await screen.tap('保存')
  // The empty first line is left out, and the chapter of the second line does not inherit its
  // mark.
  expect(sent()).toEqual([{ chapterName: '周保养' }])
  await screen.fill('章节1', '日保养')
  await screen.tap('保存')
  // sId 0 belongs to the line that the form began with, not to whichever chapter comes first: once
  // that line is deleted, the remaining chapter is sent without it.
  expect(sent()).toEqual([{ sId: 0, chapterName: '日保养' }, { chapterName: '周保养' }])
  await screen.tap('删除第1个')
  await screen.tap('保存')
  expect(sent()).toEqual([{ chapterName: '周保养' }])
})

it('keeps classes, but none that lessons stand in', async () => {
  const screen = await openApp('coursesClassList', { as: 'buyer' })
  await screen.tap('添加')
  await screen.fill('请输入分类名称', '抛光')
  await screen.tap('保存')
  // A class with nothing below it is sent with the JSON text of an empty list, not without the
  // field.
  expect(screen.sentTo('/zrClassType/insertZrClassTypeApp')[0]).toMatchObject({ zrClassList: '[]', groupId: '2' })
  expect(screen.text()).toContain('抛光')
  await screen.tap('模具设计')
  await screen.tap('删除分类')
  await screen.tap('确定')
  expect(screen.text()).toContain('此分类有课程正在使用，不能删除')
})

it('shows the balance after each order of courses, and whom it was paid to', async () => {
  const screen = await openApp('coursesCapitalList', { as: 'buyer' })
  expect(screen.text()).toMatch(/资金明细.*余额:\d/s)
  // From the buyer's own company
  await screen.tap('齿轮模怎么保证同心')
  // The s flag lets the dots run across line breaks, so the pattern checks the order of the
  // details as well as their presence.
  expect(screen.text()).toMatch(/课程交易-齿轮模怎么保证同心.*支出.*余额.*收款方\s*东莞精锐模具有限公司.*交易单号/s)
})

it('names the package whose buyers it shows', async () => {
  const screen = await openApp('salesPromotionalPackageList', { as: 'company' })
  const names: (string | undefined)[] = []
  // Only the index is used; the two titles merely set the number of rounds. The buttons are
  // searched anew in each, since the list is left and opened again in between.
  for (const [at] of ['月度套餐', '年度套餐'].entries()) {
    const buttons = [...document.querySelectorAll('button')].filter(
      ({ textContent }) => textContent.trim() === '使用情况',
    )
    // Several buttons carry the same text, so the one at this position is clicked directly.
    buttons[at]!.click()
    await screen.settle()
    names.push(/[月季年]度套餐/.exec(screen.text())?.[0])
    expect(screen.text()).toContain('有效期至')
    screen.app.backPage()
    await screen.settle()
  }
  expect(names).toEqual(['月度套餐', '年度套餐'])
})

it('shows who has come to hold a card since, and counts them', async () => {
  const { app, settle, tap, text, platform } = await openApp('salesPrivilegeCardCenter', { as: 'buyer' })
  const { db } = platform
  const card = db.rightsCards.find(({ rightsName }) => rightsName === '年末答谢卡')!
  // Serves as a pattern for the added holder, who then differs in id and owner only.
  const held = db.holdings.find(({ vipId, vipType }) => vipId === card.id && vipType === 2)!
  const holders = () => db.holdings.filter(({ vipId, vipType }) => vipId === card.id && vipType === 2).length
  const goBack = async () => {
    app.backPage()
    await settle()
  }
  // Splitting gives one piece more than there are matches, so this counts the rows by their button
  // for taking the card back.
  const rows = () => text().split('取消授权').length - 1
  await tap('进行中')
  const openHolders = () => app.open('salesPrivilegeCardUsageDetails', { Type: 1, Id: card.id }).then(settle)
  await openHolders()
  expect(rows()).toBe(holders())
  await goBack()
  // Added behind the app's back after the holders were shown once: a list kept from the first
  // visit would be one row short.
  db.holdings.unshift({ ...held, id: '9001', owner: '1003' })
  await openHolders()
  expect(rows()).toBe(holders())
  await goBack()
  // The lazy match stops at the first count after the card's name, so another card's number is not
  // taken by mistake.
  expect(/年末答谢卡.*?已领取：(\d+)张/s.exec(text())![1]).toBe(String(holders()))
})

it('shows nobody among the holders of a card whose account is gone', async () => {
  const { app, settle, platform } = await openApp('salesPrivilegeCardCenter', { as: 'buyer' })
  const held = platform.db.holdings.filter(({ vipType }) => vipType === 2)
  const card = platform.db.rightsCards.find(
    ({ id, owner }) => owner === '1001' && held.some(({ vipId }) => vipId === id),
  )!
  // Owner 9999 stands for an account that no longer exists, placed first so that it would lead the
  // list.
  platform.db.holdings.unshift({ ...held.find(({ vipId }) => vipId === card.id)!, id: '9001', owner: '9999' })
  await app.open('salesPrivilegeCardUsageDetails', { Type: card.validType, Id: card.id })
  await settle()
  const texts = [...document.querySelectorAll('.account')].map(row => row.textContent)
  // Without any rows the next check would pass on an empty screen.
  expect(texts.length).toBeGreaterThan(0)
  // A row that starts with its validity has no name in front of it, which is how a missing account
  // would show.
  expect(texts.filter(text => /^(永久有效|有效期至)/.test(text))).toEqual([])
})
