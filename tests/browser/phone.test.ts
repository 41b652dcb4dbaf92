/*
 * Drives one phone through the app's start, its scanner and map, the ways back out of overlays,
 * and its documents. `beforeAll` opens the phone and the tests share its page and storage, so
 * their order matters: one signs in, later ones rely on the routes and documents that earlier ones
 * left. Work inside the app goes through `ask`, while touches and browser steps go through the
 * page. Files and answers are replaced by routes where a test needs a missing, old or damaged one.
 */
import { readFileSync } from 'node:fs'
import { deflateSync } from 'node:zlib'
import { afterAll, beforeAll, expect, inject, it, onTestFinished } from 'vitest'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import type { App } from '@/core/app'
import { askApp } from './askApp'
import { growOld, openPhone, tap } from './phone.mjs'

let phone: Awaited<ReturnType<typeof openPhone>>
beforeAll(async () => {
  phone = await openPhone(inject('address'), { chromium: inject('chromium') })
})
// If opening failed, `phone` is still undefined; the optional step then keeps a second error from
// covering the first.
afterAll(() => phone?.browser.close())

const ask = (work: (app: App) => void) => askApp(phone.page, work)

async function drawCode(text: string) {
  // The writer gets its wasm bytes from the installed package, so drawing a code needs no
  // download.
  const file = 'node_modules/zxing-wasm/dist/writer/zxing_writer.wasm'
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(file)).buffer } })
  const { image } = await writeBarcode(text, { format: 'QRCode', scale: 8 })
  return { name: 'code.png', mimeType: 'image/png', buffer: Buffer.from(await image!.arrayBuffer()) }
}

it('starts with consent once, then with the sign-in, and reopens the shown route after a reload', async () => {
  const { context, page } = phone
  await page.goto('/')
  await page.getByRole('heading', { name: '全网智能营销云平台' }).waitFor()
  await tap(page.getByText('同意', { exact: true }))
  await page.waitForURL('**/#/loginAndRegister')
  // The phone may still be storing the answer.
  await askApp(page, app => app.hasConsent())

  await page.evaluate(() => localStorage.setItem('appRulesMeasures', '1'))
  await page.goto('/#/serviceAgreement')
  async function reopen() {
    // With the old value gone, the '0' awaited after the reload can only have been written since.
    await page.evaluate(() => localStorage.removeItem('appInit'))
    await page.reload()
    await page.waitForFunction(() => localStorage.getItem('appInit') === '0')
    // By then the screen has read what was left for it.
    await page.locator('.safe-html').waitFor()
    expect(page.url()).toContain('#/serviceAgreement')
  }
  await reopen()

  // A new tab is a new run of the app; the answer outlives even the clearing of local storage.
  await page.evaluate(() => localStorage.clear())
  const next = await context.newPage()
  await next.goto('/')
  await next.getByRole('heading', { name: '全网智能营销云平台' }).waitFor()
  await next.waitForURL('**/#/loginAndRegister')
  await next.close()

  // It ends no other tab's run.
  await reopen()
})

it('reads a code from a picture', async () => {
  const { page } = phone
  await ask(app => app.searchBarcode())
  // Listening starts before the tap, since the chooser's event isn't repeated for a late listener.
  const chooser = page.waitForEvent('filechooser')
  await tap(page.getByText('从相册选取'))
  await (await chooser).setFiles(await drawCode('http://any.where/?codeType=1&userType=1&craftsmanId=2001'))
  await page.waitForURL('**/#/eFriendIndex')
})

it('chooses a place on the map', async () => {
  const { page } = phone
  await ask(app => app.selectMapNavigation('宁波市'))
  await page.getByPlaceholder('请输入搜索的内容').fill('模具')
  await tap(page.getByLabel('搜索'))
  await page.getByText('搜索到1记录').waitFor()
  await page.touchscreen.tap(200, 500)
  await page.getByText('浙江省宁波市模具城附近').waitFor()
  await tap(page.getByText('确认', { exact: true }))
  await expect.poll(() => page.getByPlaceholder('请输入搜索的内容').count()).toBe(0)
})

it('starts anew when a part that is opened went with an older build', async () => {
  const { page } = phone
  // Isn't awaited where it is first used, but runs beside the wait for `load`, so a reload that
  // comes quickly is still noticed.
  const share = () =>
    ask(app => app.shareService([{ type: '好友' }], { title: '', link: '', content: '', imgOne: '', imgTwo: '' }))
  // This works only while the page hasn't loaded the sheet's file yet: a module that is there
  // already isn't requested again, and the 404 would go unseen.
  await page.route('**/ShareSheet-*', route => route.fulfill({ status: 404 }))
  await Promise.all([page.waitForEvent('load'), share()])
  await page.unroute('**/ShareSheet-*')
  await share()
  await page.getByText('好友', { exact: true }).waitFor()
  await page.evaluate('phoneStandIn.back()')
})

// `presses` is how often back is pressed at a time. The first route is where the app must arrive
// by itself; the others must then come up one by one on going back.
it.each<[name: string, open: (app: App) => void, presses: number, routes: string[]]>([
  [
    'a question',
    app => void app.ask('取消').then(() => app.replace('securityCenter')),
    1,
    ['securityCenter', 'helpCenter'],
  ],
  [
    'a sheet',
    app => void app.phone.dialogs.actionSheet(['微信'], '取消').then(() => app.replace('securityCenter')),
    1,
    ['securityCenter', 'helpCenter'],
  ],
  [
    'a question while another screen comes',
    app => {
      void app.ask('取消')
      // The browser is a step back by then.
      addEventListener('popstate', () => void app.push('userHelpList'), { once: true })
    },
    1,
    ['userHelpList', 'forgetPassWord', 'helpCenter'],
  ],
  [
    'a question by presses that a busy page hears of at once',
    app => void app.ask('取消').then(() => app.push('userHelpList')),
    3,
    ['userHelpList', 'forgetPassWord', 'helpCenter'],
  ],
])('closes %s by a way back of its own, and leads on from there', async (_name, open, presses, [next, ...beneath]) => {
  const { page } = phone
  // Lays securityCenter, helpCenter and forgetPassWord on top of each other. A question that then
  // replaces leaves securityCenter above helpCenter; one that pushes leaves userHelpList above
  // forgetPassWord and helpCenter.
  await ask(async app => {
    // Its files are there already: it comes at once.
    await app.push('securityCenter')
    await app.push('helpCenter')
    await app.push('forgetPassWord')
  })
  await ask(open)
  await page.getByText('取消', { exact: true }).last().waitFor()
  // The calls are made in one go, so the page can't react between them. Three presses must still
  // close just the question and leave both routes beneath it in place.
  await page.evaluate(presses => {
    for (let press = 0; press < presses; press++) history.back()
  }, presses)
  await page.waitForURL(`**/#/${next}`)
  for (const route of beneath) {
    await page.goBack()
    await page.waitForURL(`**/#/${route}`)
  }
})

it('leaves another application before anything beneath it hears of a way back', async () => {
  const { page } = phone
  await ask(async app => {
    await app.push('helpCenter')
    await app.push('forgetPassWord')
  })
  await page.evaluate("phoneStandIn.openApp('/local/sms')")
  const other = page.locator('[title=otherApp]')
  await other.waitFor()
  // The first step back may remove the other application but not change the route; the second then
  // leads from forgetPassWord to helpCenter.
  await page.goBack()
  await other.waitFor({ state: 'detached' })
  expect(page.url()).toContain('forgetPassWord')
  await page.goBack()
  await page.waitForURL('**/#/helpCenter')
})

it('closes the sheet of map applications before the map beneath it', async () => {
  const { page } = phone
  await ask(app => app.openMapNavigation({ lng: 113.79, lat: 22.81, name: '模具城' }))
  // Goes back once by the phone's key and once by the browser, opening the sheet anew for each. If
  // either way closed the map too, the button for the next round or for the last check would be
  // gone.
  for (const goBack of [() => page.evaluate('phoneStandIn.back()'), () => page.goBack()]) {
    await tap(page.getByText('导航', { exact: true }))
    await page.getByText('百度地图').waitFor()
    await goBack()
    await page.getByText('百度地图').waitFor({ state: 'detached' })
  }
  expect(await page.getByText('导航', { exact: true }).count()).toBe(1)
})

it('shows a kept film and a kept document without a network, also after a new start', async () => {
  const { page, context } = phone
  await Promise.all([page.waitForEvent('load'), page.evaluate("void phoneStandIn.signIn('friend')")])
  // The same text can stand in the page more than once or be hidden, so the last visible match is
  // taken.
  const touch = (text: string) => tap(page.getByText(text, { exact: true }).locator('visible=true').last())
  async function keep(teacher: string, lesson: string) {
    await ask(app => app.push('platformTeacherList'))
    await touch(teacher)
    await touch(lesson)
    await tap(page.getByRole('button', { name: '下载', exact: true }))
    // Waiting until the notice has gone as well keeps the next download from taking this one's
    // notice for its own.
    for (const state of ['visible', 'detached'] as const) await page.getByText('下载成功').waitFor({ state })
  }
  await keep('倪一凡', '加工中心对刀与分中')
  // As in a private window of an iPhone.
  await page.evaluate(() => {
    const { put } = IDBObjectStore.prototype
    IDBObjectStore.prototype.put = function (value, key) {
      // Other values still reach the real method, so the second lesson can be kept in a form that
      // isn't a Blob. The reload below drops this replacement.
      if (value instanceof Blob) throw new DOMException('No file can be stored', 'DataCloneError')
      return put.call(this, value, key)
    }
  })
  await keep('欧阳晓岚', '模具图纸公差标注')
  await page.reload()
  await touch('已缓存')
  await page.getByText('注塑模结构设计', { exact: true }).waitFor()
  // What the start still loads must have arrived before the network goes, or the offline part
  // would fail for the wrong reason.
  await page.waitForLoadState('networkidle')
  await context.setOffline(true)
  await touch('CNC编程进阶')
  await touch('加工中心对刀与分中')
  // A missing player gives undefined and one that hasn't begun gives 0; both keep the wait going
  // until the film really plays.
  await page.waitForFunction(() => document.querySelector('video')?.currentTime)
  await touch('返回')
  await touch('注塑模结构设计')
  await touch('模具图纸公差标注')
  await page.locator('.pdf-page canvas').first().waitFor()
  // The tests that follow use the same context and need its network.
  await context.setOffline(false)
})

/** A document whose pages all show the same picture. */
function slides(pages: number) {
  const side = 600
  // 600 by 600 gray pixels of one byte each, compressed. Latin-1 maps a byte to one character, so
  // `picture.length` is also the stream's length in bytes.
  const picture = deflateSync(Buffer.alloc(side * side)).toString('latin1')
  // Objects 1 to 4 are the catalog, the page tree, the picture and the drawing commands, so pages
  // start at 5: two pages become objects 5 and 6. A new part before them would shift these
  // numbers.
  const kids = Array.from({ length: pages }, (_, page) => page + 5)
  const parts = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${pages}/Kids[${kids.map(kid => `${kid} 0 R`).join(' ')}]>>`,
    `<</Subtype/Image/Width ${side}/Height ${side}/ColorSpace/DeviceGray/BitsPerComponent 8/Filter/FlateDecode/Length ${picture.length}>>stream\n${picture}\nendstream`,
    '<</Length 26>>stream\n90 0 0 90 5 5 cm /Slide Do\nendstream',
    ...kids.map(
      () => '<</Type/Page/Parent 2 0 R/MediaBox[0 0 100 100]/Resources<</XObject<</Slide 3 0 R>>>>/Contents 4 0 R>>',
    ),
  ]
  // An object's number is its place in `parts` plus one; the references written above depend on
  // that order.
  const body = parts.map((part, at) => `${at + 1} 0 obj${part}endobj\n`).join('')
  // Must be encoded as Latin-1 again: UTF-8 would turn bytes above 127 into two and spoil the
  // picture.
  return Buffer.from(`%PDF-1.4\n${body}trailer<</Root 1 0 R>>`, 'latin1')
}

it('shows a document whose pages share a picture', async () => {
  const { page, context } = phone
  // What reads documents runs beside the page, in a view that is as old.
  await context.route('**/pdfWorker-*', async route => {
    const response = await route.fetch()
    // Init scripts run in pages and frames but not in workers, so the function's source is put in
    // front of the worker's as a call. For that, `growOld` must use nothing from outside its own
    // body.
    await route.fulfill({ response, body: `(${growOld})();${await response.text()}` })
  })
  await page.route('**/slides.pdf', route => route.fulfill({ contentType: 'application/pdf', body: slides(2) }))
  await ask(app => app.open('pdf5Page', { pdf_Url: '/slides.pdf', Entity: 'zrClassCourse' }))
  await expect.poll(() => page.locator('.pdf-page canvas').count()).toBe(2)
})

it('draws a document as sharp when the phone is turned', async () => {
  // Needs the document that the test before has left open. Turned, a phone of 390 by 844 is 844
  // wide, so the canvas must be drawn anew with 1688 pixels across.
  const { page } = phone
  const { width, height } = page.viewportSize()!
  onTestFinished(() => page.setViewportSize({ width, height }))
  await page.setViewportSize({ width: height, height: width })
  const drawing = page.locator('.pdf-page canvas').first()
  await expect.poll(() => drawing.getAttribute('width')).toBe(String(2 * height))
})

it('says of a damaged document that it is', async () => {
  const { page } = phone
  // The body is a bare header with no objects, so the file is recognised by its type but has no
  // page to show.
  await page.route('**/cut.pdf', route => route.fulfill({ contentType: 'application/pdf', body: '%PDF-1.4' }))
  await ask(app => app.open('pdf5Page', { pdf_Url: '/cut.pdf', Entity: 'zrClassCourse' }))
  await page.getByText('文档已损坏，无法打开').waitFor()
})
