/*
 * Follows the choice between the personal and a company identity, from the choice screen to the
 * home that each one leads to, along with the creation of companies and the home for guests. A
 * chosen identity takes effect when the page is loaded again, so tests tap, call `reloadApp` and
 * then look at the app that it returns. What has to outlast the reload is kept in `localStorage`.
 */
import { expect, it, vi } from 'vitest'
import { findCompany } from '../../local-platform/records/account/accounts'
import { openApp, reloadApp } from '../../tests/openApp'
import { holdTime } from '../../tests/timers'

/**
 * Account 1001 right after signing in, before it has chosen an identity.
 */
const signedIn = { craftsmanId: '1001', Version: '0', accountReadyStatus: '0' }

async function openChoice() {
  const screen = await openApp('selectIdentifier', { keys: signedIn })
  await screen.tap('选择企业')
  return screen
}

it('opens the personal home once, then lets the user choose again', async () => {
  const screen = await openApp('selectIdentifier', { as: 'company' })
  await screen.tap('个人版')
  const next = await reloadApp(screen)
  expect(next.route()).toBe('pIndex')
  expect(next.app.me).toMatchObject({ isCompany: false, companyNo: '' })
  // With this mark a later start goes straight to the home and skips the choice.
  expect(localStorage.getItem('accountReadyStatus')).toBe('1')

  // The choice can still be opened on purpose, although one has been made.
  await next.app.replace('selectIdentifier')
  await next.settle()
  expect(next.text()).toContain('个人版')
})

it('waits for a network before the page is loaded for another identity, and hears no tap until it is', async () => {
  // The test keeps this object, so that it can restore the network later by changing the field.
  const phone = { isCutOff: true }
  const {
    app,
    phone: { log },
    tap,
  } = await openApp('selectIdentifier', { as: 'company', phone })
  // Time has to stand still before the tap, or the wait for the network could run on unobserved.
  holdTime()
  await tap('个人版')
  expect(log).not.toContain('reload')
  phone.isCutOff = false
  // Leaves the app time to notice that the network is back.
  await vi.advanceTimersByTimeAsync(3000)
  expect(log).toContain('reload')
  // The mask still lies on top after the reload was asked for, so no tap gets through in the
  // meantime.
  expect(app.layers.top()).toBe('mask')
})

// One company for each template, as the template decides which home opens.
it.each([
  ['东莞精锐模具有限公司', 'eIndex'],
  ['深圳恒拓精密科技有限公司', 'eIndexTwo'],
  ['宁波海川模塑有限公司', 'eIndexThree'],
])('opens the home of %s', async (name, home) => {
  const screen = await openChoice()
  await screen.tap(name)
  const next = await reloadApp(screen)
  expect(next.route()).toBe(home)
  expect(next.app.me).toMatchObject({ isCompany: true, name })
  // The blank at the end of `userClass` belongs to the expected value.
  expect(localStorage).toMatchObject({ userClass: '模具生产 模具类 ', accountReadyStatus: '1', accountReadyState: '0' })
})

it('sends the owner of an unfinished site to its editor, and later back to the choice', async () => {
  const screen = await openApp('selectIdentifier', {
    keys: signedIn,
    // Takes away the stations of type 3, without which the site counts as unfinished.
    seed: db => void (db.stations = db.stations.filter(({ stationType }) => stationType !== 3)),
  })
  await screen.tap('选择企业')
  await screen.tap('深圳恒拓精密科技有限公司')
  const next = await reloadApp(screen)
  expect(next.route()).toBe('editInfo')
  // Someone signed in who asks for the sign-in screen is led on, here to the choice and not to a
  // home, as the site is still unfinished.
  await next.app.replace('loginAndRegister')
  await next.settle()
  expect(next.route()).toBe('selectIdentifier')
})

it('lists the companies with the shortest names first', async () => {
  const screen = await openChoice()
  // The names have 10, 10 and 12 characters. The `s` flag lets the pattern run across line breaks.
  expect(screen.text()).toMatch(/东莞精锐.*宁波海川.*深圳恒拓/s)
  // A second tap folds the list up again.
  await screen.tap('选择企业')
  expect(screen.text()).not.toContain('东莞精锐')
})

it('lists the companies that are left when another one is gone', async () => {
  const screen = await openApp('selectIdentifier', {
    keys: signedIn,
    seed(db, { delays }) {
      // The first link has lost its company, and the list must pass over it without failing.
      const listData = [{ usrCompany: null }, { usrCompany: db.companies[0] }]
      delays.push({ path: '/usrCraftsmanCompany/queryAll', answer: { code: 1, size: 3, listData } })
    },
  })
  await screen.tap('选择企业')
  expect(screen.text()).toContain('东莞精锐')
  await screen.app.push('my')
  await screen.settle()
  // The cached list leaves the empty link out too: one entry from two links.
  expect(screen.app.caches.user.companyList).toMatchObject([{ value: '2001', type: 1 }])
})

it('hears the first press of the back key where there are no companies to list', async () => {
  const { app, phone } = await openApp('selectIdentifier', { as: 'fresh' })
  // No list is open that could swallow the press, so the first one already brings the warning.
  app.pressBackKey()
  expect(phone.log).toContain('toast: 再按一次退出应用')
})

it('offers no longer to read the companies once a tap has read them', async () => {
  const screen = await openApp('selectIdentifier', {
    keys: signedIn,
    // Only the first reading fails; the tap on the company version below starts another.
    seed: (_, { delays }) => delays.push({ path: '/usrCraftsmanCompany/queryAll', status: 500, times: 1 }),
  })
  expect(screen.text()).toContain('获取数据失败，点击重试')
  await screen.tap('企业版')
  expect(screen.text()).toContain('东莞精锐')
  // The offer to retry must go even though it was not what the user tapped.
  expect(screen.text()).not.toContain('获取数据失败，点击重试')
})

// `size` is how many companies there may be, and the answer lists two: 2 leaves no room, 3 leaves
// room for one, and 0 is taken as a failure to read the limit.
it.each([
  [2, '您官网数量已达上限,无法创建', 'selectIdentifier'],
  [3, '企业模板选择', 'selectCompanyTemplate'],
  [0, '获取信息失败', 'selectIdentifier'],
])('creates a company while there is room (%i)', async (size, text, route) => {
  const screen = await openApp('selectIdentifier', { keys: signedIn })
  const listData = screen.platform.db.companies.slice(0, 2).map(usrCompany => ({ usrCompany }))
  screen.platform.delays.push({ path: '/usrCraftsmanCompany/queryAll', answer: { code: 1, size, listData } })
  await screen.tap('企业版')
  expect(screen.text()).toContain(text)
  expect(screen.route()).toBe(route)
})

it('asks guests to sign in before they create a company', async () => {
  const { tap, text, route } = await openApp('selectIdentifier')
  await tap('企业版')
  expect(text()).toContain('你尚未登录，是否跳转到登录页？')
  expect(route()).toBe('selectIdentifier')
})

it('gives a company without a template the one chosen, and goes on from the start', async () => {
  // As after signing in.
  const screen = await openApp('loginAndRegister', {
    keys: signedIn,
    // Without a template the company has no home to open, so choosing it leads to the template
    // screen.
    seed: db => (findCompany(db, '2002')!.moduleNo = ''),
  })
  await screen.tap('选择企业')
  await screen.tap('深圳恒拓精密科技有限公司')
  // Confirms before anything is chosen, which must only bring a hint.
  await screen.tap('确认')
  expect(screen.text()).toContain('请选择一个模板')

  await screen.tap('品牌画册')
  screen.platform.delays.push({ path: '/usrCompany/updateCompanyModuleNo', answer: { code: 0 }, times: 1 })
  await screen.tap('确认')
  expect(screen.text()).toContain('操作失败')
  expect(screen.route()).toBe('selectCompanyTemplate')

  // The chosen template has survived the refusal, so confirming again is enough.
  await screen.tap('确认')
  expect(findCompany(screen.platform.db, '2002')!.moduleNo).toBe('durazad1005')
  expect(screen.route()).toBe('selectIdentifier')

  // A link leads there without a company: the next template is for a new one.
  await screen.app.push('selectCompanyTemplate')
  await screen.settle()
  await screen.tap('营销官网')
  await screen.tap('确认')
  expect(screen.route()).toBe('createCompany')
})

it('hands the template of a new company on', async () => {
  const screen = await openApp('selectCompanyTemplate', { keys: signedIn })
  await screen.tap('营销官网')
  await screen.tap('确认')
  expect(screen.route()).toBe('createCompany')
  // The screen that creates the company finds the template here.
  expect(localStorage.getItem('createCompanyTemplate')).toBe('vazaduz1002')
})

it('keeps guests on the guest home and leads others to their own', async () => {
  const guest = await openApp('shiPinIndex', {
    seed: (_, { delays }) =>
      delays.push({
        path: '/durazadCommon/queryPicList',
        answer: [2, 1, 2].map((isType, id) => ({ id, picPath: `${id}.png`, isType })),
      }),
  })
  // `src` gives the full address, so only its last five characters are compared. Ids count from 0,
  // which makes '1.png' the picture with `isType` 1; it comes first although the answer lists it
  // second.
  const slides = [...document.querySelectorAll<HTMLImageElement>('.carousel img')].map(({ src }) => src.slice(-5))
  expect(slides[0]).toBe('1.png')
  // The slides may appear later than the first picture, hence the wait.
  await guest.until(() => document.querySelectorAll('.van-swipe-item').length === 2)
  await guest.tap('我的动态')
  expect(guest.text()).toContain('你尚未登录，是否跳转到登录页？')
  // Closes the question, so that the next tap reaches the page; the circles are open to guests.
  await guest.tap('取消')
  await guest.tap('我的圈子')
  expect(guest.route()).toBe('circlesCenter')
})

it.each([
  ['buyer', 'pIndex'],
  ['companyTwo', 'eIndexTwo'],
] as const)('leads %s from the guest home to %s', async (as, home) => {
  // Whoever is signed in does not stay on the guest home, even when opening it directly.
  const { route } = await openApp('shiPinIndex', { as })
  expect(route()).toBe(home)
})
