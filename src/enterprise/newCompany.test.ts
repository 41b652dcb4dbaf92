/*
 * Fills in the form for a new company and checks the company that ends up in the database, or the
 * message that holds it back. The template comes from a stored key, not from the form. Each test
 * first dismisses the notice on opening, then uses enter for text rows and choose for rows with a
 * sheet. The last two tests lose answers on purpose and require that one company exists
 * afterwards.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp, reloadApp, stored } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'

const templateTwo = 'vazaduz1002'

type Screen = Awaited<ReturnType<typeof openApp>>

/**
 * Relies on the prompt being 请输入 and the row's name. A refused text leaves the box open, so a
 * caller can fill it again without tapping the row.
 */
async function enter({ tap, fill }: Screen, row: string, text: string) {
  await tap(row)
  await fill(`请输入${row}`, text)
  await tap('确定')
}

/**
 * Waits for the options, goes back to the first level and then taps one name per level, so names
 * must run from the widest to the narrowest: province, city, town.
 */
async function choose({ tap, until, text }: Screen, row: string, ...names: string[]) {
  await tap(row)
  await until(() => document.querySelector('.option'))
  // It opens on the present choice.
  document.querySelector<HTMLElement>('.sheet nav button')!.click()
  await until(() => text().includes(names[0]!))
  for (const name of names) await tap(name)
}

/**
 * Contact and phone number are left out; a test that means to submit has to enter them itself.
 */
async function fillIn(screen: Screen) {
  await givePicture(screen, '企业头像')
  await enter(screen, '企业全称', '东莞新锐模具有限公司')
  await choose(screen, '所在城市', '广东省', '东莞市', '长安镇')
  await enter(screen, '主营业务', '注塑模具')
  await choose(screen, '所属行业', '工业产品', '刀具类', '材料')
}

it('creates a company on the template that was chosen, also after a reload', async () => {
  const first = await openApp('createCompany', { as: 'fresh', keys: { createCompanyTemplate: templateTwo } })
  // The reload takes the app's memory, so the template can only come from what was stored.
  const screen = await reloadApp(first)
  const { app, tap, platform } = screen
  expect(screen.text()).toContain('每个用户最多创建3个官网')
  await tap('确定')
  await fillIn(screen)
  await tap('下一步')
  expect(app.$toast.text.value).toBe('请输入联系人')
  // Seven characters, one over the limit; the next text has six and passes.
  await enter(screen, '联系人', '七个字的联系人')
  expect(app.$toast.text.value).toBe('联系人字数不能超过6个字')
  await screen.fill('请输入联系人', '六个字联系人')
  await tap('确定')
  await enter(screen, '电话号码', '13800001003')
  await tap('下一步')

  expect(screen.route()).toBe('selectIdentifier')
  expect(screen.text()).toContain('企业版')
  expect(stored('accountReadyStatus')).toBe('0')
  const company = platform.db.companies.find(({ companyNameCn }) => companyNameCn === '东莞新锐模具有限公司')
  expect(company).toMatchObject({
    craftsmanId: '1003',
    moduleNo: templateTwo,
    cityName: '广东省 东莞市 长安镇',
    industryTypeName: '工业产品 刀具类 材料',
    linker: '六个字联系人',
  })
  const [form] = screen.sentTo('/y1004/fileBatchUploadPublish')
  expect(form).toMatchObject({ lat: '', lng: '', registDate: '', email: '' })
  expect((form!.upd_file_logo as File).name).toBe('exampleLogo.png')
})

it('asks for a free name, and for a new map point after another city', async () => {
  const screen = await openApp('createCompany', { as: 'fresh', keys: { createCompanyTemplate: 'durazad1001' } })
  const { app, tap } = screen
  const said = () => app.$toast.text.value
  await tap('确定')
  await tap('地图选点')
  expect(said()).toBe('请选择先选择所在城市')
  await fillIn(screen)
  await enter(screen, '企业法人', '王新')
  await enter(screen, '邮箱', 'wang@example.com')
  // The sheet for dates closes by its own button, which is passed as the last name.
  await choose(screen, '成立时间', '2020', '05', '09', '确定')

  // This name is taken. Closing the box doesn't settle it: 下一步 goes on refusing until another name
  // is entered.
  await enter(screen, '企业全称', '宁波海川模塑有限公司')
  expect(said()).toBe('公司名称重复，请重新输入')
  await tap('取消')
  app.callScreen('selectMapSucc', { value: { lng: 113.8, lat: 22.8 }, address: '沿江路3号', city: '' })
  await tap('下一步')
  expect(said()).toBe('企业名称重复！请重新输入')
  await enter(screen, '企业全称', '东莞新锐模具有限公司')

  // The point belongs to the old city, so a new choice drops its address and asks for it again.
  await choose(screen, '所在城市', '广东省', '深圳市', '宝安区')
  expect(screen.text()).not.toContain('沿江路3号')
  await tap('下一步')
  expect(said()).toBe('请完成地图选点')
})

it('takes no city that the server refuses to look up', async () => {
  const screen = await openApp('createCompany', { as: 'fresh', keys: { createCompanyTemplate: templateTwo } })
  await screen.tap('确定')
  screen.platform.delays.push({ path: '/y1004/getCityIdByMergerName', answer: { code: 0, msg: '系统繁忙' } })
  await choose(screen, '所在城市', '广东省', '东莞市', '长安镇')
  expect(screen.app.$toast.text.value).toBe('获取信息失败')
  expect(screen.text()).toContain('点击此处选择所在城市')
})

it('asks before a new company is left that was begun', async () => {
  const screen = await openApp('createCompany', { as: 'fresh', keys: { createCompanyTemplate: templateTwo } })
  await screen.tap('确定')
  await enter(screen, '企业全称', '东莞新锐模具有限公司')
  await screen.tap('返回')
  expect(screen.text()).toContain('填写的内容尚未提交')
  await screen.tap('继续填写')
  expect(screen.text()).toContain('东莞新锐模具有限公司')
})

it('finds a company whose answer was lost, and creates it once', async () => {
  const screen = await openApp('createCompany', { as: 'fresh', keys: { createCompanyTemplate: templateTwo } })
  await screen.tap('确定')
  await fillIn(screen)
  await enter(screen, '联系人', '王新')
  await enter(screen, '电话号码', '13800001003')
  // Only this answer is lost; the companies can still be queried, which is how the created one is
  // found.
  screen.losing.push('/y1004/fileBatchUploadPublish')
  await screen.tap('下一步')
  expect(screen.route()).toBe('selectIdentifier')
  const created = screen.platform.db.companies.filter(({ craftsmanId }) => craftsmanId === '1003')
  expect(created.map(({ moduleNo }) => moduleNo)).toEqual([templateTwo])
})

it('corrects the company that a lost try has made, in place of founding a second one', async () => {
  const screen = await openApp('createCompany', { as: 'fresh', keys: { createCompanyTemplate: templateTwo } })
  await screen.tap('确定')
  await fillIn(screen)
  await enter(screen, '联系人', '王新')
  await enter(screen, '电话号码', '13800001003')
  expectError('Failed to fetch')
  // With the query lost too, the screen can't tell whether the company exists, so it stays on the
  // form.
  screen.losing.push('/y1004/fileBatchUploadPublish', '/usrCraftsmanCompany/queryAll')
  await screen.tap('下一步')
  expect(screen.route()).toBe('createCompany')
  screen.losing.length = 0
  await enter(screen, '企业全称', '东莞新锐精密模具有限公司')
  const ownCompanies = () => screen.platform.db.companies.filter(({ craftsmanId }) => craftsmanId === '1003')
  // Takes the old value now, as the next save may change the record itself in place.
  const { companyLogo } = ownCompanies()[0]!
  await givePicture(screen, '企业头像')
  await screen.tap('下一步')
  expect(screen.route()).toBe('selectIdentifier')
  expect(ownCompanies().map(({ companyNameCn }) => companyNameCn)).toEqual(['东莞新锐精密模具有限公司'])
  expect(ownCompanies()[0]!.companyLogo).not.toBe(companyLogo)
})
