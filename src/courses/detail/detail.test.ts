/*
 * Tests the page of a lesson in an opened app: previews, purchases of lessons, directories and
 * packages, rights by card, and typed comments. A test opens a lesson, taps on the page or on the
 * phone, and compares the text with the sent forms and the platform's records. Faults are prepared
 * as delays or lost answers: in a seed they meet the first requests of the page, later those of
 * the next tap. User "friend" is 1002 in the records, "fresh" is 1003 and "buyer" 1001.
 */
import { expect, it } from 'vitest'
import { addCourseOrder } from '../../../local-platform/courses/courseOrders'
import { giveCard } from '../../../local-platform/records/courses/holdings'
import { balanceOf } from '../../../local-platform/records/wallet/ledger'
import { payFromBalance } from '../../../tests/buying'
import { expectError } from '../../../tests/console'
import { openApp, stored, type OpenOptions } from '../../../tests/openApp'

/**
 * Derived from what openApp returns, so the type follows the platform's records without being
 * declared twice.
 */
type World = Awaited<ReturnType<typeof openApp>>['platform']['db']
/**
 * The name must be one of the seeded lessons: the "!" checks nothing, and an unknown name fails
 * later, where the lesson is used.
 */
const find = (db: World, name: string) => db.lessons.find(({ courseName }) => courseName === name)!

/** Opens a lesson as lists do. */
async function openLesson(name: string, options: OpenOptions) {
  // Starts on another page, because the lesson has to be opened with its id and its owner handed
  // over.
  const screen = await openApp('platformCourseMy', options)
  const { courseId, owner } = find(screen.platform.db, name)
  // Owners whose number begins with "2" are opened as companies: "1001" gives 0, a number such as
  // "2001" gives 1.
  const UserType = owner.startsWith('2') ? 1 : 0
  await screen.app.open('userCoursesDetail', { Id: courseId, UserId: owner, UserType })
  await screen.settle()
  return screen
}

it('shows a preview, then sells the directory and opens all of it', async () => {
  const screen = await openLesson('型腔刀路怎么排', { as: 'friend' })
  const { tap, text, phone, platform } = screen
  await tap('播放')
  expect(text()).toContain('本视频为试看课程，支付后可看全部内容')
  // The text alone doesn't tell which file was played; the phone's log shows that it was the
  // preview.
  expect(phone.log).toContainEqual(expect.stringMatching(/^video: .*previewVideo\/drill\.mp4$/))
  phone.tap('返回')
  await tap('目录')
  // A function, since the marks are counted before the payment and again while waiting for its
  // effect.
  const locks = () => document.querySelectorAll('[aria-label=未购买]').length
  expect(locks()).toBe(3)
  await tap('购买全部支付128元')
  phone.tap('余额')
  await screen.until(() => text().includes('请输入支付密码'))
  for (const digit of '246810') await tap(digit)
  // The locks disappear some time after the last digit, when the page has learned of the payment.
  await screen.until(() => !locks())
  expect([locks(), text().includes('本目录已购买')]).toEqual([0, true])
  // orderType 1 is a directory: one order covers it, not one for each of its lessons.
  expect(platform.db.courseOrders.filter(({ usrNo, orderType }) => usrNo === '1002' && orderType === 1)).toHaveLength(1)
})

it('goes on with a lesson where it stood when its page is built anew, as after a payment', async () => {
  const { app, settle } = await openLesson('加工中心对刀与分中', { as: 'friend' })
  document.querySelector('video')!.currentTime = 70
  // Replacing the page removes its video element, so the position has to be kept outside of it.
  await app.replace('platformCourseMy')
  await settle()
  await app.replace('userCoursesDetail')
  await settle()
  // Asks the document again, as this is a new element; the old one would still stand at 70 by
  // itself.
  expect(document.querySelector('video')!.currentTime).toBe(70)
})

it('plays a sound whose length has yet to come', async () => {
  const { app, settle, tap } = await openApp('platformCourseMy', { as: 'friend' })
  await app.open('audioPlayPage', { Type: 'zrClassCourse', Url: 'http://local/talk.m4a' })
  await settle()
  await tap('播放')
  // The button has turned into a pause although no length was reported, so playing doesn't wait
  // for it.
  expect(document.querySelector('[aria-label=暂停]')).not.toBeNull()
})

it('asks guests to sign in before they write a comment', async () => {
  // Without "as" nobody is signed in.
  const { tap, text } = await openLesson('型腔刀路怎么排', {})
  await tap('评价')
  await tap('写评论...')
  expect(text()).toContain('你尚未登录，是否跳转到登录页？')
})

/** Another phone of the same account buys what this one is about to pay. */
async function buyElsewhere({ platform }: Awaited<ReturnType<typeof openLesson>>, sourceNo: string) {
  const bought = { sourceName: 'zrClassCourse', sourceNo } as const
  // Writes the order straight into the platform's records for the same user, so the opened page
  // hears nothing of it.
  const { payOrderNo } = addCourseOrder(platform.db, platform.now(), '1002', bought)
  // The gateway's notice is what turns the order into a paid one.
  await platform.call('/zarnpay/returnurl', Object.entries({ out_trade_no: payOrderNo, trade_status: 'TRADE_SUCCESS' }))
}

// The second row pays for the whole directory elsewhere while this phone buys one of its lessons,
// which must count as paid too.
it.each([
  ['购买本节', 'courseId', '余额'],
  ['购买本节', 'seriesId', '余额'],
  ['购买本节', 'courseId', '支付宝'],
  ['购买全部', 'seriesId', '余额'],
] as const)('%s: opens without a second payment once %s was paid on another phone (%s)', async (button, field, way) => {
  const screen = await openLesson('型腔刀路怎么排', { as: 'friend' })
  const { tap, text, platform, phone, settle } = screen
  if (button === '购买全部') await tap('目录')
  // Taken before anything is ordered, to show at the end that this phone paid nothing.
  const before = balanceOf(platform, '1002')
  await tap(button)
  // The order of steps is the point: this phone has already begun its purchase and has yet to pay
  // when the other payment comes in.
  await buyElsewhere(screen, find(platform.db, '型腔刀路怎么排')[field])
  if (way === '余额') await payFromBalance(screen)
  else phone.tap(way)
  await settle()
  expect(text()).toContain('订单不存在或已支付')
  // The refusal has to come before the password is asked for.
  expect(text()).not.toContain('请输入支付密码')
  expect(text()).toMatch(/本节已购买|本目录已购买/)
  expect(balanceOf(platform, '1002')).toBe(before)
})

it('opens a lesson that was paid on another phone while it was ordered', async () => {
  const screen = await openLesson('型腔刀路怎么排', { as: 'friend' })
  const { tap, text, platform } = screen
  await buyElsewhere(screen, find(platform.db, '型腔刀路怎么排').courseId)
  // The prepared answers deny the payment at first, so the page goes on to order and learns from
  // the server that the lesson is paid. Once they are used up, the true state is told and the
  // lesson opens.
  platform.delays.push(
    { path: '/zrClassVip/queryZrClasVipState', answer: false, times: 1 },
    { path: '/usrCollegeOrder/selectUsrCollegeOrderSeries', answer: { code: 1, data: null }, times: 2 },
  )
  await tap('购买本节')
  expect(text()).toContain('该课程已购买，无需重复购买')
  expect(text()).toContain('本节已购买')
})

// Each row finds its record by a function, because the platform's records exist only after the app
// has been opened.
it.each([
  ['详情', '购买本节支付', (db: World) => find(db, '型腔刀路怎么排')],
  [
    '目录',
    '购买全部支付',
    (db: World) => db.series.find(({ seriesId }) => seriesId === find(db, '型腔刀路怎么排').seriesId)!,
  ],
] as const)('%s: shows a price that has changed meanwhile, and keeps what was typed', async (tab, button, recordIn) => {
  const { tap, text, platform, sentTo, fill } = await openLesson('型腔刀路怎么排', { as: 'friend' })
  await tap('评价')
  await tap('写评论...')
  await fill('评论内容', '讲得很细')
  await tap(tab)
  // Changed after the page has read the old price, which it therefore still shows and would send.
  recordIn(platform.db).price = '77'
  await tap(button)
  expect(text()).toContain('价格已发生变化')
  // The first tap ended with the message; the button now bears the new price and the second tap
  // orders at it.
  await tap(`${button}77元`)
  expect(sentTo('/usrCollegeOrder/insert').at(-1)).toMatchObject({ amt: '77' })
  // The form carries the amount as text, "77", the record as a number. State 0 means that it is
  // not paid yet.
  expect(platform.db.courseOrders.at(-1)).toMatchObject({ usrNo: '1002', state: 0, amt: 77 })
  await tap('评价')
  // Reading the lesson again for its price must not build the comment box anew.
  expect(text()).toContain('讲得很细')
})

it('shows the new price of a package', async () => {
  const { tap, text, settle, platform } = await openLesson('电极设计', { as: 'fresh' })
  // Needed twice: the first choice ends with the message about the price, the second orders.
  const choose = async () => {
    await tap('购买本节支付99.5元')
    document.querySelector<HTMLElement>('.packages button')!.click()
    await settle()
  }
  // The first package on the page is picked, whichever that is, so they all get the new price.
  for (const sold of platform.db.coursePackages) sold.price = '66'
  await choose()
  expect(text()).toContain('价格已发生变化')
  await choose()
  expect(platform.db.courseOrders.at(-1)).toMatchObject({ usrNo: '1003', amt: 66 })
})

it('opens no directory for an earlier payment for one of its lessons', async () => {
  const screen = await openLesson('型腔刀路怎么排', { as: 'friend' })
  await screen.tap('购买本节')
  // Both the payment and the question about its state lose their answers: the money is paid, but
  // the page can't know it.
  screen.losing.push('/zarnpay/balancePay', '/usrCollegeOrder/queryPayState')
  expectError('Failed to fetch')
  await payFromBalance(screen)
  screen.phone.pressBack()
  await screen.settle()
  // From here on answers arrive again, so the next purchase can find out about the earlier
  // payment.
  screen.losing.length = 0
  await screen.tap('目录')
  await screen.tap('购买全部')
  // The success belongs to the single lesson. The user is told so and has to tap again to pay for
  // the directory, which stays closed.
  expect(screen.text()).toContain('已成功。如仍需支付本次款项，请再次点击')
  expect(screen.text()).not.toContain('本目录已购买')
})

it('uses a package for a locked lesson of the directory, and then offers the next one', async () => {
  const screen = await openLesson('电极拆分与放电间隙', { as: 'friend' })
  const { tap, text, platform } = screen
  await tap('重点归纳')
  // vipType 1 is the package for a month. The exact number left also shows that the tap used up
  // one lesson and not two.
  expect(platform.db.holdings.find(({ owner, vipType }) => owner === '1002' && vipType === 1)!.surplusNumber).toBe(2)
  expect(text()).toContain('本节已购买')
})

it.each(['播放', '购买本节支付45元'])(
  '%s: asks the holder of a package for no payment when the server was busy',
  async wish => {
    const { tap, text, platform } = await openLesson('电极拆分与放电间隙', { as: 'friend' })
    // Pushed after the page has opened, so the refusal meets the question that the tap asks. It
    // says nothing about the package, and the page has to ask once more before it offers a preview
    // or a sale.
    platform.delays.push({ path: '/zrClassVip/queryZrClasVipState', answer: { code: 0, msg: '系统繁忙' }, times: 1 })
    await tap(wish)
    expect(text()).not.toMatch(/本视频为试看课程|优惠套餐/)
    expect(text()).toContain('本节已购买')
  },
)

it('opens what the holder of a card picks in the directory, also when the server was busy', async () => {
  const { tap, text, platform } = await openLesson('一模多腔 走胶不齐怎么调', { as: 'fresh' })
  await tap('目录')
  await tap('第二章 试模中')
  // Given after the directory was read, where the lesson still counts as locked; only a fresh
  // question can find the card.
  giveCard(platform, '1003', platform.db.rightsCards.find(({ owner }) => owner === '1001')!.id)
  // The package is denied throughout, so the lesson can open by nothing but the card, whose first
  // question is refused.
  platform.delays.push(
    { path: '/zrClassRights/queryZrClassRights', answer: { code: 0, msg: '系统繁忙' }, times: 1 },
    { path: '/zrClassVip/queryZrClasVipState', answer: false },
  )
  await tap('水路堵了 从温差看出来')
  expect(text()).not.toContain('是否支付')
  expect(text()).toContain('本节已购买')
})

it('offers no preview to the buyer of the directory whom a busy server turns away once', async () => {
  const { tap, text } = await openLesson('型腔刀路怎么排', {
    as: 'friend',
    seed(db, platform) {
      const bought = { sourceName: 'zrClassCourse', sourceNo: find(db, '型腔刀路怎么排').seriesId } as const
      // Marks the order of the directory as paid without going through a payment.
      Object.assign(addCourseOrder(db, platform.now(), '1002', bought), { state: 5 })
      // The package can't open the lesson, and the first question about an order is refused. So
      // the tap has to ask for the order again to find the purchase.
      platform.delays.push(
        { path: '/usrCollegeOrder/selectUsrCollegeOrderSeries', answer: { code: 0, msg: '系统繁忙' }, times: 1 },
        { path: '/zrClassVip/queryZrClasVipState', answer: false },
      )
    },
  })
  await tap('播放')
  expect(text()).not.toContain('本视频为试看课程')
  expect(text()).toContain('本节已购买')
})

it('sells what was picked in the directory, unless it was paid on another phone', async () => {
  const screen = await openLesson('加工中心对刀与分中', { as: 'friend' })
  const { tap, text, platform, sentTo } = screen
  const { courseId } = find(platform.db, '等高与环绕 选哪个')
  await tap('目录')
  await tap('等高与环绕 选哪个')
  expect(text()).toContain('该课程需要支付45元，是否支付？')
  // Copies an existing order for the remaining fields and makes it a paid one (state 5) for this
  // single lesson (orderType 0). It is added while the question about the payment is open, so the
  // answer to that question is outdated.
  platform.db.courseOrders.push({
    ...platform.db.courseOrders[0]!,
    orderNo: 'K',
    payOrderNo: 'K',
    companyNo: '',
    usrNo: '1002',
    sourceNo: courseId,
    orderType: 0,
    state: 5,
  })
  await tap('确定')
  // The confirmation checks again before it orders, and finds the lesson paid.
  expect(sentTo('/usrCollegeOrder/insert')).toEqual([])
  // The stored id must change along with the title, or a page built anew would show the former
  // lesson.
  expect([document.querySelector('h2')!.textContent, stored('userCoursesDetailId')]).toEqual([
    '等高与环绕 选哪个',
    courseId,
  ])
})

it.each(['点击重试', '等高与环绕 选哪个'])('opens a paid lesson whose answer was lost by %s', async again => {
  const screen = await openLesson('加工中心对刀与分中', { as: 'friend' })
  const { tap, text, losing } = screen
  const title = () => document.querySelector('h2')!.textContent
  await tap('目录')
  await tap('等高与环绕 选哪个')
  await tap('确定')
  // Set after the order and before the payment: the money goes through, but the details of the
  // picked lesson don't arrive.
  losing.push('/zrClassCourse/selectClassDetails')
  expectError('Failed to fetch')
  await payFromBalance(screen)
  // The former lesson stays on the page with an offer to try again, rather than an empty page.
  expect([title(), text()]).toEqual(['加工中心对刀与分中', expect.stringContaining('点击重试')])
  losing.length = 0
  // Trying again and picking the lesson once more must both open it without another payment.
  await tap(again)
  expect(title()).toBe('等高与环绕 选哪个')
  expect(text()).not.toContain('点击重试')
})

it('asks before a typed comment goes, for another lesson or for a gateway', async () => {
  const screen = await openLesson('型腔刀路怎么排', { as: 'friend' })
  const { tap, text, fill, phone, route, settle } = screen
  const question = '填写的内容尚未提交'
  const { zrClassCourseList: lessons } = (
    await screen.app.post('/zrClassSeries/selectZrClassSeriesClass', {
      usrNo: '1002',
      seriesId: find(screen.platform.db, '型腔刀路怎么排').seriesId,
    })
  ).data!
  // A lesson that the user may open already, so that no question about money gets in the way of
  // the one about the comment.
  const free = lessons!.find(({ buyState }) => buyState === 'T')!.courseName
  await tap('评价')
  await tap('写评论...')
  await fill('评论内容', '讲得很细')

  await tap('详情')
  await tap('购买本节')
  phone.tap('支付宝')
  await settle()
  // Paying by the gateway leaves the page, so the typed comment would be lost there as well.
  expect(text()).toContain(question)
  await tap('继续填写')
  expect(route()).toBe('userCoursesDetail')

  await tap('目录')
  await tap(free)
  await tap('继续填写')
  await tap('评价')
  expect(text()).toContain('讲得很细')
  await tap('目录')
  await tap(free)
  // Leaving drops the comment and opens the picked lesson; the two earlier refusals to leave kept
  // both the page and the text.
  await tap('离开')
  expect(document.querySelector('h2')!.textContent).toBe(free)
  // Nothing is left to ask about.
  expect(await screen.app.mayLeave()).toBe(true)
})

it('sells a package beside the lesson', async () => {
  const { tap, settle, sentTo } = await openLesson('电极设计', { as: 'fresh' })
  await tap('购买本节支付99.5元')
  document.querySelector<HTMLElement>('.packages button')!.click()
  await settle()
  // orderType 2 is a package; the sent form holds it as text. Matching a list of one also proves
  // that the lesson itself was not ordered beside it.
  expect(sentTo('/usrCollegeOrder/insert')).toMatchObject([{ sourceName: 'zrClassVip', orderType: '2' }])
})

it.each(['电极设计', '水路堵了 从温差看出来'])('sells nobody his own lesson: %s', async name => {
  const { tap, text, phone } = await openLesson(name, { as: 'buyer' })
  await tap('购买本节支付')
  expect(text()).toContain('自己发布的无需购买')
  await tap('播放')
  // An owner may use his lesson, so playing leads to the main file although the lesson has a
  // price.
  expect(phone.log.join()).not.toContain('previewVideo')
})

it('names a price for all lessons also where a lesson stands in no directory', async () => {
  const { tap, text } = await openLesson('刀粒崩刃的五个原因', { as: 'friend' })
  await tap('目录')
  expect(text()).toContain('购买全部支付0元')
})

it('asks for a directory that could not be read, rather than refuse to sell it', async () => {
  const path = '/zrClassSeries/selectZrClassSeriesClass'
  const { tap, text } = await openLesson('型腔刀路怎么排', {
    as: 'friend',
    // The directory fails once while the page opens; the tap on the purchase then reads it again
    // and gets its price.
    seed: (_db, { delays }) => delays.push({ path, status: 500, times: 1 }),
  })
  await tap('目录')
  await tap('购买全部')
  expect(text()).not.toContain('当前目录无法购买')
  expect(text()).toContain('购买全部支付128元')
})

// With times 1 the second question finds the payment. With undefined the failure stays, and the
// free lesson has to open on being free alone.
it.each([
  ['a paid lesson by asking again whether it was paid for', '电极设计', 1],
  ['a free lesson though nobody can tell whether it was paid for', '模具结构入门', undefined],
] as const)('opens %s', async (_what, name, times) => {
  const path = '/usrCollegeOrder/selectUsrCollegeOrderSeries'
  const screen = await openLesson(name, {
    as: 'fresh',
    seed(db, platform) {
      const { courseId: sourceNo } = find(db, name)
      Object.assign(addCourseOrder(db, platform.now(), '1003', { sourceName: 'zrClassCourse', sourceNo }), { state: 5 })
      platform.delays.push({ path, status: 500, times })
    },
  })
  // The homework needs the same right as the video, so reaching its list of files proves that the
  // lesson counts as open.
  await screen.tap('作业')
  expect(screen.route()).toBe('userCoursesFileList')
  expect(screen.text()).toMatch(/结构填空.docx|电极图册.pdf/)
})

it('takes no refusal for a right', async () => {
  // Both calls answer true or false when they succeed, but an object when they refuse. An object
  // is truthy, so testing it like a boolean would open the lesson.
  const refusals = ['/zrClassRights/queryZrClassRights', '/zrClassVip/queryZrClasVipState'] as const
  const { text } = await openLesson('热流道选型 针阀还是开放', {
    as: 'friend',
    seed: (_db, { delays }) => refusals.forEach(path => delays.push({ path, answer: { code: 0, msg: '系统繁忙' } })),
  })
  expect(text()).toContain('购买本节支付58元')
})

// The packages are an extra offer: whether their list is refused or fails, the purchase goes
// straight on to the order.
it.each([{ answer: { code: 0 } }, { status: 500 }])('sells a lesson without its packages: %j', async none => {
  const { tap, sentTo } = await openLesson('型腔刀路怎么排', {
    as: 'friend',
    seed: (_db, { delays }) => delays.push({ path: '/zrClassVip/selectZrClassVipList', ...none }),
  })
  await tap('购买本节')
  expect(sentTo('/usrCollegeOrder/insert')).toHaveLength(1)
})

// The card's answer comes late, fails once, does both, or is refused twice; in each case the page
// must wait or ask again before it sells.
it.each([
  { ms: 500 },
  { status: 500, times: 1 },
  { ms: 500, status: 500, times: 1 },
  { answer: { code: 0, msg: '系统繁忙' }, times: 2 },
])('offers nothing to the holder of a card: %j', async late => {
  const { app, platform, until, text, tap } = await openApp('platformCourseMy', {
    as: 'friend',
    seed: (_db, { delays }) =>
      void delays.push(
        { path: '/zrClassRights/queryZrClassRights', ...late },
        { path: '/zrClassVip/queryZrClasVipState', answer: false },
      ),
  })
  const { courseId, owner } = find(platform.db, '电极设计')
  // Not awaited, so that the purchase can be tapped while the answer about the card is still on
  // its way.
  void app.open('userCoursesDetail', { Id: courseId, UserId: owner, UserType: 0 })
  await until(() => text().includes('购买本节支付99.5元'))
  await tap('购买本节')
  expect(text()).not.toContain('优惠套餐')
  expect(text()).toContain('本节已购买')
})

it('shows and sells a lesson while nobody can tell whether a card opens it', async () => {
  // Without times the failure never ends. Unlike a passing one it must not block the page: the
  // preview plays and the order is made.
  const broken = { path: '/zrClassRights/queryZrClassRights', status: 500 } as const
  const { tap, text, phone, sentTo } = await openLesson('型腔刀路怎么排', {
    as: 'friend',
    seed: (_db, { delays }) => delays.push(broken),
  })
  await tap('播放')
  expect(text()).toContain('本视频为试看课程')
  phone.tap('返回')
  await tap('购买本节')
  expect(sentTo('/usrCollegeOrder/insert')).toHaveLength(1)
})

it('collects a lesson with the name of its teacher, in its own words for a refusal', async () => {
  const path = '/usrCollection/insert'
  const { tap, text, sentTo } = await openLesson('热流道选型 针阀还是开放', {
    as: 'friend',
    seed: (_db, { delays }) => delays.push({ path, answer: { code: 0, msg: '系统繁忙' }, times: 1 }),
  })
  await tap('收藏')
  expect(text()).toContain('取消失败')
  await tap('收藏')
  // The button is found by the start of its text, as more may follow the word.
  const mark = [...document.querySelectorAll('button')].find(({ textContent }) => textContent.startsWith('收藏'))!
  expect(mark.getAttribute('aria-pressed')).toBe('true')
  // The last of the two requests is compared with the teacher's number that opening the lesson has
  // stored.
  expect(sentTo(path).at(-1)).toMatchObject({ fromUsrNo: stored('userCoursesDetailUserId') })
})

it('keeps typed lines and signs of a text', async () => {
  await openLesson('弹簧压缩量怎么算', { as: 'friend' })
  // The text has a "<" before a number. Read as markup it could swallow what follows, so the
  // sentence must come out whole.
  expect(document.querySelector('.lesson-text .lines')!.textContent).toContain(
    '压缩量<0.38倍自由长度，寿命才过得了百万次。',
  )
})

it.each([
  ['TRADE_SUCCESS', '等高与环绕 选哪个'],
  ['', '加工中心对刀与分中'],
])('comes back from Alipay (%j) to %s', async (trade_status, shown) => {
  const screen = await openLesson('加工中心对刀与分中', { as: 'friend' })
  const { tap, phone, platform, settle, until, route } = screen
  await tap('目录')
  await tap('等高与环绕 选哪个')
  await tap('确定')
  phone.tap('支付宝')
  // The route changes before the phone has its page, whose onLoad is needed below, so both are
  // awaited.
  await until(() => route() === 'aliPay' && phone.page)
  const { payOrderNo } = platform.db.courseOrders.at(-1)!
  const { onLoad } = phone.page!
  if (trade_status) {
    // The notice marks the order as paid before the phone's page loads the return address, so the
    // app finds it paid when it looks.
    await platform.call('/zarnpay/returnurl', Object.entries({ out_trade_no: payOrderNo, trade_status }))
    onLoad!('http://local/zarnpay/returnurl?total=45')
  } else {
    // Plays a user who went to another app and came back without paying; the page must stay until
    // he cancels.
    for (const event of ['pause', 'resume', 'foreground'] as const) phone.emit(event)
    await settle()
    await tap('取消支付')
  }
  await until(() => route() === 'userCoursesDetail')
  await settle()
  expect(document.querySelector('h2')!.textContent).toBe(shown)
  // An empty trade_status makes the right side an empty string: after a cancelled payment no
  // success may be shown.
  expect(screen.app.$toast.text.value).toBe(trade_status && '支付成功')
})

it.each(['余额', '支付宝'])('leads back to a shop that counts a new buyer by %s and a new follower', async way => {
  const screen = await openApp('platformCourseMy', {
    as: 'friend',
    // Takes away the user's follows, so that following below adds one fan instead of ending an
    // existing follow.
    seed: db => (db.courseFans = db.courseFans.filter(({ fansNo }) => fansNo !== '1002')),
  })
  const { tap, text, phone, platform, until, settle, route, sentTo } = screen
  const lesson = find(platform.db, '等高与环绕 选哪个')
  await screen.app.open('userCoursesShopIndex', { Id: lesson.owner, UserType: 0 })
  await settle()
  const fans = () => platform.db.courseFans.filter(({ owner }) => owner === lesson.owner).length
  // Compares the page with the records as they stand at the moment of the call; the same function
  // serves before and after the purchase.
  const shown = () => [text().includes(`${fans()}粉丝`), text().includes(`${lesson.buyQty}人购买`)]
  // Copies of the numbers, as the lesson's record itself changes with the purchase.
  const [fansBefore, buyersBefore] = [fans(), lesson.buyQty]
  expect(shown()).toEqual([true, true])

  await tap(lesson.courseName)
  await tap('关注')
  expect(text()).toContain(`${fansBefore + 1}人关注`)
  await tap('购买本节支付45元')
  phone.tap(way)
  if (way === '余额') {
    await until(() => text().includes('请输入支付密码'))
    for (const digit of '246810') await tap(digit)
  } else {
    await until(() => phone.page)
    const fields = { out_trade_no: platform.db.courseOrders.at(-1)!.payOrderNo, trade_status: 'TRADE_SUCCESS' }
    await platform.call('/zarnpay/returnurl', Object.entries(fields))
    phone.page!.onLoad!('http://local/zarnpay/returnurl?total=45')
  }
  await until(() => text().includes('本节已购买'))
  screen.app.backPage()
  await until(() => route() === 'userCoursesShopIndex')
  await settle()
  // The records have grown by one each, and the shop shows the new numbers though it was left
  // before they changed.
  expect([fans(), lesson.buyQty, ...shown()]).toEqual([fansBefore + 1, buyersBefore + 1, true, true])

  // Nothing has changed since.
  const asked = sentTo('/zrClassCourse/queryMsgForPageApp').length
  await tap(lesson.courseName)
  screen.app.backPage()
  await settle()
  // Coming back after a visit that changed nothing uses the list already there; only a change
  // makes the shop ask again.
  expect(sentTo('/zrClassCourse/queryMsgForPageApp')).toHaveLength(asked)
})

it('opens the lesson that the user comes back to once he has bought its directory with another one', async () => {
  const screen = await openLesson('型腔刀路怎么排', { as: 'friend' })
  const { app, tap, text, settle, platform } = screen
  const other = find(platform.db, '等高与环绕 选哪个')
  // Opens the shop on top of the first lesson, which therefore waits further back with its old
  // state.
  await app.open('userCoursesShopIndex', { Id: other.owner, UserType: 0 })
  await settle()
  await tap(other.courseName)
  await tap('目录')
  await tap('购买全部支付128元')
  await payFromBalance(screen)
  expect(text()).toContain('本目录已购买')
  // The first step back leads to the shop, the second to the lesson that was opened at the start.
  for (let steps = 0; steps < 2; steps++) {
    app.backPage()
    await settle()
  }
  expect(document.querySelector('h2')!.textContent).toBe('型腔刀路怎么排')
  // The payment was made from another lesson's page, so this one has to learn of it on return,
  // both for itself and for the locks in its directory.
  expect(text()).toContain('本节已购买')
  await tap('目录')
  expect(document.querySelectorAll('[aria-label=未购买]')).toHaveLength(0)
})

it('offers nothing for money to whoever comes back with a card for it', async () => {
  const { app, tap, text, settle, platform } = await openLesson('电极设计', { as: 'fresh' })
  await app.push('messageList')
  await settle()
  const card = platform.db.rightsCards.find(
    ({ owner, useSetType, state }) => owner === '1001' && useSetType === 1 && state === 'T',
  )!
  // Makes sure that the card was really given; otherwise the later checks would fail for a
  // misleading reason.
  expect(giveCard(platform, '1003', card.id)).toBe(true)
  app.back()
  await settle()
  // The lesson was locked when it was left, so coming back has to ask for the rights again instead
  // of trusting what was known.
  expect(text()).toContain('本节已购买')
  await tap('播放')
  expect(text()).not.toContain('优惠套餐')
})
