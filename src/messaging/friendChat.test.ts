/*
 * Plays through a chat between two friends, from opening it and naming the partner to texts,
 * pictures, cards and transfers of money. The app runs against a local platform whose records can
 * be changed directly, while frames or a connected peer show what really went out to the other
 * side. Tests of money compare the balance and the orders before and after, because a notice on
 * screen doesn't prove that a payment happened once. Lost answers are simulated by adding paths to
 * losing, and emptying that list brings the connection back.
 */
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { createPlatform } from '../../local-platform/createPlatform'
import { unfriend } from '../../local-platform/records/messaging/friends'
import { balanceOf } from '../../local-platform/records/wallet/ledger'
import { connectPeer, watchFrames } from '../../tests/chatPeer'
import { expectError } from '../../tests/console'
import { openApp, reloadApp, stored, type OpenOptions } from '../../tests/openApp'
import { holdTime } from '../../tests/timers'
import { openConversation } from './open'

/**
 * The conversation as it is handed to openConversation. Tests that need another partner spread it
 * and replace chatNo, userId and uName together, since the three belong to one account.
 */
const friend = { chatNo: 'C1000', userId: '1002', userType: '0', uName: '陈敏', userImg: '' }

/** The long talk of 1001 with 周师傅, which has a card of each kind. */
async function openCards(options: OpenOptions = {}) {
  const platform = options.platform ?? createPlatform(options.seed)
  // Watching starts before the app opens, so no frame of the session is missed.
  const frames = watchFrames(platform)
  const screen = await openApp('messageList', { as: 'buyer', ...options, platform })
  await screen.until(() => screen.text().includes('周师傅'))
  await screen.tap('周师傅')
  await screen.until(() => screen.text().includes('待收款'))
  return {
    ...screen,
    // Gives the contents of the sent messages of one type, in the order of sending. Comparing the
    // result with an array of one element also proves that nothing was sent twice.
    sent: (msgType: number) =>
      frames.flatMap(({ action, chatMsg }) => {
        const message = chatMsg as { msgType: number; content: object }
        return action === 2 && message.msgType === msgType ? [message.content] : []
      }),
  }
}

/** The chat with 1002, who is there, too. */
async function openFriend(options: OpenOptions = {}) {
  const platform = options.platform ?? createPlatform(options.seed)
  // The peer connects before the app does, so that it hears whatever the user sends from the first
  // message on.
  const peer = connectPeer(platform, '1002')
  const screen = await openApp('my', { as: 'buyer', ...options, platform })
  openConversation(screen.app, 'friends', friend)
  await screen.until(() => screen.text().includes('型号发我一下'))
  return { ...screen, peer }
}

it('calls a friend as the conversations do, also when they come later', async () => {
  const { app, platform, until } = await openApp('my', { as: 'buyer' })
  const { chatNo } = platform.db.chats.find(({ objectNo }) => objectNo === '1204')!
  // The start has loaded them by then: nothing else does so while the chat is open.
  await until(() => app.caches.chatObjList.length)
  // Emptied so that the chat has to open with the name it is given. Loading the conversations
  // afterwards must then replace 唐国华 in the heading by 老唐抛光.
  app.caches.chatObjList = []
  openConversation(app, 'friends', { ...friend, chatNo, userId: '1204', uName: '唐国华' })
  await until(() => document.querySelector('h1')?.textContent === '唐国华')
  app.chat.load('friends')
  await until(() => document.querySelector('h1')?.textContent === '老唐抛光')
})

it('learns the name of a friend whose page was slower than the tap that opens the chat', async () => {
  const { app, fill, platform, tap, text, until } = await openApp('my', {
    as: 'buyer',
    seed(db, { delays }) {
      // Hides the conversation from the user, so the list can't supply the name; and as the
      // friend's page answers a second late, the tap comes before the name is known there either.
      db.chats.find(({ chatNo }) => chatNo === friend.chatNo)!.hiddenFor = ['1001']
      delays.push({ path: '/y1001Usr/queryEnterpriseContact', ms: 1000, times: 1 })
    },
  })
  void app.open('pFriendIndex', { Id: '1002' })
  await until(() => text().includes('发送信息'))
  await tap('发送信息')
  await until(() => document.querySelector('h1')?.textContent === '陈敏')
  await fill('消息', '在吗')
  await tap('发送')
  expect(platform.db.messages.at(-1)!.content).toContain('在吗')
})

// With status 500 the page can't be read and the face from the conversation, face-1.svg, remains.
// Without a status the page answers and its newer picture wins.
it.each([
  ['that of the conversation while his page is unread', 'face-1.svg', 500],
  ['that of his page', 'new.svg', undefined],
])('shows a friend with a face: %s', async (_, face, status) => {
  const { app, platform, settle, tap, text, until } = await openApp('my', { as: 'buyer' })
  await until(() => app.caches.chatObjList.length)
  // Changed after the conversations have loaded, so that they keep the old picture and the page
  // has the new one; earlier, both sources would agree and the test would tell nothing.
  platform.db.people.find(({ craftsmanId }) => craftsmanId === '1002')!.headImg = 'new.svg'
  platform.delays.push({ path: '/y1001Usr/queryEnterpriseContact', status })
  await app.open('pFriendIndex', { Id: '1002' })
  await settle()
  await tap('发送信息')
  await until(() => text().includes('型号发我一下'))
  expect(document.querySelector('.message.left img')!.getAttribute('src')).toContain(face)
})

it('shows messages whose time label is null', async () => {
  // Needs no expectation of its own: openFriend waits for the text of a message, and this times
  // out if a null label stops the messages from being shown.
  await openFriend({
    seed(db) {
      for (const message of db.messages.filter(({ chatNo }) => chatNo === friend.chatNo)) {
        message.content = JSON.stringify({ ...JSON.parse(message.content), timeStr: null })
      }
    },
  })
})

/**
 * Looks the field up at each use, because opening another chat or reloading may put a new element
 * in its place.
 */
const field = () => document.querySelector<HTMLTextAreaElement>('.composer textarea')!

it('answers an invitation, a rights card and a transfer, each once', async () => {
  const { tap, text, sent, sentTo, platform, until } = await openCards()
  await tap('同意')
  expect(sentTo('/sysMember/selectSalesmanOrMember')).toEqual([
    { craftsmanNo: '1001', parentTypeId: '1101', state: '1' },
  ])
  expect(sent(15)).toMatchObject([
    { isAgreen: true, state: 2, title: '已同意', parentTypeId: '1101', craftsmanNo: '1001' },
  ])
  expect(text()).not.toContain('拒绝')

  await tap('周师傅体验卡')
  // The second tap on the same card must have no effect; the list of sent messages of type 17
  // below has exactly one entry.
  await tap('周师傅体验卡')
  const { id: vipId } = platform.db.rightsCards.find(({ owner }) => owner === '1101')!
  expect(sent(17)).toMatchObject([{ vipId, typeName: '永久有效', fromUsrNo: '1101', craftsmanId: '1001' }])
  expect(platform.db.holdings).toContainEqual(expect.objectContaining({ vipId, owner: '1001' }))

  const balance = balanceOf(platform, '1001')
  await tap('￥12.50')
  expect(text()).toContain('待收款(多付的运费)')
  await tap('确认收款')
  await until(() => text().includes('收款成功'))
  expect(sent(13)).toMatchObject([{ isAgreen: true, price: '12.50', toUsr: '1001', orderState: 85 }])
  // Balances are kept in thousandths of a yuan, so the ￥12.50 received add 12,500.
  expect(balanceOf(platform, '1001')).toBe(balance + 12_500)
  // Opened again, the settled transfer shows when it was received and no longer offers the button.
  await tap('￥12.50')
  expect(text()).toContain('收款时间：')
  expect(text()).not.toContain('确认收款')
})

it('sends no transfer back that is just being accepted', async () => {
  const { tap, text, sent, until } = await openCards()
  await tap('￥12.50')
  const button = (name: string) =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes(name))!
  const sendBack = button('点击退还')
  // Clicks directly instead of using tap, so that the second click can follow after a single tick,
  // while the acceptance is still under way. Both buttons are looked up beforehand, or the second
  // might not be found any more.
  button('确认收款').click()
  await nextTick()
  sendBack.click()
  await until(() => text().includes('收款成功'))
  expect(sent(13)).toMatchObject([{ isAgreen: true }])
})

it.each([
  ['同意', '您已加入采购团队，不能再加入其他团队'],
  ['周师傅体验卡', '权益卡已失效，或您已领取过'],
])('leaves a card open whose answer %s is refused, and says why', async (answer, reason) => {
  const { tap, text, platform, until } = await openCards({
    seed(db) {
      // Being a member under 1201 rules out joining the team of 1101, and state F below makes the
      // rights card invalid. Both are in place for both cases, though each case taps one card.
      db.memberships.push({ id: 'M', parentTypeId: '1201', memberNo: '1001', state: 2, createDate: 0 })
      db.rightsCards.find(({ owner }) => owner === '1101')!.state = 'F'
    },
  })
  // Text and number of messages are noted before the answer, to show that a refusal by the
  // platform neither marks the card as answered nor sends anything. The invitation can still be
  // declined afterwards.
  const before = document.querySelector('.rows')!.textContent
  const count = platform.db.messages.length
  await tap(answer)
  await until(() => text().includes(reason))
  expect(document.querySelector('.rows')!.textContent).toBe(before)
  expect(platform.db.messages).toHaveLength(count)
  await tap('拒绝')
  await until(() => text().includes('已拒绝'))
})

it('shows pictures from elsewhere only where the chat server has put them', async () => {
  const elsewhere = 'https://elsewhere.example/a.png'
  await openCards({
    seed(db) {
      db.messages = db.messages.filter(({ msgType }) => [1, 11, 12, 16, 18].includes(msgType))
      for (const message of db.messages) {
        const card = JSON.parse(message.content)
        // A picture message holds its address in img, the cards in one of four other fields. All
        // of them are set to the foreign address, whichever a card uses.
        const pictures = message.msgType === 1 ? ['img'] : ['usrImg', 'headImg', 'goodsImg', 'shopImg']
        for (const name of pictures) card[name] = elsewhere
        message.content = JSON.stringify(card)
      }
    },
  })
  const shown = (area: string) => [...document.querySelectorAll<HTMLImageElement>(`${area} img`)].map(({ src }) => src)
  expect(new Set(shown('[aria-label=图片]'))).toEqual(new Set([elsewhere]))
  const ofCards = [...shown('.chat-card'), ...shown('.goods-bubble')]
  // The count of more than two guards against an empty success: with no card pictures on the page,
  // the foreign address would be missing as well.
  expect([ofCards.length > 2, ofCards.includes(elsewhere)]).toEqual([true, false])
})

it('sends money from the balance', async () => {
  const { tap, fill, text, platform, peer, until } = await openFriend()
  await tap('添加')
  await tap('转账')
  // 01.5 fails for its leading zero and 0.001 for its third decimal place, while 0 is well formed
  // but below the minimum. The last amount is valid and fails against the balance.
  for (const [amount, fault] of [
    ['', '请输入转账金额'],
    ['01.5', '请输入正确的转账金额，小数精确两位'],
    ['0.001', '请输入正确的转账金额，小数精确两位'],
    ['0', '转账金额最少为0.01元'],
    ['999999', '转账失败，余额不足'],
  ] as const) {
    await fill('转账金额', amount)
    await tap('确认转账')
    expect(text()).toContain(fault)
  }
  // Leading zeros before a whole number are accepted, unlike in 01.5: 007 becomes an amount of 7
  // in the order and the price 7.00 in the message.
  await fill('转账金额', '007')
  await tap('添加转账说明')
  // Eleven characters, one more than the limit, so the note is refused and has to be written
  // again.
  await fill('请输入', '模架定金和两支顶针的钱')
  await tap('确定')
  expect(text()).toContain('转账说明过长,最多10个字')
  await fill('请输入', '模架定金')
  await tap('确定')

  const balance = balanceOf(platform, '1001')
  await tap('确认转账')
  // Enters the six digits of the payment password one by one; the last digit sets off the payment
  // without a further button.
  for (const digit of '246810') await tap(digit)
  await until(() => text().includes('转账成功'))
  const order = platform.db.orders.at(-1)!
  expect(order).toMatchObject({ sourceName: 'usrTransfer', usrNo: '1001', fromUserNo: '1002', amt: 7, state: 80 })
  expect(balanceOf(platform, '1001')).toBe(balance - 7000)
  // The content travels as a JSON string inside the message and has to be parsed before its fields
  // can be compared.
  const { content } = (peer.heard.at(-1) as { chatMsg: { content: string } }).chatMsg
  expect(JSON.parse(content)).toMatchObject({ price: '7.00', remark: '模架定金', orderNo: order.orderNo })
  expect(document.querySelector('.sub-page')).toBeNull()
})

it('gives back what was written to somebody who has ended the friendship, and sends him no money', async () => {
  const { tap, fill, text, platform, peer, until } = await openFriend()
  unfriend(platform.db, '1002', '1001')
  for (const line of ['在吗？', '报价单收到了吗？']) {
    await fill('消息', line)
    await tap('发送')
    // Waits for the notice and the returned text together. Two lines are sent in turn, to show
    // that the second refusal gives back its own text and not the first one.
    await until(() => text().includes('发送失败，你还不是对方的好友') && field().value === line)
    expect(document.querySelector('.rows')!.textContent).not.toContain(line)
  }
  expect(peer.texts()).toEqual([])

  await fill('消息', '')
  await tap('添加')
  await tap('转账')
  await fill('转账金额', '7')
  // Counted just before the confirmation, since an unpaid order would already be a trace of a
  // transfer that must not begin.
  const count = platform.db.orders.length
  await tap('确认转账')
  expect(text()).toContain('发送失败，你还不是对方的好友')
  expect(platform.db.orders).toHaveLength(count)
})

it('pays a transfer once, though it was given up when no answer came', async () => {
  const { app, tap, fill, text, losing, platform, until } = await openFriend()
  const balance = balanceOf(platform, '1001')
  await tap('添加')
  await tap('转账')
  await fill('转账金额', '7')
  await tap('确认转账')
  // Loses the answer to the payment and to the question about its order, so the app can't learn
  // the outcome, although the platform has taken the money.
  losing.push('/zarnpay/balancePay', '/userOrder/queryOneOrder')
  expectError('/userOrder/queryOneOrder')
  for (const digit of '246810') await tap(digit)
  await until(() => text().includes('没有可用的网络服务'))
  app.backPage()
  losing.length = 0
  await tap('确认转账')
  await until(() => text().includes('转账成功'))
  // The repeated transfer is recognised as the one already paid: success is shown without asking
  // for the password, and the balance falls by 7000 once.
  expect(text()).not.toContain('请输入支付密码')
  expect(balanceOf(platform, '1001')).toBe(balance - 7000)
})

it.each(['the same friend', 'another friend', 'after a reload'])(
  'settles a transfer in doubt before another one is paid: %s',
  async place => {
    const first = await openFriend()
    const { platform, app, tap, fill, text, until, losing } = first
    const balance = balanceOf(platform, '1001')
    async function transfer(sum: string) {
      await tap('添加')
      await tap('转账')
      await fill('转账金额', sum)
      await tap('确认转账')
    }
    await transfer('21')
    losing.push('/zarnpay/balancePay', '/userOrder/queryOneOrder')
    expectError('/userOrder/queryOneOrder')
    for (const digit of '246810') await tap(digit)
    await until(() => text().includes('没有可用的网络服务'))
    // The number of the order that the platform holds as paid. The peer must hear of it later,
    // which shows that the message for the first transfer was sent after all.
    const paid = platform.db.orders.at(-1)!.orderNo

    if (place === 'after a reload') {
      const peer = connectPeer(platform, '1002')
      const second = await openApp('my', {
        as: 'buyer',
        platform,
        keys: { paymentsInDoubt1001: stored('paymentsInDoubt1001') },
      })
      await second.until(() => second.text().includes('之前的付款￥21.00已成功'))
      await second.until(() => JSON.stringify(peer.heard).includes(paid))
      expect(second.route()).toBe('my')
    } else {
      app.backPage()
      if (place === 'another friend') {
        openConversation(app, 'friends', { ...friend, chatNo: 'C1011', userId: '1201', uName: '陈工' })
        await until(() => !text().includes('陈敏'))
        losing.length = 0
        // The same sum is no sign of the same transfer.
        await transfer('21')
      } else {
        losing.length = 0
        // Another sum makes this a new transfer. The old one over ￥21.00 is settled first, and the
        // new one waits for a further tap instead of being paid along with it.
        await fill('转账金额', '20')
        await tap('确认转账')
      }
      await until(() => text().includes('之前的付款￥21.00已成功。如仍需支付本次款项，请再次点击'))
      expect(JSON.stringify(first.peer.heard)).toContain(paid)
      expect(text()).not.toContain('请输入支付密码')
      expect(text()).toContain('确认转账')
    }
    // Just 21 yuan have gone, in thousandths, whichever way was taken; neither the second 21 nor
    // the 20 was charged.
    expect(balanceOf(platform, '1001')).toBe(balance - 21_000)
    expect(localStorage.getItem('paymentsInDoubt1001')).toBeNull()
  },
)

it('asks again what became of a transfer that was passed over, once the line is back', async () => {
  const { platform, app, tap, fill, text, until, losing } = await openFriend()
  await tap('添加')
  await tap('转账')
  await fill('转账金额', '21')
  await tap('确认转账')
  // The balance query is lost too, so the second transfer can't get through while the first is in
  // doubt.
  losing.push('/zarnpay/balancePay', '/userOrder/queryOneOrder', '/zarnpay/queryUserBalance')
  expectError('/userOrder/queryOneOrder')
  expectError('/zarnpay/queryUserBalance')
  for (const digit of '246810') await tap(digit)
  await until(() => text().includes('没有可用的网络服务'))
  app.backPage()
  await fill('转账金额', '20')
  await tap('确认转账')
  // Chooses to go on although the first payment is unresolved. That must not make the app forget
  // it: the next confirmation, with the connection back, reports the ￥21.00 and creates no new
  // order.
  await tap('继续支付')
  losing.length = 0
  const before = platform.db.orders.length
  await tap('确认转账')
  await until(() => text().includes('之前的付款￥21.00已成功'))
  expect(platform.db.orders).toHaveLength(before)
})

it('goes on with the same friend after another chat was opened from it', async () => {
  const { app, tap, fill, until, text, peer } = await openFriend()
  openConversation(app, 'friends', { ...friend, chatNo: 'C1011', userId: '1201', uName: '陈工' })
  await until(() => !text().includes('陈敏'))
  app.back()
  await until(() => !text().includes('陈工'))
  await fill('消息', '给陈敏的')
  await tap('发送')
  // The peer is 1002, so this proves that after the return the text goes to the first friend and
  // not to the one whose chat was opened in between.
  expect(peer.texts()).toEqual(['给陈敏的'])
})

it('sends a text with the key that ends it, but not with the one that ends a word', async () => {
  const { fill, text, peer, settle, tap } = await openFriend()
  async function press(options: KeyboardEventInit = {}) {
    // The event must be cancelable, or defaultPrevented would stay false even if the app handled
    // the key.
    const event = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true, ...options })
    field().dispatchEvent(event)
    await settle()
    return event.defaultPrevented
  }
  await fill('消息', '你好')
  // Browsers report key code 229 while an input method is composing. Enter then confirms a word,
  // so it must neither send the text nor be prevented.
  expect(await press({ keyCode: 229 })).toBe(false)
  expect(peer.texts()).toEqual([])
  expect(await press()).toBe(true)
  expect([peer.texts(), field().value]).toEqual([['你好'], ''])

  // Line breaks alone count as no content. The notice appears, nothing is sent, and the field
  // keeps what was typed.
  await fill('消息', '\n\n')
  await tap('发送')
  expect(text()).toContain('请输入内容')
  expect([peer.texts(), field().value]).toEqual([['你好'], '\n\n'])
})

it('keeps over a reload what was begun to be written', async () => {
  const screen = await openFriend()
  await screen.fill('消息', '模架尺寸是')
  const next = await reloadApp(screen)
  expect(field().value).toBe('模架尺寸是')
  await next.tap('发送')
  // Sending clears the stored draft; otherwise the next reload would put the sent text back into
  // the field.
  expect(stored('chatDrafts1001')).toBe('')
})

it('sends pictures that are small enough, and photos as JPEG', async () => {
  const { phone, tap, text, until, platform } = await openFriend()
  const picture = (size: number, type = 'image/png') => new File([new Uint8Array(size)], 'a', { type })
  const pictures = () =>
    platform.db.messages
      .filter(({ msgType, chatNo }) => msgType === 1 && chatNo === 'C1000')
      .map(({ content }) => content)

  // Ten pictures are offered and nine are allowed at once, so nine messages arrive along with the
  // notice.
  phone.pictures.push(...Array.from({ length: 9 }, () => picture(10)), picture(10))
  await tap('添加')
  await tap('图片')
  await until(() => pictures().length === 9)
  expect(text()).toContain('最多只能选择9张图片')

  // Two megabytes are 2 × 1,048,576 = 2,097,152 bytes. A file of exactly that size passes and one
  // byte more is refused, so the count rises from 9 to 10.
  phone.pictures.push(picture(2_097_153), picture(2_097_152))
  await tap('图片')
  expect(text()).toContain('图片超过2MB！')
  await until(() => pictures().length === 10)

  // Fails the first decoding only. The picture that can't be read is reported, and the one chosen
  // with it is still sent, which brings the count to 11.
  vi.spyOn(HTMLImageElement.prototype, 'decode').mockRejectedValueOnce(new Error('not decoded'))
  phone.pictures.push(picture(10, 'image/heic'), picture(10))
  await tap('图片')
  await until(() => pictures().length === 11)
  expect(text()).toContain('图片加载失败')

  phone.pictures.push(picture(10, 'image/jpeg'))
  await tap('拍摄')
  await until(() => pictures().length === 12)
  expect(phone.log).toContain('compressed to 0.9')
  expect(pictures().at(-1)).toContain('.jpeg')
})

it('offers a menu after a long press only', async () => {
  const { phone, text, settle, peer } = await openFriend()
  const bubble = [...document.querySelectorAll('.text-bubble')].at(-1)!
  async function press(ms: number) {
    // Replaces the clock between the two events, so the press has an exact length without any
    // waiting. The limit lies at 450 ms: 449 opens nothing. The real clock is back before settle.
    const clock = vi.spyOn(performance, 'now').mockReturnValue(1000)
    bubble.dispatchEvent(new Event('pointerdown'))
    clock.mockReturnValue(1000 + ms)
    bubble.dispatchEvent(new Event('pointerup'))
    clock.mockRestore()
    await settle()
  }
  await press(449)
  expect(phone.log.filter(line => line.startsWith('sheet'))).toEqual([])
  await press(450)
  expect(phone.log).toContain('sheet: 复制, 删除, 取消')
  phone.tap('复制')
  await settle()
  expect(phone.log).toContain('copied: 另外顶针有两支要换，型号发我一下。')

  await press(450)
  phone.tap('删除')
  await settle()
  expect(text()).not.toContain('型号发我一下')
  // Deleting also sends a frame with action 7 to the peer, so the message isn't just hidden on
  // this side.
  expect(peer.heard.at(-1)).toMatchObject({ action: 7 })
})

it('leads to a report of the partner', async () => {
  const { phone, tap, settle, route } = await openFriend()
  await tap('更多')
  phone.tap('不良信息举报')
  await settle()
  expect(route()).toBe('complaintsDetail')
  // The first two fields must not be swapped: 1002 is the partner who is reported, 1001 the user
  // who reports.
  expect(['RId', 'UId', 'UType', 'EntityType'].map(field => stored(`complaintsDetail${field}`))).toEqual([
    '1002',
    '1001',
    '1',
    'usrChatObjectItem',
  ])
})

it('marks a message that waits for a connection', async () => {
  const { platform, fill, tap, until, peer } = await openFriend()
  const isMarked = () => document.querySelector('[aria-label="发送中"]')
  // Time is held before the connection is cut, so that the message stays in its waiting state
  // until the test moves the clock on.
  holdTime()
  platform.cut(100)
  await fill('消息', '在吗？')
  await tap('发送')
  expect(isMarked()).toBeTruthy()
  // Each check moves the clock on by a second. advanceTimersByTime returns vi itself, which is
  // truthy, so the result depends on the mark alone.
  await until(() => vi.advanceTimersByTime(1000) && !isMarked())
  expect(peer.texts()).toEqual(['在吗？'])
})

it('has no camera where the phone has none', async () => {
  const { tap, text } = await openFriend({ phone: { hasNoCamera: true } })
  await tap('添加')
  // Finding the transfer entry first shows that the menu is open, so the missing camera isn't
  // merely a menu that hasn't appeared.
  expect(text()).toContain('转账')
  expect(text()).not.toContain('拍摄')
})
