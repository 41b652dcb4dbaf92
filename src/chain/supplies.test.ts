/*
 * Drives the supply screens through a simulated platform, from publishing a listing to editing,
 * hiding and deleting it. The tests fill the form as a user would and then compare the forms sent,
 * the platform's records and the route. Several of them count the sendings, since a faulty form
 * must send nothing and a lost answer must not lead to a second listing. The industry of the owner
 * is changed in seed, before the screen reads it.
 */
import { expect, it, test } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'
import { tapRow } from '../../tests/slidRows'

/**
 * Opens the company editor on a listing; id 0 stands for a new one. The options are spread last,
 * so keys given there would replace the id altogether.
 */
const editing = (id: number, options: OpenOptions = {}): OpenOptions => ({
  as: 'company',
  keys: { eCreateSupplySId: id },
  ...options,
})

// The same steps run for a company and for a person; only the list, the account and the expected
// owner differ.
it.each([
  ['eSupplyList', 'company', '2001'],
  ['pSupplyList', 'buyer', '1001'],
] as const)('publishes a listing from %s, hides and deletes it', async (list, as, owner) => {
  const screen = await openApp('controlCenter', { as })
  const { platform } = screen
  await screen.tap('供应')
  expect(screen.route()).toBe(list)
  await screen.tap('添加')
  // Publishing the empty form shows that the phone number is the first thing asked for.
  await screen.tap('发布')
  expect(screen.text()).toContain('请输入联系电话')
  await screen.fill('联系电话', '13800001001')
  await screen.fill('联系人', '林工')
  await screen.fill('产品名称', '测试供应')
  await screen.fill('产品单价', '12.50')
  // Leading zeros are dropped: '007' must arrive as '7', just as the price '12.50' is stored as
  // 12.5.
  await screen.fill('供应数量', '007')
  // Everything but the industry and the picture is filled in by now, so the next fault is the
  // industry.
  await screen.tap('发布')
  expect(screen.text()).toContain('请选择所属行业')
  await screen.tap('所属行业')
  for (const name of ['模具', '注模制造', '汽车类']) await screen.tap(name)
  await givePicture(screen, '添加图片')
  // The server takes it, but its answer gets lost.
  screen.losing.push('/userSupplyOrder/fileBatchUploadPublish')
  await screen.tap('发布')

  // The listing was stored although its answer got lost, so the form must be sent once only and
  // the screen must still return to the list.
  expect(screen.sentTo('/userSupplyOrder/fileBatchUploadPublish')).toHaveLength(1)
  const [supply] = platform.db.supplies
  expect(supply).toMatchObject({
    owner,
    price: 12.5,
    materailQty: '7',
    isChain: 1,
    industryTypeName: '模具生产 模具类 模具 注模制造 汽车类',
    materialImg: expect.stringMatching(/\.png$/),
  })
  expect(screen.route()).toBe(list)
  expect(document.querySelector('.sliding-rows li')!.textContent).toContain('测试供应')

  // An active listing can't be deleted. It has to be disabled first, which sets state to 0, and
  // only then does the same tap remove it.
  await tapRow(screen, 0, '删除')
  expect(screen.text()).toContain('请先禁用再进行删除！')
  await screen.tap('确定')
  await tapRow(screen, 0, '禁用')
  expect(supply!.state).toBe(0)
  await tapRow(screen, 0, '删除')
  expect(platform.db.supplies).not.toContain(supply)
})

// Each value is just past a limit: eight digits where seven are allowed, no digit before the
// point, a fraction in a whole number, 11 characters where 10 fit and 251 where 250 fit.
it.each([
  ['产品单价', '12345678', '产品单价只能是数字，精确到小数点后两位，最高百万位'],
  ['产品单价', '.5', '产品单价只能是数字，精确到小数点后两位，最高百万位'],
  ['供应数量', '1.5', '供应数量只能是整数'],
  ['联系人', '一二三四五六七八九十一', '联系人名称过长,超出1字'],
  ['备注信息', '长'.repeat(251), '备注信息过长,超出1字'],
])('refuses %s %s', async (field, value, fault) => {
  const screen = await openApp('eCreateSupply', editing(301))
  await screen.fill(field, value)
  await screen.tap('保存')
  expect(screen.text()).toContain(fault)
  // The check has to happen before anything is sent.
  expect(screen.sentTo('/userSupplyOrder/fileBatchUploadPublish')).toHaveLength(0)
})

test('changes a listing: pictures that stay are named, a refused form stays', async () => {
  const screen = await openApp('eCreateSupply', editing(301))
  await screen.tap('删除图片1')
  await givePicture(screen, '添加图片')
  // A price of 0 is valid and must be sent as '0', not be taken for an empty field.
  await screen.fill('产品单价', '0')
  const path = '/userSupplyOrder/fileBatchUploadPublish'
  // Only the first saving is refused, so the second tap sends the form that stayed on the screen.
  screen.platform.delays.push({ path, answer: false, times: 1 })
  await screen.tap('保存')
  expect(screen.text()).toContain('保存失败')
  expect(screen.route()).toBe('eCreateSupply')
  await screen.tap('保存')
  const form = screen.sentTo(path).at(-1)!
  // The picture that stays goes by name in images, the new one as a file in upd_file_logo. The
  // record then holds both names, joined by a comma.
  expect([form.images, (form.upd_file_logo as File).name, form.price]).toEqual(['plate.svg', 'supply1.png', '0'])
  expect(screen.platform.db.supplies[0]!.materialImg).toMatch(/^plate\.svg,.+\.png$/)
})

test('a listing of another industry stays as it is', async () => {
  const screen = await openApp('eCreateSupply', {
    ...editing(301),
    // The company moves to another industry while listing 301 keeps its old one, so saving has to
    // stop with a message.
    seed: db =>
      void (db.companies.find(({ companyId }) => companyId === '2001')!.industryTypeName = '日用产品 饰品类 银饰'),
  })
  expect(screen.text()).not.toContain('进入到产业链')
  await screen.tap('保存')
  expect(screen.text()).toContain('该供应属于模具生产 模具类行业')
  expect(screen.sentTo('/userSupplyOrder/fileBatchUploadPublish')).toHaveLength(0)
})

test('an owner outside the chain publishes under its own industry', async () => {
  const screen = await openApp('eCreateSupply', {
    ...editing(0),
    seed: db =>
      void (db.companies.find(({ companyId }) => companyId === '2001')!.industryTypeName = '日用产品 饰品类 银饰'),
  })
  for (const [field, value] of Object.entries({
    联系电话: '13800001001',
    联系人: '林工',
    产品名称: '银扣',
    产品单价: '3',
    供应数量: '9',
  })) {
    await screen.fill(field, value)
  }
  await screen.tap('发布')
  // The class path '日用产品 饰品类 银饰' is cut to its first two words and a blank, with 0 as the id of
  // the industry.
  expect(screen.sentTo('/userSupplyOrder/fileBatchUploadPublish')[0]).toMatchObject({
    industryTypeName: '日用产品 饰品类 ',
    industryTypeId: '0',
    isChain: '1',
  })
})

test('takes no input before the listing is read, nor after that has failed', async () => {
  const screen = await openApp(
    'eCreateSupply',
    editing(301, {
      // The first reading fails once, so the retry is the second request and succeeds.
      seed: (_db, platform) =>
        platform.delays.push({ path: '/userSupplyOrder/queryUserSupplyOrderById', status: 500, times: 1 }),
    }),
  )
  expect(screen.text()).toContain('获取信息失败')
  // Without the listing there is no button, so an empty form can't overwrite it.
  expect(screen.text()).not.toContain('保存')
  await screen.tap('点击重试')
  expect(screen.sentTo('/userSupplyOrder/queryUserSupplyOrderById')).toHaveLength(2)
  await screen.tap('保存')
  expect(screen.sentTo('/userSupplyOrder/fileBatchUploadPublish')).toHaveLength(1)
})

test('takes orders on a listing whose publisher is gone', async () => {
  const screen = await openApp('chainSupplyOrderDetail', {
    as: 'buyer',
    keys: { chainSupplyOrderDetailId: 301 },
    // The answer is listing 301 with both kinds of publisher set to null; the order form must open
    // all the same.
    seed: (db, { delays }) =>
      delays.push({
        path: '/userSupplyOrder/queryUserSupplyOrderById',
        answer: {
          code: 1,
          data: { ...db.supplies.find(({ id }) => id === 301), usrCompany: null, usrCraftsman: null },
        },
      }),
  })
  await screen.tap('我要下单')
  expect(screen.text()).toContain('请填写下单信息')
})
