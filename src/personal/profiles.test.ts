/*
 * Drives the two profile screens by taps and typed text against the local platform, then compares
 * the toast, the keys in storage and the platform's records. Entries pushed to `delays` replace
 * the answer of one path for a set number of times, after which the platform answers by itself; so
 * one test can fail a save and then repeat it.
 */
import { expect, it } from 'vitest'
import { findCompany, findPerson } from '../../local-platform/records/account/accounts'
import { openApp, stored, type OpenOptions } from '../../tests/openApp'
import { cutPicture, givePicture } from '../../tests/pictures'

/**
 * Opens a profile and adds helpers for its rows. They end with the confirming tap but don't check
 * its outcome, so a test can also follow a refused entry.
 */
async function openProfile(route: 'pInfo' | 'eInfo', options: OpenOptions) {
  const screen = await openApp(route, options)
  return {
    ...screen,
    said: () => screen.app.$toast.text.value,
    async enter(row: string, prompt: string, text: string) {
      await screen.tap(row)
      await screen.fill(prompt, text)
      await screen.tap('确定')
    },
    // Takes one name for each level of the choice, from the top down, and needs at least one. The
    // options may still be loading, hence the two waits.
    async choose(row: string, ...names: string[]) {
      await screen.tap(row)
      await screen.until(() => document.querySelector('.option'))
      // It opens on the present choice.
      document.querySelector<HTMLElement>('.sheet nav button')?.click()
      await screen.until(() => screen.text().includes(names[0]!))
      for (const name of names) await screen.tap(name)
    },
  }
}

it('stores each field of a person, and what others know the person by', async () => {
  const screen = await openProfile('pInfo', { as: 'fresh' })
  // Fetched once before the edits; the checks below rely on the platform changing this same
  // object.
  const person = findPerson(screen.platform.db, '1003')!
  // Ten characters against a limit of eight. The next nickname has exactly eight and must pass.
  await screen.enter('昵称', '请输入昵称', '九个字的昵称太长了吧')
  expect(screen.said()).toBe('昵称不能超过8个字符')
  await screen.fill('请输入昵称', '八个字的昵称正好')
  await screen.tap('确定')
  await screen.choose('性别', '女')
  await screen.choose('所属行业', '工业产品', '刀具类', '材料')
  await screen.enter('年龄', '请输入年龄', '25.5')
  expect(screen.said()).toBe('年龄只能是整数')
  // The refused age leaves its panel open, which has to go before another row can be tapped.
  await screen.tap('取消')
  await screen.enter('个人简介', '请输入个人简介', '钳工\n二十年')
  // A person's description isn't required, so it can be emptied again, and the record then holds
  // an empty text.
  await screen.enter('个人简介', '请输入个人简介', '')
  expect(person).toMatchObject({
    usrName: '八个字的昵称正好',
    sex: '女',
    mainBusiness: '工业产品 刀具类 材料',
    remarks: '',
  })
  // The age 25.5 failed the check on the phone and must not have reached the record.
  expect(person.age).toBeUndefined()
  // Of the three chosen levels `userClass` keeps the first two, each followed by a space.
  expect([stored('usrName'), localStorage.getItem('userClass')]).toEqual(['八个字的昵称正好', '工业产品 刀具类 '])
  expect(screen.text()).not.toContain('真实姓名')
})

it('keeps what was typed while it is refused or lost, and the keys of the identity with it', async () => {
  const path = '/y1012/editUsrCompany'
  const screen = await openProfile('eInfo', {
    as: 'companyNew',
    // Both entries stand for the same path and work once each: the first save is refused with a
    // message, the second fails with status 500, and the third reaches the platform.
    seed: (_, { delays }) =>
      delays.push({ path, answer: { code: 0, msg: '名称有误' }, times: 1 }, { path, status: 500, times: 1 }),
  })
  const company = findCompany(screen.platform.db, '2004')!
  const before = company.companyNameCn
  await screen.enter('企业全称', '请输入企业全称', '苏州澄川科技')
  const refused = screen.said()
  // Nothing is typed again, so this works only if the panel kept the text after the refusal.
  await screen.tap('确定')
  expect([refused, screen.said()]).toEqual(['名称有误', '更新失败！'])
  // Neither the key nor the record may change before a save succeeds.
  expect([stored('companyNameCn'), company.companyNameCn]).toEqual([before, before])
  await screen.tap('确定')
  expect([stored('companyNameCn'), company.companyNameCn]).toEqual(['苏州澄川科技', '苏州澄川科技'])
  expect(screen.app.layers.top()).toBeUndefined()
  // A typed prompt is none.
  await screen.enter('企业网站', '请输入企业网站', '请输入')
  expect(company.webAddr).toBeUndefined()

  // One character over the limit of 1000.
  await screen.enter('企业简介', '请输入企业简介', '字'.repeat(1001))
  expect(screen.said()).toBe('企业简介最多可输1000个字')
  // The span from "<0.01mm" to the next ">" looks like a tag to a careless pattern, but a digit
  // follows its "<", so it stays while the b tags go.
  await screen.fill('请输入企业简介', '<b>CNC</b> machining，精度<0.01mm，寿命>100万模次')
  await screen.tap('确定')
  expect(company.remarks).toBe('CNC machining，精度<0.01mm，寿命>100万模次')
})

it('shows a new logo only when the server names it, and keeps the refused picture for another try', async () => {
  const path = '/y1012/editUsrCompanyLogoNew'
  const screen = await openProfile('eInfo', {
    as: 'company',
    // An answer without `companyLogo` names no picture, which `saveRow` counts as a failure.
    seed: (_, { delays }) => delays.push({ path, answer: {}, times: 1 }),
  })
  const logo = () => document.querySelector<HTMLImageElement>('.row img')!.src.split('/').at(-1)
  await givePicture(screen, '企业头像')
  expect([screen.said(), stored('companyLogo'), logo()]).toEqual(['更新失败！', 'mark-0.svg', 'mark-0.svg'])
  // Cuts the same picture again without picking it anew; this time the platform answers.
  await cutPicture(screen)
  const { companyLogo } = findCompany(screen.platform.db, '2001')!
  expect(companyLogo).not.toBe('mark-0.svg')
  expect([stored('companyLogo'), logo(), screen.app.layers.top()]).toEqual([companyLogo, companyLogo, undefined])
})

it('finds in the record what was stored without an answer', async () => {
  const screen = await openProfile('pInfo', { as: 'buyer' })
  // The platform stores these edits but their answers never arrive, so `saveRow` must read the
  // record. The nickname is found equal to what was sent, and the picture's name differs from the
  // one in storage.
  screen.losing.push('/y1012/editUsrCraftsman', '/y1012/editUsrCraftsmanLogo')
  await screen.enter('昵称', '请输入昵称', '林师傅')
  expect([screen.app.layers.top(), stored('usrName')]).toEqual([undefined, '林师傅'])
  await givePicture(screen, '头像')
  expect(stored('headImg')).toBe(findPerson(screen.platform.db, '1001')!.headImg)
  expect([stored('headImg') === 'face-0.svg', screen.said()]).toEqual([false, ''])
})

it.each([
  ['pInfo', 'buyer', '头像', '/y1012/editUsrCraftsmanLogo'],
  ['eInfo', 'companyNew', '企业头像', '/y1012/editUsrCompanyLogoNew'],
] as const)('%s takes over what another phone has changed, which is no answer to a lost picture', async (...given) => {
  const [route, as, row, path] = given
  // Outdated keys, as if the profile had since been edited elsewhere. Reading the profile must
  // replace them: if "old.svg" stayed, the record's other name would pass for the lost picture,
  // though the status 500 stored nothing.
  const keys = { usrName: '旧名', companyNameCn: '旧名', headImg: 'old.svg', companyLogo: 'old.svg' }
  const seed: OpenOptions['seed'] = (_, { delays }) => void delays.push({ path, status: 500, times: 1 })
  const screen = await openProfile(route, { as, keys, seed })
  expect(screen.app.me.name).not.toBe('旧名')
  await givePicture(screen, row)
  expect(screen.said()).toBe('更新失败！')
})

// 0 is a running review and 1 a passed one. The last case has 2 for the company itself and is
// locked by its certification alone.
it.each([
  ['0', undefined, '企业全称', '正在审核，审核期间无法修改企业全称'],
  ['0', '1', '企业法人', '正在审核，审核期间无法修改法人信息'],
  ['1', undefined, '成立时间', '已通过审核，无法修改成立时间，如需修改'],
  ['2', '1', '企业地址', '已通过审核，无法修改企业地址，如需修改'],
] as const)('locks rows by the reviews %s and %s', async (auditState, station, row, reason) => {
  const screen = await openProfile('eInfo', {
    as: 'company',
    seed(db) {
      findCompany(db, '2001')!.auditState = auditState
      // Without a station the certificate is removed whole, so the profile has one review to go
      // by.
      if (station) db.companyCertificates['2001']!.station.auditState = station
      else delete db.companyCertificates['2001']
    },
  })
  await screen.tap(row)
  expect(screen.text()).toContain(`你提交的认证信息${reason}`)
})

it('stores the address of a point in the own town', async () => {
  const screen = await openProfile('eInfo', { as: 'company' })
  const towns: unknown[] = []
  // Notes the town instead of opening a map; the answer of the map is then given by hand through
  // `callScreen`.
  screen.app.selectMapNavigation = town => towns.push(town)
  await screen.tap('详细地址')
  screen.app.callScreen('selectMapSucc', { value: { lng: 113.8, lat: 22.8 }, address: '长安镇沿江路3号', city: '' })
  await screen.settle()
  expect(towns).toEqual(['东莞市'])
  expect(findCompany(screen.platform.db, '2001')!.addr).toBe('长安镇沿江路3号')
  expect(screen.text()).toContain('长安镇沿江路3号')
})

it('opens no row before the profile was read', async () => {
  const screen = await openProfile('eInfo', {
    as: 'companyNew',
    // Fails the first read only. The first tap on a row therefore opens no panel, while the second
    // finds the profile read.
    seed: (_, { delays }) => delays.push({ path: '/usrCompany/searchOneNew', status: 500, times: 1 }),
  })
  screen.app.$toast.close()
  await screen.tap('企业全称')
  expect([screen.said(), screen.app.layers.top()]).toEqual(['获取信息失败！', undefined])
  await screen.tap('企业全称')
  expect(screen.app.layers.top()).toBe('popoverAll')
})
