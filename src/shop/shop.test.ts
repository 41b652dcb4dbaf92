/*
 * Plays a merchant who opens a shop, keeps its profile, and chooses ways of delivery and invoice
 * kinds, by tapping through the app and then reading the page or the shop's record in the
 * platform's db. Entries in delays stand in for answers: one with times is used up, one without
 * stays until the array is emptied. Several tests refuse or lose an answer to see that the screen
 * keeps to what is stored.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'

type Screen = Awaited<ReturnType<typeof openApp>>

async function enter({ tap, fill }: Screen, row: string, placeholder: string, text: string) {
  await tap(row)
  await fill(placeholder, text)
  await tap('确定')
}

/**
 * The regions are tapped from the outermost inward; the wait is needed because their list arrives
 * after the row was tapped.
 */
async function chooseRegion(screen: Screen, ...names: string[]) {
  await screen.tap('店铺地址')
  await screen.until(() => screen.text().includes(names[0]!))
  for (const name of names) await screen.tap(name)
}

it('opens a shop, and the next visit finds it', async () => {
  const screen = await openApp('registerShop', { as: 'companyTwo' })
  const { tap, text, app, platform } = screen
  await tap('提交')
  expect(text()).toContain('请阅读并同意"商家入驻协议"、"消费者保障协议"')
  await tap('我已阅读并同意')
  await enter(screen, '店铺名称', '请输入名称，4-15个字', '三个字')
  expect(text()).toContain('店铺名称在4-15个字以内')
  // The name of three characters was refused with the dialog still open, so the row isn't tapped
  // again.
  await screen.fill('请输入名称，4-15个字', '华南精密配件')
  await tap('确定')
  await enter(screen, '联系人', '请输入联系人', '林工')
  // Keyboards add a blank to the number that they suggest.
  await enter(screen, '联系电话', '请输入联系电话', '13800001001 ')
  await tap('地图选点')
  expect(text()).toContain('请选择先选择所在城市')
  await chooseRegion(screen, '河南省', '省直辖县', '济源市')
  await tap('提交')
  expect(text()).toContain('请输入你的实体店详细地址')

  const maps: unknown[] = []
  // Takes the place of the phone's map, which answers later through callScreen; it is asked for
  // the innermost region chosen.
  app.selectMapNavigation = town => maps.push(town)
  await tap('地图选点')
  expect(maps).toEqual(['济源市'])
  app.callScreen('selectMapSucc', { value: { lng: 112.6, lat: 35.1 }, address: '济源市沁园路1号', city: '' })
  await tap('提交')
  expect(text()).toContain('申请成功')
  const shop = platform.db.shops.find(({ shopId }) => shopId === '2002')
  expect(shop).toMatchObject({
    shopName: '华南精密配件',
    cityAddr: '河南省 省直辖县 济源市',
    cityCode: '419001',
    addr: '济源市沁园路1号',
    lat: '35.1',
    postMode: '1',
  })
})

it('takes no region that the server refuses to look up', async () => {
  expectError('The server refused')
  const screen = await openApp('registerShop', { as: 'companyTwo' })
  screen.platform.delays.push({ path: '/y1004/getCityIdByMergerName', answer: { code: 0, msg: '系统繁忙' } })
  await chooseRegion(screen, '河南省', '省直辖县', '济源市')
  expect(screen.text()).toContain('系统繁忙')
  // The code of a region comes from the server, so a region without one must not stand in the
  // form.
  expect(screen.text()).not.toContain('济源市')
})

it('keeps orders and goods within reach when pick-up point and deposit cannot be read', async () => {
  const screen = await openApp('consoleMain', {
    as: 'company',
    seed: (_, { delays }) =>
      delays.push(
        { path: '/usrPickupPoint/selectUsrPickupPointState', answer: { code: 0 } },
        { path: '/sysAgreement/queryAgreementList', answer: { code: 0 } },
      ),
  })
  expect(screen.text()).toContain('工厂直购')
  // The button is left out when what it depends on can't be read; the rest of the console stays
  // usable.
  expect(screen.text()).not.toContain('扫码核销')
  await screen.tap('商品管理')
  expect(screen.route()).toBe('eShopGoodsList')
})

it.each([
  ['company', ['店铺设置', '扫码核销', '自提点', '工厂直购']],
  ['friend', ['门店设置']],
] as const)('shows the buttons of %s', async (as, own) => {
  const { text, sentTo, app } = await openApp('consoleMain', { as })
  // The filter keeps the order of this list, so own must name the buttons in the same order and
  // none may be missing.
  expect(['店铺设置', '门店设置', '扫码核销', '自提点', '工厂直购'].filter(title => text().includes(title))).toEqual(
    own,
  )
  expect(sentTo('/usrPickupPoint/selectUsrPickupPointState')).toEqual([{ usrNo: app.me.craftsmanId }])
})

it('stores each field of the profile at once, and keeps the old value when it is refused', async () => {
  const screen = await openApp('shopsMessage', { as: 'friend' })
  const shop = screen.platform.db.shops.find(({ shopId }) => shopId === '1002')!
  await enter(screen, '门店名称', '请输入名称，4-8个字', '陈敏耗材店')
  await enter(screen, '门店简介', '请输入简介', '')
  expect(shop).toMatchObject({ shopName: '陈敏耗材店', shopIntro: '' })
  screen.platform.delays.push({ path: '/usrShop/insertUsrShop', answer: { code: 0, msg: '名称已被使用' }, times: 1 })
  await enter(screen, '门店名称', '请输入名称，4-8个字', '别人的店')
  expect(screen.text()).toMatch(/陈敏耗材店.*名称已被使用/s)
  // The dialog is still open with the refused name in it; the refusal counted once, so the second
  // confirmation is stored.
  await screen.tap('确定')
  expect(shop.shopName).toBe('别人的店')
})

it('shows what the profile has stored also when the answer got lost', async () => {
  const screen = await openApp('shopsMessage', { as: 'friend' })
  screen.losing.push('/usrShop/insertUsrShop')
  await enter(screen, '联系人', '请输入联系人姓名', '陈小敏')
  expect(screen.text()).toMatch(/联系人\s*陈小敏/)
  await givePicture(screen, '门店logo')
  expect(screen.text()).not.toContain('没有可用的网络服务')
})

it('offers ways of delivery, pick-up points only after their agreement', async () => {
  const { tap, text, platform } = await openApp('transportMode', {
    as: 'friend',
    seed: db => (db.shops.find(({ shopId }) => shopId === '1002')!.postMode = '1,2'),
  })
  const shop = platform.db.shops.find(({ shopId }) => shopId === '1002')!
  await tap('自提点')
  expect(text()).toContain('自提点协议')
  await tap('取消')
  expect(shop.postMode).toBe('1,2')
  await tap('自提点')
  await tap('确定')
  await tap('到店自提')
  // Agreeing adds 3 and the tap on 到店自提 takes 2 away: 1,2 becomes 1,2,3 and then 1,3.
  expect(shop.postMode).toBe('1,3')
})

it('offers no way of delivery before it is known which ones there are, but to ask again', async () => {
  const refusal = { path: '/usrMallType/queryOneMallType', answer: { code: 0 } } as const
  const { tap, text, platform } = await openApp('transportMode', {
    as: 'friend',
    seed: (_, { delays }) => delays.push(refusal),
  })
  // The refusal has no times and would meet the retry too.
  platform.delays.length = 0
  await tap('获取数据失败，点击重试')
  expect(text()).toMatch(/快递.*到店自提/s)
})

it('changes no invoice kinds before the stored ones were read', async () => {
  const { tap, sentTo, platform } = await openApp('shopPrintBillMessage', {
    as: 'company',
    seed: (_, { delays }) => delays.push({ path: '/usrShop/queryInvoiceType', answer: { code: 0 }, times: 1 }),
  })
  await tap('获取数据失败，点击重试')
  expect(sentTo('/usrShop/insertInvoiceType')).toEqual([])
  await tap('普通发票')
  // One tap leaves 3, so it took a kind away from the stored ones. Had the refused read counted as
  // no kinds, the tap would have added one.
  expect(platform.db.shops.find(({ shopId }) => shopId === '2001')!.invoiceType).toBe('3')
})

// With loose numbers the stored '1' reaches the screen as the number 1, which has no text to split
// at commas; it must still count as a list of one, to which 3 or 2 is added.
it.each([
  ['shopPrintBillMessage', 'invoiceType', '增值税专用发票', '1,3'],
  ['transportMode', 'postMode', '到店自提', '1,2'],
] as const)(
  '%s adds to the only offer of a shop, also when that came as a number',
  async (route, field, offer, all) => {
    const { tap, platform } = await openApp(route, {
      as: 'company',
      seed: db => (db.shops.find(({ shopId }) => shopId === '2001')![field] = '1'),
      loose: ['numbers'],
    })
    await tap(offer)
    expect(platform.db.shops.find(({ shopId }) => shopId === '2001')![field]).toBe(all)
  },
)
