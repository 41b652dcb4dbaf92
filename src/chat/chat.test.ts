/*
 * Checks the chat client from its frames to its lists: registration, heartbeats and reconnects,
 * the outbox, the conversation lists with their counters, and open chats of friends, shops and
 * recruitment. A client is opened on a local platform with seeded records, chat calls or frames of
 * a partner change something, and pass lets the fake time run until the answers are in. The
 * results are read from the sent frames, from the rows and counters of the client, and from
 * platform.db. Seeded counts such as one unread friend message are the base of many expected
 * numbers.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { Db } from '../../local-platform/platform'
import { jobEntity, openChat as openChatOf } from '../../local-platform/records/messaging/chats'
import { applicant, befriend, friend, manyFriends, openChat, openReadyChat, text } from '../../tests/chatClient'
import { connectPeer } from '../../tests/chatPeer'
import { expectError } from '../../tests/console'
import { fakeTimers } from '../../tests/timers'

// Faked time also covers the date, on which message ids, shown times and the measured waits
// depend.
beforeEach(fakeTimers)

/**
 * Gives the stored record of the friend chat, which tests copy to build further conversations of
 * the same kind.
 */
const friendsIn = (db: Db) => db.chats.find(({ chatNo }) => chatNo === friend.chatNo)!

describe('connection', () => {
  it('registers, asks for the lists and keeps itself alive', async () => {
    const { frames, pass } = await openReadyChat()
    const page = (entity: string, content: string) => ({
      action: 5,
      chatMsg: { selfNo: '1001', entity, content, page: 1 },
      extand: null,
    })
    // The whole list is compared, so an extra or repeated request at the start fails as well.
    // Registration has to come first; the three lists follow on the same line.
    expect(frames).toEqual([
      { action: 1, chatMsg: { selfNo: '1001' }, extand: null },
      page('usrChatObjectItem', ''),
      page('usrShopGoods', 'saler'),
      page('usrShopGoods', 'buyer'),
    ])
    await pass(20_000)
    // Two heartbeats in 20 seconds mean one every 10 seconds. The first four frames are those
    // checked above.
    expect(frames.slice(4)).toEqual(Array(2).fill({ action: 4, chatMsg: null, extand: null }))
  })

  // Without an account there is nobody to register, so neither an explicit reconnect nor a raw
  // message may open the line.
  it('stays closed for a guest', async () => {
    const { app, pass, frames } = await openChat('my', { as: undefined })
    app.webSocketReconnect()
    app.webSocketSendMsg('{"action":2}')
    await pass(5000)
    expect(frames).toEqual([])
  })

  // The waits grow in both cases but stop growing earlier, at 5 instead of 30 seconds, where the
  // user looks at a chat with an unsent message.
  it.each([
    { place: 'elsewhere', longest: 30_000 },
    { place: 'in a chat where something waits', longest: 5000 },
  ])('comes back by itself, after longer and longer waits $place', async ({ place, longest }) => {
    const { platform, app, chat, pass } = await openReadyChat(place === 'elsewhere' ? 'my' : 'messageChat')
    if (place !== 'elsewhere') chat.enter('friends', friend)
    await pass(0)
    const tries: number[] = []
    const { connect } = platform
    // Wraps connect to note the time of each try and passes the call on, so the platform still
    // decides whether it succeeds.
    platform.connect = (...ends) => {
      tries.push(Date.now())
      return connect(...ends)
    }
    const start = Date.now()
    platform.cut(100_000)
    if (place !== 'elsewhere') chat.send('friends', friend, text('一'))
    await pass(110_000)
    const waits = tries.map((time, index) => time - (tries[index - 1] ?? start))
    // Even with the fastest growth up to 30000 ms, the tries come at 2000, 7000, 19500, 49500,
    // 79500 and 109500 ms, which makes six within the 110000 ms.
    expect(waits.length).toBeGreaterThan(5)
    expect(waits[0]).toBe(2000)
    // The slice drops the first wait, so waits[index] is the one before wait. After 2000 ms the
    // next must be 3000 to 5000 ms. Both bounds are capped, so at the limit just the limit itself
    // passes.
    for (const [index, wait] of waits.slice(1).entries()) {
      expect(wait).toBeGreaterThanOrEqual(Math.min(Math.floor(waits[index]! * 1.5), longest))
      expect(wait).toBeLessThanOrEqual(Math.min(Math.ceil(waits[index]! * 2.5), longest))
    }
    // No wait is longer than 30 seconds, so at least one more try falls after the end of the cut.
    await pass(30_000)
    expect(app.caches.webSocket[0].isOpen).toBe(true)
  })

  // A socket can stay open and yet be dead. The client notices this by missing answers, but a
  // large upload also delays answers, so it must be given more time.
  it('gives up a socket that no longer answers, later when a picture is on its way', async () => {
    const { chat, pass, sent, loseAnswers } = await openReadyChat()
    await pass(10_000)
    loseAnswers()
    await pass(33_000)
    expect(sent(1)).toHaveLength(2)
    // Needed again because the new connection answers as usual.
    loseAnswers()
    chat.send('friends', friend, { msgType: 1, picture: `data:image/png;base64,${'A'.repeat(1_000_000)}` })
    await pass(50_000)
    // The same silence that ended the first socket within 33 seconds has not ended this one after
    // 50. It is given up before 100.
    expect(sent(1)).toHaveLength(2)
    await pass(50_000)
    expect(sent(1)).toHaveLength(3)
  })

  it('comes back less and less often to a server that hangs up on a large picture', async () => {
    const { chat, line, platform, pass, sent } = await openReadyChat()
    // A registration makes the server listen again, and a message makes it deaf until the cut 12
    // seconds later. Each connection thus starts well and dies of the picture.
    line.before = ({ action }) => {
      line.isDeaf = action !== 1 && (line.isDeaf || action === 2)
      if (action === 2) setTimeout(() => platform.cut(0), 12_000)
    }
    chat.send('friends', friend, { msgType: 1, picture: `data:image/png;base64,${'A'.repeat(1_000_000)}` })
    await pass(600_000)
    // If a successful registration reset the wait to 2 seconds, a round would take about 14
    // seconds, which makes more than 40 sendings in ten minutes. Fewer than 20 shows that the
    // waits keep growing.
    expect(sent(2).length).toBeLessThan(20)
  })

  it('asks again for an answer that is lost, and gives up one that never comes', async () => {
    const { chat, line, pass, sent, shown } = await openReadyChat()
    // Loses the answers to action 9, the request for a page of history, and lets the others pass.
    // The line itself seems alive, so a missing heartbeat cannot reveal the loss.
    line.bring = (text, arrive) => JSON.parse(text).action !== 9 && arrive(text)
    chat.enter('friends', friend)
    await pass(35_000)
    expect(sent(1)).toHaveLength(2)
    expectError('Chat request 9')
    await pass(100_000)
    // The unread message came with another request and stays visible, while the failed page is
    // reported beside it.
    expect([shown(), chat.messages(friend.chatNo).isFailed]).toEqual([['另外顶针有两支要换，型号发我一下。'], true])
    expect(sent(9)).toHaveLength(3)
    line.bring = (text, arrive) => arrive(text)
    // Asking for older messages also repeats the page that failed, so the user needs no other way
    // to recover.
    chat.loadOlder('friends', friend.chatNo)
    await pass(0)
    expect(shown()).toHaveLength(6)
  })

  // The server hangs up on each registration, which looks like a bad line. The client has to find
  // out that the session is over instead of trying on without end.
  it('asks the user to sign in again, once, when the server no longer takes him', async () => {
    const { app, line, platform, hangUp, endSession, pass } = await openReadyChat('messageChat')
    expectError('SignedOut')
    endSession()
    line.isDeaf = true
    line.before = ({ action }) => void (action === 1 && platform.cut(0))
    hangUp()
    await pass(10_000)
    expect(app.alertBox.request?.content).toContain('登录已过期')
    app.alertBox.cancel()
    await pass(100_000)
    // The user has turned the question down. Further failed tries in the next 100 seconds must not
    // ask again.
    expect(app.alertBox.isOpen).toBe(false)
  })

  // The limit is five minutes: one second less keeps the old registration, and at 300000 ms the
  // line is given up and a new one is needed on return.
  it.each([
    [299_000, 1],
    [300_000, 2],
  ])('rests in the background: after %i ms it has registered %i times', async (ms, count) => {
    const { phone, pass, sent } = await openReadyChat()
    phone.emit('background')
    await pass(ms)
    // No heartbeat is sent in the background, even while the line is still kept.
    expect(sent(4)).toEqual([])
    phone.emit('foreground')
    await pass(10_000)
    expect(sent(1)).toHaveLength(count)
    expect(sent(4)).toHaveLength(1)
  })

  it('rests in the background also where the phone changes its network', async () => {
    const { phone, pass, sent } = await openReadyChat()
    async function changeNetwork() {
      phone.setNetwork('none')
      await pass(1000)
      phone.setNetwork('4g')
      await pass(60_000)
    }
    phone.emit('background')
    await changeNetwork()
    // A network change soon after leaving the app does reconnect, so that messages can still come
    // in, but heartbeats stay off.
    expect([sent(1), sent(4)].map(({ length }) => length)).toEqual([2, 0])
    await pass(300_000)
    await changeNetwork()
    // More than five minutes have passed, so the second change of network must not wake the line
    // again.
    expect([sent(1), sent(4)].map(({ length }) => length)).toEqual([2, 0])
    phone.emit('foreground')
    await pass(11_000)
    expect([sent(1), sent(4)].map(({ length }) => length)).toEqual([3, 1])
  })

  // Timers stand still while a phone sleeps, so no timeout has noticed that the line is dead. The
  // return to the app has to judge by the clock.
  it('brings what was missed at once after an hour in which the phone slept, and its timers with it', async () => {
    const { chat, phone, peer, pass, shown, loseAnswers } = await openReadyChat('messageChat')
    chat.enter('friends', friend)
    await pass(0)
    phone.emit('background')
    loseAnswers()
    peer.say(friend.chatNo, '1001', '在吗')
    // Moves the date without running the timers that would have been due, which is what a sleeping
    // phone does.
    vi.setSystemTime(Date.now() + 3_600_000)
    phone.emit('foreground')
    // 100 ms leave no room for the usual first wait of 2000 ms, so the client must reconnect at
    // once.
    await pass(100)
    expect(shown().at(-1)).toBe('在吗')
  })

  it('connects anew when the line was dead as the user left the app for a moment', async () => {
    const { phone, platform, pass, sent, hangUp } = await openReadyChat()
    const { connect } = platform
    // The try after the hang-up gets no connection object, so it leaves the client with a line
    // that never comes to life.
    platform.connect = () => undefined as never
    hangUp()
    await pass(3000)
    phone.emit('background')
    await pass(1000)
    phone.emit('foreground')
    // Put back after the event, so whatever is tried during the event still meets the dead line.
    // The client has to try once more afterwards.
    platform.connect = connect
    await pass(30_000)
    expect(sent(1)).toHaveLength(2)
  })
})

describe('outbox', () => {
  // Messages of both protocols, those with an action and the raw recruitment frame without one,
  // wait in one queue and keep their common order.
  it('sends what waited once and in order after the next registration', async () => {
    const { app, chat, platform, pass, peer, frames } = await openReadyChat()
    platform.cut(1000)
    chat.send('friends', friend, text('一'))
    chat.send('friends', friend, text('二'))
    const { chatNo } = openChatOf(platform.db, jobEntity, '1001', '1002')
    app.webSocketSendMsg(JSON.stringify({ chatNo, selfNo: '1001', friendNo: '1002', mType: 'jToR', content: '三' }))
    const count = frames.length
    await pass(60_000)
    expect(peer.texts()).toEqual(['一', '二'])
    // Recruitment frames have no action, so mType stands in for it. The registration must come
    // first, since the waiting messages belong to the registered account.
    expect(frames.slice(count, count + 4).map(frame => frame.action ?? frame.mType)).toEqual([1, 2, 2, 'jToR'])
    expect(peer.heard.at(-1)).toMatchObject({ mType: 'jToR', content: '三' })
  })

  // The picture does not fit into the stored outbox. It must not keep the texts behind it from
  // being stored.
  it('keeps messages over a reload, pictures too large for it in memory', async () => {
    const first = await openReadyChat()
    first.platform.cut(1000)
    first.chat.send('friends', friend, { msgType: 1, picture: `data:image/png;base64,${'A'.repeat(2_000_000)}` })
    first.chat.send('friends', friend, text('一'))
    first.chat.send('friends', friend, text('二'))
    const kept = localStorage.getItem('chatOutbox1001')!
    // Lets the cut run out, so that the second client connects right away.
    await vi.advanceTimersByTimeAsync(1000)

    const second = await openChat('my', { platform: first.platform, keys: { chatOutbox1001: kept } })
    expect(second.peer.texts()).toEqual(['一', '二'])
    // Once everything has been sent the key is removed, so the next start finds nothing to send
    // again.
    expect(localStorage.getItem('chatOutbox1001')).toBeNull()
  })

  it('sends again what a dying connection swallowed, and the partner sees it once', async () => {
    const { chat, platform, pass, peer } = await openReadyChat()
    chat.send('friends', friend, text('一'))
    await pass(0)
    const [connection] = [...platform.connections].filter(({ no }) => no === '1001')
    // From here on this connection swallows what goes through its send, without an error that
    // could warn the client.
    connection!.send = () => {}
    chat.send('friends', friend, text('二'))
    platform.cut(1000)
    await pass(5000)
    expect(peer.texts()).toEqual(['一', '二'])
  })

  // Signing out clears the account's data but keeps its unsent messages and drafts under keys with
  // the account number, so that another account neither sends nor sees them.
  it('waits after signing out until the account is back', async () => {
    const { app, chat, platform } = await openReadyChat()
    platform.cut(1000)
    chat.send('friends', friend, text('一'))
    chat.messages(friend.chatNo).draft = '二'
    // Follows the order of a sign-out: the storage is cleared first, then the chat is closed. The
    // keys checked below must have survived both.
    app.storage.clear()
    app.closeChat()
    expect(Object.values(app.caches.mNum).every(([{ num }]) => num === 0)).toBe(true)
    expect(Object.keys(localStorage)).toEqual(['chatOutbox1001', 'chatDrafts1001'])
    const kept = localStorage.getItem('chatOutbox1001')!
    await vi.advanceTimersByTimeAsync(1000)

    // What another account has left there is broken: that stops nobody.
    const keys = { chatOutbox1001: kept, chatOutbox2001: '[{"action":' }
    const other = await openReadyChat('my', { as: 'company', platform, keys })
    expect(other.peer.texts()).toEqual([])
    const back = await openReadyChat('my', { platform, keys: { chatOutbox1001: kept } })
    expect(back.peer.texts()).toEqual(['一'])
  })

  // The question protects a message that would be lost, because a picture of this size is held in
  // memory alone.
  it('asks before the user signs out while a picture is on its way that is too large to wait for him', async () => {
    const { app, chat, platform, peer, pass, tap } = await openReadyChat()
    platform.cut(1000)
    chat.send('friends', friend, { msgType: 1, picture: `data:image/png;base64,${'A'.repeat(2_000_000)}` })
    await tap('退出登录')
    await tap('继续发送')
    expect(app.me.isSignedIn).toBe(true)
    await pass(60_000)
    expect(peer.heard.at(-1)).toMatchObject({ chatMsg: { msgType: 1 } })
    // Nothing waits any more, so the same button now signs out without a question.
    await tap('退出登录')
    expect(app.me.isSignedIn).toBe(false)
  })
})

describe('conversations', () => {
  // The counters must agree with the rows, including conversations further down the list: one of
  // the two unread friend messages is in the first row, the other in a later one.
  it('stand in the list of their kind, and the counters hold all their unread messages', async () => {
    const { chat, num } = await openReadyChat('my', { seed: manyFriends })
    expect(chat.conversations('friends')).toHaveLength(24)
    expect(chat.conversations('friends')[0]).toMatchObject({
      chatNo: 'C1000',
      userId: '1002',
      uName: '陈敏',
      content: '另外顶针有两支要换，型号发我一下。',
      num: 1,
    })
    expect(chat.conversations('customer').map(row => row.num)).toEqual([1])
    expect(chat.conversations('seller')).toEqual([])
    expect([num('num1'), num('num5'), num('num6')]).toEqual([2, 0, 1])
  })

  it('are listed for the side that has not deleted them', async () => {
    const { chat } = await openReadyChat('my', {
      // Both chats are hidden for one side. X1 is hidden for the partner and must stay in the
      // list, X2 is hidden for the user and must go.
      seed(db) {
        db.chats.push(
          { ...friendsIn(db), id: 'X1', chatNo: 'X1', objectNo: '1003', hiddenFor: ['1003'] },
          { ...friendsIn(db), id: 'X2', chatNo: 'X2', objectNo: '1103', hiddenFor: ['1001'] },
        )
      },
    })
    expect(chat.conversations('friends').map(row => row.chatNo)).toEqual(['C1000', 'X1'])
  })

  it('come first with their news, also those that the list did not know', async () => {
    const { chat, platform, peer, num, pass } = await openReadyChat('my', { seed: manyFriends })
    peer.say('C1000', '1001', '在吗？')
    await pass(1000)
    expect(chat.conversations('friends')[0]).toMatchObject({ content: '在吗？', num: 2, uName: '陈敏' })

    // Adds a conversation that the client has not loaded. Its first message arrives before the
    // client knows a name for the row.
    platform.db.chats.push({ ...friendsIn(platform.db), id: 'N', chatNo: 'N', createNo: '1003', objectNo: '1001' })
    befriend(platform.db, '1003', '1001')
    const stranger = connectPeer(platform, '1003')
    stranger.say('N', '1001', '你好')
    // The second message comes while the row is still being fetched. It must raise the same row to
    // 2 instead of creating another one.
    stranger.say('N', '1001', '我是新来的')
    await pass(0)
    expect(chat.conversations('friends')).toHaveLength(25)
    expect(chat.conversations('friends')[0]).toMatchObject({ content: '我是新来的', num: 2, uName: '新用户' })
    // Two unread messages are seeded, one came in the known chat and two in the new one, which
    // makes five.
    expect(num('num1')).toBe(5)
  })

  it('are listed and opened whatever a friend has written', async () => {
    const { chat, peer, pass } = await openReadyChat('messageChat')
    // An object whose toString is not a function throws when it is turned into a string. One such
    // message must not keep the list or the chat from opening, so text and time become empty.
    peer.say('C1000', '1001', '', { content: { content: { toString: 1 }, timeStr: '平台已收到对方付款' } })
    // Here just the time is of a wrong type, so the text must survive.
    peer.say('C1000', '1001', '', { content: { content: '你好', timeStr: 5 } })
    chat.load('friends')
    chat.enter('friends', friend)
    await pass(0)
    expect(chat.isFailed('friends')).toBe(false)
    expect(chat.conversations('friends')[0]).toMatchObject({ content: '你好' })
    const last = chat.messages('C1000').rows.slice(-2)
    expect(last.map(message => [message.content, message.time()])).toEqual([
      ['', ''],
      ['你好', ''],
    ])
  })

  it('follow the friend actions of the home pages', async () => {
    const { app, chat, num, pass, platform, shown } = await openReadyChat('messageChat')
    chat.enter('friends', friend)
    await pass(0)
    app.upDataChatName('1002', '陈工')
    expect(chat.conversations('friends')[0]!.uName).toBe('陈工')
    // Shortens the stored history to one message. The later check can then tell a fresh reading
    // from the rows that were held before.
    platform.db.messages = platform.db.messages.slice(0, 1)
    // Takes the number of the user, not of the chat. It empties the list, the rows and the counter
    // together.
    app.deleteChat('1002')
    expect([chat.conversations('friends'), shown()]).toEqual([[], []])
    expect(num('num1')).toBe(0)
    chat.resume('friends', friend)
    await pass(0)
    expect(shown()).toHaveLength(1)
  })
})

describe('an open chat', () => {
  /** A conversation with so many messages that 1002 wrote, the last of them unread. */
  const talk = (count: number, unread: number) => (db: Db) => {
    db.messages = Array.from({ length: count }, (_, index) => ({
      id: `T${index}`,
      chatNo: 'C1000',
      sendUserNo: '1002',
      msgType: 0,
      content: JSON.stringify({ content: String(index) }),
      sendTime: 1000 * index,
      isRead: index < count - unread,
    }))
  }
  // The end is left out, so range(15, 25) gives ten texts, "15" to "24".
  const range = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => String(from + index))

  // Action 8 asks for the unread messages and 9 for a page of history. Three unread ones are
  // filled up to ten by a page, twelve are enough by themselves, and without any the page alone is
  // asked for.
  it.each([
    { unread: 0, asked: [9], first: range(15, 25) },
    { unread: 3, asked: [8, 9], first: range(15, 25) },
    { unread: 12, asked: [8], first: range(13, 25) },
  ])(
    'with $unread unread messages shows each once, and the older ones page by page',
    async ({ unread, asked, first }) => {
      const { chat, frames, num, shown, pass, platform } = await openReadyChat('messageChat', {
        seed: talk(25, unread),
      })
      const count = frames.length
      chat.enter('friends', friend)
      // The counter falls at once, before the server has answered.
      expect(num('num1')).toBe(0)
      await pass(0)
      expect(frames.slice(count, count + asked.length).map(frame => frame.action)).toEqual(asked)
      expect(shown()).toEqual(first)
      expect(platform.db.messages.every(({ isRead }) => isRead)).toBe(true)

      for (let page = 0; page < 2; page++) {
        chat.loadOlder('friends', 'C1000')
        // The second call comes while the first is still loading, as when a user scrolls on. It
        // must not skip or double a page. From 15 the two rounds lead to 5 and then 0, from 13 to
        // 3 and then 0.
        chat.loadOlder('friends', 'C1000')
        await pass(0)
      }
      expect(shown()).toEqual(range(0, 25))
      expect(chat.messages('C1000').isComplete).toBe(true)
    },
  )

  it('takes messages of its partner as read, and of nobody else', async () => {
    const { app, chat, peer, shown, num, pass, sent, platform } = await openReadyChat('messageChat')
    chat.enter('friends', friend)
    await pass(0)
    const msgId = peer.say('C1000', '1001', '看到了吗？')
    // A third account writes into the same chat number. The message must neither be shown nor be
    // reported as read, so the last action 3 still names the partner's message.
    connectPeer(platform, '1003').say('C1000', '1001', '冒充')
    await pass(0)
    expect(shown().at(-1)).toBe('看到了吗？')
    expect(sent(3).at(-1)).toEqual({ action: 3, chatMsg: { selfNo: '1001', chatNo: 'C1000' }, extand: msgId })
    expect(num('num1')).toBe(0)

    // The chat is still the last one entered, but another page is in front, so the next message
    // has to count as unread.
    void app.push('my')
    await pass(0)
    peer.say('C1000', '1001', '还在吗？')
    await pass(0)
    expect(num('num1')).toBe(1)
  })

  it('hears after a gap what came meanwhile', async () => {
    const { chat, platform, peer, shown, pass } = await openReadyChat('messageChat')
    chat.enter('friends', friend)
    await pass(0)
    // Hangs up the user's own connections and leaves that of the partner, whose message is
    // therefore stored while nobody hears it for the user.
    for (const connection of platform.connections) if (connection.no === '1001') connection.hangUp()
    peer.say('C1000', '1001', '断线时发的')
    expect(shown()).not.toContain('断线时发的')
    await pass(3000)
    expect(shown().filter(line => line === '断线时发的')).toHaveLength(1)
  })

  it('sends frames as the server wants them, with a time after a pause', async () => {
    // Date counts months from zero, so 2 is March. The id and both forms of the time below follow
    // from this moment.
    vi.setSystemTime(new Date(2026, 2, 5, 14, 22))
    const { chat, sent, pass, shown } = await openReadyChat('shopChatToS')
    const shop = { chatNo: 'C1001', userId: '1002' }
    chat.send('customer', shop, text('有货吗？'))
    chat.send('customer', shop, { msgType: 1, picture: 'data:image/png;base64,AA==' })
    const frame = {
      selfNo: '1001',
      friendNo: '1002',
      msgId: expect.stringMatching(/^20260305142200[A-Za-z0-9]{5}$/),
      chatNo: 'C1001',
      entity: 'usrShopGoods',
    }
    // Checked without a pass before it: the frames go out within the call. The second message
    // follows at once, so it carries no timeStr.
    expect(sent(2).map(({ chatMsg }) => chatMsg)).toEqual([
      { ...frame, content: { role: 'saler', content: '有货吗？', timeStr: '03月05日 14:22' }, msgType: 0 },
      { ...frame, content: { role: 'saler' }, msgType: 1, imgData: { img: 'data:image/png;base64,AA==' } },
    ])
    expect(chat.messages('C1001').rows.map(row => row.time())).toEqual(['14:22', ''])
    // The row keeps the time of the earlier text, as the picture has none. Sending does not clear
    // the unread count.
    expect(chat.conversations('customer')[0]).toMatchObject({ content: '[图片]', timeStr: '14:22', num: 1 })
    await pass(0)
    expect(shown('C1001')).toEqual(['有货吗？', ''])
  })

  // A time like 14:22 is right just for today, so it cannot be kept as a finished text. It has to
  // be worked out again after midnight.
  it('names the day of what was written today, once that is over', async () => {
    vi.setSystemTime(new Date(2026, 2, 5, 14, 22))
    const { chat, pass } = await openReadyChat('my', { seed: manyFriends })
    for (const { chatNo, userId } of chat.conversations('friends')) chat.send('friends', { chatNo, userId }, text('嗯'))
    const shownTimes = async () => {
      chat.load('friends')
      await pass(500)
      const times = chat.conversations('friends').map(({ timeStr }) => timeStr)
      // The set joins equal times and keeps their order, so the list's form comes first and that
      // of the message second. The list shows the day alone, the message also the hour.
      return [...new Set([...times, chat.messages('M0').rows[0]!.time()])]
    }
    expect(await shownTimes()).toEqual(['14:22'])
    vi.setSystemTime(new Date(2026, 2, 6, 9))
    expect(await shownTimes()).toEqual(['03月05日', '03月05日 14:22'])
  })

  it('marks a transfer as dealt with once it is answered', async () => {
    const { chat, peer, pass } = await openReadyChat('messageChat', {
      seed(db) {
        const order = { orderNo: 'T', sourceName: 'usrTransfer', usrNo: '1001', companyNo: '', fromUserNo: '1002' }
        db.orders.push({ ...db.orders[0]!, ...order, amt: 88, state: 80, payDate: Date.now() })
      },
    })
    chat.enter('friends', friend)
    await pass(0)
    const transfer = { isProcess: false, price: '88.00', orderNo: 'T', orderState: 80, orderStateText: '待收款' }
    chat.send('friends', friend, { msgType: 12, content: transfer })
    // The id of the card is needed for the answer, which names the card it belongs to.
    const { msgId } = chat.messages('C1000').rows.at(-1)!
    const answer = {
      isProcess: true,
      isAgreen: true,
      id: msgId,
      price: '88.00',
      orderState: 85,
      orderStateText: '已收款',
    }
    peer.say('C1000', '1001', '', { content: answer, msgType: 13 })
    await pass(0)
    // The answer is a row of its own at the end, so the card is the one before it. Its data must
    // take over the new state.
    expect(chat.messages('C1000').rows.at(-2)!.data).toMatchObject({ isProcess: true, orderStateText: '已收款' })
  })

  it('loses a message that either side deletes', async () => {
    const { chat, peer, pass, shown, sent } = await openReadyChat('messageChat')
    chat.enter('friends', friend)
    chat.send('friends', friend, text('写错了'))
    const msgId = peer.say('C1000', '1001', '我也写错了')
    await pass(0)
    expect(shown().slice(-2)).toEqual(['写错了', '我也写错了'])
    // Two ways of deleting are checked together: the user's own by a call, which also has to tell
    // the partner, and the partner's by a frame, which names the message in extand.
    chat.deleteMessage(friend, chat.messages('C1000').rows.at(-2)!.msgId)
    peer.send({ action: 7, chatMsg: { selfNo: '1002', friendNo: '1001' }, extand: msgId })
    await pass(0)
    expect(shown().at(-1)).toBe('另外顶针有两支要换，型号发我一下。')
    expect(sent(7)[0]).toMatchObject({ chatMsg: { selfNo: '1001', friendNo: '1002' } })
  })
})

describe('recruitment chats', () => {
  it('are listed, shown and answered by the company', async () => {
    const { app, chat, peer, platform, pass, num, shown, frames } = await openReadyChat('my', { as: 'company' })
    expect(chat.conversations('recruiter')).toMatchObject([{ ...applicant, uName: '陈敏', num: 1 }])
    // Loads the list twice, to show that a repeated reading replaces the row and neither doubles
    // it nor adds to its unread count.
    for (let time = 0; time < 2; time++) {
      chat.load('recruiter')
      await pass(0)
      expect(chat.conversations('recruiter')).toMatchObject([applicant])
    }
    expect(num('num4')).toBe(1)
    await app.open('rAndJChat', {
      ChatNo: applicant.chatNo,
      UserId: applicant.userId,
      UserType: 0,
      UserName: '陈敏',
      UserImg: '',
    })
    chat.enter('recruiter', applicant)
    await pass(0)
    expect(shown('C1003')).toHaveLength(2)

    const note = { chatNo: 'C1003', selfNo: '1002', friendNo: '2001', mType: 'jToR', sendUserName: '陈敏' }
    peer.send({ ...note, content: '我到楼下了' })
    const img = `${app._const.img_url_125}a.png`
    // The image tag holds a path without a host. The client has to complete it to the full
    // address, which is checked in the data of the row.
    peer.send({ ...note, content: `<img onclick="lookimg(this,event)" src="${new URL(img).pathname}"/>` })
    await pass(0)
    chat.send('recruiter', applicant, text('马上来'))
    // The picture has an empty text, so markup from the partner does not show up as words.
    expect(shown('C1003').slice(-3)).toEqual(['我到楼下了', '', '马上来'])
    expect(chat.conversations('recruiter')).toMatchObject([{ content: '马上来' }])
    expect(chat.messages('C1003').rows.at(-2)!.data).toEqual({ img })
    expect(num('num4')).toBe(0)
    // Compares the keys with their order, so adding or moving a field in the frame fails here.
    expect(Object.keys(frames.at(-1)!)).toEqual(
      'chatNo selfNo friendNo nowDate userNo entity mType tempId content sendUserName sendUserImg mId'.split(' '),
    )
    await pass(0)
    expect(frames.at(-1)).toMatchObject({ selfNo: '2001', userNo: '2001', mType: 'rToJ', tempId: 1, mId: '' })

    for (const connection of platform.connections) if (connection.no === '2001') connection.hangUp()
    peer.send({ ...note, content: '好' })
    // The same word is sent twice on purpose. Two equal messages read after a gap must stay two
    // and not be taken for one that was delivered twice.
    peer.send({ ...note, content: '好' })
    await pass(3000)
    expect(shown('C1003').slice(-3)).toEqual(['马上来', '好', '好'])
    // Two seeded messages, three from before the gap and two from during it make seven.
    expect(shown('C1003')).toHaveLength(7)
  })
})
