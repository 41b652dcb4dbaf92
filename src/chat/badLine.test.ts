/*
 * Drives a chat client against a local platform under fake timers and disturbs the line between
 * them: cut or hung up, deaf to frames, or with answers that come late or get lost. A test sets up
 * the state, acts through chat or peer, moves the clock with pass, and then compares three views:
 * what the client shows, what platform.db holds and what the partner heard. The order of these
 * steps matters, since pass(0) decides whether a frame was delivered before the line broke.
 * Expected numbers rest on the seeded messages and on a first reconnect 2000 ms after a loss.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { unreadSum } from '@/core/caches'
import type { Db } from '../../local-platform/platform'
import {
  applicant,
  openRecruiterChat,
  friend,
  manyFriends,
  openChat,
  openReadyChat,
  text,
  withFriends,
} from '../../tests/chatClient'
import { connectPeer } from '../../tests/chatPeer'
import { expectError } from '../../tests/console'
import { fakeTimers } from '../../tests/timers'

// The tests wait for minutes of retries and timeouts, so the clock has to be a fake one before a
// client is opened.
beforeEach(fakeTimers)

/**
 * Gives the stored contents in the order of the database. Friend and shop chats keep JSON there
 * and recruitment chats plain text, so the callers for the former parse the result or match within
 * it.
 */
const textsIn = (db: Db, chatNo: string) =>
  db.messages.filter(message => message.chatNo === chatNo).map(({ content }) => content)

describe('what was done without a connection', () => {
  // Three kinds of work wait during the cut: the deletion of a message that was delivered, a new
  // message, and a message that is written and deleted again before it could leave.
  it('is made good after a cut in which a first try fails', async () => {
    const { chat, platform, peer, pass, sent, shown } = await openReadyChat('messageChat')
    chat.enter('friends', friend)
    chat.send('friends', friend, text('一'))
    // Lets 一 reach the server before the cut. Its deletion must then travel as a frame of its own,
    // which the partner is seen to hear below.
    await pass(0)
    const { msgId } = chat.messages(friend.chatNo).rows.at(-1)!
    platform.cut(5000)
    chat.deleteMessage(friend, msgId)
    chat.send('friends', friend, text('二'))
    chat.send('friends', friend, text('三'))
    // 三 is still waiting here, so deleting it has to take it out of the queue: the partner's texts
    // below end with 二.
    chat.deleteMessage(friend, chat.messages(friend.chatNo).rows.at(-1)!.msgId)
    await pass(10_000)
    // The registration before the cut counts too. The first new try comes at 2000 ms, within the
    // 5000 ms cut, and the second 3000 to 5000 ms later, so at 5000 to 7000 ms: three in all.
    expect(sent(1)).toHaveLength(3)
    expect(peer.texts()).toEqual(['一', '二'])
    expect(peer.heard).toContainEqual({ action: 7, id: msgId })
    expect(shown().slice(-2)).toEqual(['另外顶针有两支要换，型号发我一下。', '二'])
    // The contents are JSON, so the closing quote ties the match to a text that ends in the
    // character, not to the character anywhere.
    expect(textsIn(platform.db, friend.chatNo).join()).not.toMatch(/一"|三"/)
  })

  // The line is gone from the start, so 一 and 二 are written before the chat was entered and 三
  // after it, all of them before any history could come over the socket. The history must then go
  // before them without changing their order.
  it('keeps its order when only a part of it has been read', async () => {
    const { chat, pass, shown } = await openChat('my', { seed: (_, platform) => platform.cut(5000) })
    for (const word of ['一', '二']) chat.send('friends', friend, text(word))
    chat.enter('friends', friend)
    chat.send('friends', friend, text('三'))
    await pass(10_000)
    expect(shown().slice(-3)).toEqual(['一', '二', '三'])
  })

  // In both cases the client gets no answer, yet the right reaction differs: a message that was
  // never heard must be sent again, one that was heard must not be stored twice.
  it.each([
    ['was never heard', true],
    ['was heard, but not answered', false],
  ])('brings each recruitment message once when the last one %s', async (_, isDeaf) => {
    const client = await openRecruiterChat()
    const { chat, platform, line, pass, shown, loseAnswers } = client
    chat.enter('recruiter', applicant)
    await pass(0)
    // The seeded history is counted so that the later checks look at nothing but what this test
    // adds.
    const count = shown(applicant.chatNo).length
    chat.send('recruiter', applicant, text('好'))
    // Settles the first 好 completely. It is the decoy: the next message has the same text, so
    // finding 好 on the server does not prove that the second one arrived.
    await pass(10_000)
    if (isDeaf) line.isDeaf = true
    else loseAnswers()
    chat.send('recruiter', applicant, text('好'))
    await pass(0)
    platform.cut(5000)
    // The deafness has to end by hand before the client reconnects. Lost answers need no such
    // reset here, as the new connection answers again.
    line.isDeaf = false
    chat.send('recruiter', applicant, text('明天见'))
    await pass(10_000)
    expect(textsIn(platform.db, applicant.chatNo).slice(count)).toEqual(['好', '好', '明天见'])
    // Entering again reads the stored history, which has to merge with the rows the client already
    // holds. Without a match between the two, a message would stand there twice.
    chat.enter('recruiter', applicant)
    await pass(0)
    expect(shown(applicant.chatNo).slice(count)).toEqual(['好', '好', '明天见'])
  })

  // Both sides write the same three words while the client has no working line. What counts is the
  // order in which the server stores them, not the order in which this phone wrote them.
  it('stands in a recruitment chat as on the other phone', async () => {
    const { chat, line, platform, peer, hangUp, pass, shown } = await openRecruiterChat()
    chat.enter('recruiter', applicant)
    await pass(0)
    const written = ['好', '明天见', '好']
    line.isDeaf = true
    for (const word of written) chat.send('recruiter', applicant, text(word))
    hangUp()
    line.isDeaf = false
    // 100 ms is well short of the 2000 ms before the first reconnect, so the partner's three
    // messages are stored before the client can send its own again.
    await pass(100)
    const frame = { chatNo: applicant.chatNo, selfNo: '1002', friendNo: '2001', mType: 'jToR' }
    for (const content of written) peer.send({ ...frame, content })
    await pass(12_000)
    // Both sides wrote the same words, so the text alone could not show a wrong order or a wrong
    // sender. The side is put in front: left is the partner, right the user.
    const sides = chat.messages(applicant.chatNo).rows.map(({ userType, content }) => userType + content)
    expect(sides.slice(-6)).toEqual([...written.map(word => `left${word}`), ...written.map(word => `right${word}`)])
    expect(shown(applicant.chatNo)).toEqual(textsIn(platform.db, applicant.chatNo))
  })

  it('shows a recruitment message once that is heard only after it has been read', async () => {
    const { chat, line, peer, pass, shown } = await openRecruiterChat()
    chat.enter('recruiter', applicant)
    await pass(0)
    // Holds back the live frame with 二 for 1000 ms and lets the others through at once, so the
    // message can be read from the server before it is heard. The quotes make the match hit the
    // whole JSON value.
    line.bring = (frame, arrive) => void setTimeout(arrive, frame.includes('"二"') ? 1000 : 0, frame)
    const frame = { chatNo: applicant.chatNo, selfNo: '1002', friendNo: '2001', mType: 'jToR' }
    for (const content of ['一', '二']) peer.send({ ...frame, content })
    await pass(2000)
    // The slice begins with the last seeded message. A second copy of 一 or 二 would push that
    // message out and fail the check.
    expect(shown(applicant.chatNo).slice(-3)).toEqual(['您好，这周四下午可以。', '一', '二'])
  })

  // The history holds an old 好的, and the user writes 好的 again before the client has read anything.
  // The client must not take the old one as proof that the new one has arrived.
  it('takes no older message for one that was written before anything was read', async () => {
    const { chat, platform, line, pass, shown } = await openReadyChat('my', {
      as: 'company',
      // Hides the chat from the company and marks everything as read, so neither the conversation
      // list nor an unread count tells the client about the old message beforehand.
      seed({ chats, messages }) {
        const { chatNo } = applicant
        Object.assign(
          chats.find(each => each.chatNo === chatNo)!,
          { hiddenFor: ['2001'] },
        )
        Object.assign(
          messages.find(each => each.chatNo === chatNo)!,
          { content: '好的' },
        )
        for (const message of messages) message.isRead = true
      },
    })
    line.isDeaf = true
    chat.send('recruiter', applicant, text('在吗'))
    chat.send('recruiter', applicant, text('好的'))
    await pass(0)
    platform.cut(3000)
    line.isDeaf = false
    await pass(30_000)
    const all = ['好的', '您好，这周四下午可以。', '在吗', '好的']
    // One comparison covers both sides: the server has the new 好的 exactly once after 在吗, and the
    // client shows the same four messages in the same order.
    expect([textsIn(platform.db, applicant.chatNo), shown(applicant.chatNo)]).toEqual([all, all])
  })

  // The server has stored the message, but the client does not know it, and answers pile up behind
  // it. With 12 of them the message is no longer among the last ten. Finding out whether it
  // arrived must not mark these answers as read, although reading the first page of a recruitment
  // history does just that.
  it.each([1, 12])('brings a recruitment message once, and leaves %i answers to it unread', async count => {
    const { app, chat, platform, peer, pass, num, loseAnswers } = await openRecruiterChat()
    chat.enter('recruiter', applicant)
    await pass(0)
    loseAnswers()
    chat.send('recruiter', applicant, text('明天见'))
    await pass(0)
    // Leaves the chat page, so that the answers which follow count as unread rather than as seen.
    await app.move('my', {})
    const answers = Array<string>(count).fill('好')
    for (const content of answers)
      peer.send({ chatNo: applicant.chatNo, selfNo: '1002', friendNo: '2001', mType: 'jToR', content })
    platform.cut(2000)
    await pass(10_000)
    // With count 12 the slice takes the last 13 messages: the user's own one, stored once, and the
    // twelve answers after it.
    expect(textsIn(platform.db, applicant.chatNo).slice(-1 - count)).toEqual(['明天见', ...answers])
    chat.load('recruiter')
    await pass(0)
    // The counter and the row in the list must agree, since both are drawn from the same unread
    // messages.
    expect([num('num4'), chat.conversations('recruiter')]).toMatchObject([count, [{ num: count }]])
    chat.enter('recruiter', applicant)
    // Loads the list again after entering, to show that a fresh reading does not bring the unread
    // count back.
    chat.load('recruiter')
    await pass(0)
    expect(num('num4')).toBe(0)
  })

  // An answer to a heartbeat can show that the server heard what was sent before that heartbeat,
  // but nothing about what was sent after it.
  it('sends again what a late answer to an earlier heartbeat says nothing about', async () => {
    const { chat, platform, line, pass } = await openRecruiterChat()
    // Heartbeats have the action 4. Their answers take 10500 ms here, longer than the 10000 ms
    // between two heartbeats, so an answer arrives when later frames are already out.
    line.bring = (frame, arrive) => void setTimeout(arrive, JSON.parse(frame).action === 4 ? 10_500 : 0, frame)
    await pass(10_000)
    line.isDeaf = true
    chat.send('recruiter', applicant, text('明天见'))
    // The heartbeat sent by 10000 ms is answered by 20500 ms, and this wait ends at 20700 ms. The
    // answer thus comes after the message was written, though the server was deaf to it.
    await pass(10_700)
    platform.cut(2000)
    line.isDeaf = false
    await pass(20_000)
    expect(textsIn(platform.db, applicant.chatNo).at(-1)).toBe('明天见')
  })

  // The line is cut from the start and the first request for the history fails as well. The client
  // has to read the chat again by itself once it is connected, without another call of enter.
  it('reads the open recruitment chat once there is a line', async () => {
    expectError('cannot be read')
    const { app, platform, chat, pass, shown } = await openChat('my', {
      as: 'company',
      seed: (_, platform) => platform.cut(5000),
    })
    platform.delays.push({ path: '/adbMessages/searchChatItem', status: 500, times: 1 })
    const { chatNo: ChatNo, userId: UserId } = applicant
    void app.open('rAndJChat', { ChatNo, UserId, UserType: 0, UserName: '陈敏', UserImg: '' })
    chat.enter('recruiter', applicant)
    await pass(100)
    // The failure has to be visible in the meantime, so that an empty chat is not mistaken for one
    // without messages.
    expect(chat.messages(applicant.chatNo).isFailed).toBe(true)
    await pass(10_000)
    expect(shown(applicant.chatNo)).toHaveLength(2)
  })

  // A picture in a recruitment chat goes in two steps: it is uploaded first, and then an image tag
  // with its address is sent as the message. The message keeps waiting while the first step fails.
  it('sends pictures of recruitment chats once they are uploaded', async () => {
    const { chat, platform, pass } = await openRecruiterChat()
    const picture = 'data:image/png;base64,AA=='
    // With times at 1 the first upload fails and the next one succeeds.
    platform.delays.push({ path: '/yUsr1003/uploadContentImage', status: 500, times: 1 })
    chat.enter('recruiter', applicant)
    expectError('A message has to wait')
    chat.send('recruiter', applicant, { msgType: 1, picture })
    const { msgId, data } = chat.messages(applicant.chatNo).rows.at(-1)!
    // The row shows the picture from its own data at once, before the server has a file for it.
    expect(data).toEqual({ img: picture })
    await pass(0)
    expect(chat.isWaiting(msgId)).toBe(true)
    await pass(10_000)
    expect(chat.isWaiting(msgId)).toBe(false)
    const sent = textsIn(platform.db, applicant.chatNo).at(-1)!
    expect(sent).toMatch(/^<img .* src="http:\/\/local\/file\/durazad\/usrChatObjectItem\/image\/\d+\.png"\/>$/)
    chat.enter('recruiter', applicant)
    await pass(0)
    // The waiting row held the picture as data, the stored message holds an address. Both must
    // become one row, although their contents differ.
    expect(chat.messages(applicant.chatNo).rows.filter(row => row.msgType === 1)).toHaveLength(1)
  })

  // A picture that fails again and again must not load the server, but must still go out once the
  // server recovers.
  it('uploads a picture less and less often to a server that fails each time', async () => {
    const { chat, platform, pass } = await openRecruiterChat()
    const path = '/yUsr1003/uploadContentImage'
    platform.delays.push({ path, status: 500, times: 100 })
    chat.enter('recruiter', applicant)
    expectError('A message has to wait')
    chat.send('recruiter', applicant, { msgType: 1, picture: 'data:image/png;base64,AA==' })
    const { msgId } = chat.messages(applicant.chatNo).rows.at(-1)!
    await pass(600_000)
    const left = platform.delays.find(delay => delay.path === path)!.times!
    // The platform counts times down, so 100 minus the rest is the number of uploads. A fixed
    // retry every 10 seconds would make about 60 in these ten minutes; fewer than 15 requires
    // growing waits.
    expect(100 - left).toBeLessThan(15)
    platform.delays = []
    // Bounds the waits from above: after ten minutes of failures the next try has to come within
    // 340 seconds.
    await pass(340_000)
    expect(chat.isWaiting(msgId)).toBe(false)
  })

  // A status of 413 is final, unlike the 500 above: the user is told, the row goes and nothing is
  // tried again.
  it('uploads a picture only once that is too large for the server', async () => {
    const { app, chat, platform, pass } = await openRecruiterChat()
    const path = '/yUsr1003/uploadContentImage'
    // The failure is set for one request, so a second upload would succeed. The missing image at
    // the end therefore proves that there was none.
    platform.delays.push({ path, status: 413, times: 1 })
    chat.enter('recruiter', applicant)
    chat.send('recruiter', applicant, { msgType: 1, picture: 'data:image/png;base64,AA==' })
    await pass(0)
    expect(app.$toast.text.value).toBe('文件过大，无法上传')
    await pass(10_000)
    expect(chat.messages(applicant.chatNo).rows.filter(row => row.msgType === 1)).toEqual([])
    expect(textsIn(platform.db, applicant.chatNo).at(-1)).not.toContain('<img')
  })

  // A reload is played by a second client on the same platform that gets the stored outbox of the
  // first one. Text and picture must both come back from that stored value alone.
  it('still stands there and waits after a reload', async () => {
    const first = await openReadyChat('messageChat')
    first.platform.cut(5000)
    first.chat.send('friends', friend, text('一'))
    first.chat.send('friends', friend, { msgType: 1, picture: 'data:image/png;base64,AA==' })
    const { chatOutbox1001 } = localStorage
    first.leave()

    const second = await openChat('messageChat', { platform: first.platform, keys: { chatOutbox1001 } })
    // Nothing has been entered or read yet, so these rows can only come from the outbox.
    const [words, picture] = second.chat.messages(friend.chatNo).rows
    expect([words!.content, picture!.data.img]).toEqual(['一', 'data:image/png;base64,AA=='])
    const isWaiting = () => [words, picture].map(message => second.chat.isWaiting(message!.msgId))
    expect(isWaiting()).toEqual([true, true])
    second.chat.enter('friends', friend)
    await second.pass(10_000)
    expect(isWaiting()).toEqual([false, false])
    // A picture has no text, so it stands here as an empty string behind 一.
    expect(second.shown().slice(-3)).toEqual(['另外顶针有两支要换，型号发我一下。', '一', ''])
  })
})

describe('two who write at once', () => {
  // Reads back to the beginning. Each round waits for its page before it asks for the next. At ten
  // messages a page six rounds are enough for the longest history here, 45 messages.
  const readAll = async ({ chat, pass }: Awaited<ReturnType<typeof openReadyChat>>) => {
    for (let page = 0; page < 6; page++) {
      chat.loadOlder('friends', friend.chatNo)
      await pass(0)
    }
  }
  // Unpacks the words from the JSON that friend chats store, in the order of the server.
  const told = (db: Db) => textsIn(db, friend.chatNo).map(content => JSON.parse(content).content)

  it('find their words in the same order', async () => {
    const { chat, line, peer, platform, pass, shown } = await openReadyChat('messageChat')
    chat.enter('friends', friend)
    await pass(0)
    // Runs before the server handles the frame. The partner's message is thus stored first,
    // although the client has already put its own in the chat, and the client has to move its row
    // behind it.
    line.before = ({ action }) => void (action === 2 && peer.say(friend.chatNo, '1001', '他先'))
    chat.send('friends', friend, text('我后'))
    await pass(0)
    expect(told(platform.db).slice(-2)).toEqual(['他先', '我后'])
    expect(shown()).toEqual(told(platform.db))
    expect(chat.conversations('friends')[0]).toMatchObject({ content: '我后' })
  })

  // Both sides write 12 messages during the cut, so 24 are new when the line is back, more than
  // one page of ten.
  it('miss none of many that were written without a connection', async () => {
    const client = await openReadyChat('messageChat')
    const { chat, peer, platform, pass, shown } = client
    chat.enter('friends', friend)
    await pass(0)
    platform.cut(5000)
    for (let count = 0; count < 12; count++) {
      chat.send('friends', friend, text(`我${count}`))
      peer.say(friend.chatNo, '1001', `他${count}`)
    }
    await pass(20_000)
    // The chat shows the newest ten without a gap. Keeping older rows above them would hide that
    // messages are missing between the two.
    expect(shown()).toEqual(told(platform.db).slice(-10))
    await readAll(client)
    expect(shown()).toEqual(told(platform.db))
  })

  it('miss nothing that the user wrote elsewhere between unread messages', async () => {
    const client = await openReadyChat('messageChat', {
      seed(db) {
        // Indexes 0, 13, 26 and 39 are the user's own messages, the rest the partner's. Reading
        // just the unread messages of the partner would leave these four out.
        db.messages = Array.from({ length: 45 }, (_, index) => ({
          id: `T${index}`,
          chatNo: friend.chatNo,
          sendUserNo: index % 13 ? '1002' : '1001',
          msgType: 0,
          content: JSON.stringify({ content: String(index) }),
          sendTime: 1000 * index,
          isRead: false,
        }))
      },
    })
    client.chat.enter('friends', friend)
    await client.pass(0)
    await readAll(client)
    expect(client.shown()).toEqual(told(client.platform.db))
  })
})

// This is the counterpart of the case above in which the chat falls back to its newest ten.
it('leaves the user where he reads older messages, however much has come without a connection', async () => {
  const { chat, peer, platform, pass, shown } = await openReadyChat('messageChat')
  chat.enter('friends', friend)
  await pass(0)
  // A value above zero stands for a user who has scrolled up. Dropping rows now would take away
  // the text that he is reading.
  chat.messages(friend.chatNo).above = 100
  platform.cut(3000)
  for (let count = 0; count < 15; count++) peer.say(friend.chatNo, '1001', String(count))
  await pass(10_000)
  // The 6 seeded messages stay and the 15 new ones are added, so nothing is cut to a page of ten.
  expect(shown()).toHaveLength(6 + 15)
})

// The chat is opened from the stored keys alone. The test makes no call of enter, so the page has
// to do so itself and report the messages as read.
it('counts as read what an open chat shows after a reload', async () => {
  const { chat, platform, pass } = await openChat('messageChat', {
    keys: { messageChatChatNo: friend.chatNo, messageChatUserId: friend.userId, messageChatUserType: 0 },
  })
  await pass(1000)
  expect(chat.messages(friend.chatNo).rows).toHaveLength(6)
  expect(platform.db.messages.filter(({ chatNo, isRead }) => chatNo === friend.chatNo && !isRead)).toEqual([])
})

// A history that was asked for before the card was answered still describes it as open. Such an
// answer, coming late, must not undo what the user has done.
it('takes a card as answered, whatever late answers say of it', async () => {
  const { chat, pass } = await openReadyChat('messageChat', {
    seed(db) {
      const rights = db.rightsCards.find(({ owner }) => owner === '1101')!
      rights.owner = '1002'
      const content = JSON.stringify({ isProcess: false, vipId: rights.id })
      const card = { id: 'R', chatNo: 'C1000', sendUserNo: '1002', msgType: 16, content }
      db.messages.push({ ...card, sendTime: 1, isRead: true })
    },
  })
  const card = () => chat.messages('C1000').rows.find(({ msgId }) => msgId === 'R')!.data
  chat.enter('friends', friend)
  await pass(0)
  expect(card().isProcess).toBe(false)
  chat.enter('friends', friend)
  // The order of these two calls is the point: the request for the history goes out first, the
  // answer to the card after it, and the result of the first arrives last.
  chat.send('friends', friend, { msgType: 17, content: { id: 'R' } })
  await pass(0)
  expect(card().isProcess).toBe(true)
})

describe('conversations', () => {
  // A list is read in several pages, and a message that comes between two of them moves its
  // conversation to the top. The row must be neither lost nor doubled by that.
  it('keep what happens while they are read', async () => {
    const { chat, line, platform, pass, num } = await openReadyChat('my', { seed: manyFriends })
    chat.load('friends')
    chat.send('friends', friend, text('先发了'))
    line.before = ({ action, chatMsg }) => {
      // Acts on the first request for a page after page 1 and then replaces itself, so the message
      // is written once, in the middle of the reading.
      if (action !== 5 || (chatMsg as { page: number }).page === 1) return
      line.before = () => {}
      connectPeer(platform, '920').say('M20', '1001', '在两页之间')
    }
    await pass(0)
    const rows = chat.conversations('friends')
    expect(rows).toHaveLength(24)
    expect(rows.slice(0, 2).map(row => [row.content, row.num])).toEqual([
      ['在两页之间', 1],
      ['先发了', 1],
    ])
    // Two unread messages are seeded and one came between the pages. The user's own message adds
    // nothing.
    expect(num('num1')).toBe(3)
  })

  it('are read again where they may have changed, and show what other phones have done', async () => {
    const { chat, platform, sent, pass, num } = await openReadyChat('my', {
      seed(db) {
        withFriends(95)(db)
        db.messages.find(({ chatNo }) => chatNo === 'M50')!.isRead = false
      },
    })
    const { db } = platform
    const chatOf = (no: string) => db.chats.find(({ chatNo }) => chatNo === no)!
    // Counts the list requests that one load needs. The sent frames pile up over the whole test,
    // hence the difference.
    async function load() {
      const before = sent(5).length
      chat.load('friends')
      await pass(500)
      return sent(5).length - before
    }
    const shown = () => chat.conversations('friends').map(({ chatNo }) => chatNo)
    expect([await load(), shown().length, num('num1')]).toEqual([3, 96, 3])

    // The database is changed directly, as another phone would do it, so no frame tells the
    // client. It can learn of the change just by reading the list again.
    db.messages.find(({ chatNo }) => chatNo === 'M50')!.isRead = true
    expect([await load(), num('num1')]).toEqual([3, 2])

    db.chats.push({ ...chatOf('M50'), id: 'new', chatNo: 'new', createNo: '1203' })
    expect([await load(), shown().at(-1)]).toEqual([2, 'new'])

    chatOf('M30').hiddenFor = ['1001']
    await load()
    expect([shown().length, shown().includes('M30')]).toEqual([96, false])

    chatOf('M40').hiddenFor = ['1001']
    // Here the client removes the conversation itself as well, so the next load has nothing to
    // search for and needs 2 requests, not 3.
    chat.forget('friends', 'M40')
    expect([await load(), shown().length]).toEqual([2, 95])
  })

  // The preview in the list is a copy of the last message. It has to go even if the chat was never
  // opened and the client therefore holds no rows for it.
  it.each([true, false])('show no message that was deleted (its chat was opened: %s)', async isOpened => {
    const { chat, pass, platform } = await openReadyChat('my', { seed: withFriends(95) })
    const partner = { chatNo: 'M50', userId: '950' }
    const preview = () => chat.conversations('friends').find(({ chatNo }) => chatNo === 'M50')!.content
    expect(preview()).toBe('嗯')
    if (isOpened) chat.enter('friends', partner)
    await pass(0)
    connectPeer(platform, '950').send({ action: 7, chatMsg: { selfNo: '950', friendNo: '1001' }, extand: 'M50' })
    await pass(500)
    expect(preview()).toBe('')
  })

  // Fifteen conversations change while the client is away, so bringing just the first few up to
  // date after the reconnect would not do. The counter ends at 17: 2 seeded and 15 new.
  it('are all brought up to date after a gap', async () => {
    const { chat, platform, hangUp, pass, num } = await openReadyChat('my', { seed: manyFriends })
    hangUp()
    for (let index = 0; index < 15; index++) connectPeer(platform, `9${index}`).say(`M${index}`, '1001', '断线时发的')
    await pass(3000)
    expect(chat.conversations('friends').filter(row => row.content === '断线时发的')).toHaveLength(15)
    expect(num('num1')).toBe(17)
  })

  it('that cannot be read say so, and can be asked for again', async () => {
    // The name text is here the function that reads the page, not the imported helper that builds
    // a message.
    const { app, chat, line, pass, tap, text } = await openChat('my')
    const failure = '获取数据失败，点击重试'
    line.isDeaf = true
    void app.push('messageList')
    await pass(29_000)
    expect(text()).not.toContain(failure)
    // While the answer is still open, the page must claim neither a failure nor an empty list. The
    // failure appears between 29 and 31 seconds.
    expect(text()).not.toContain('没有新消息')
    await pass(2000)
    expect(text()).toContain(failure)
    line.isDeaf = false
    await tap(failure)
    expect(text()).toContain('陈敏')

    // The same is now asked of the history of a single chat, which has its own loading and failure
    // state.
    line.isDeaf = true
    await tap('陈敏')
    await pass(30_000)
    expect(text()).toContain(failure)
    line.isDeaf = false
    await tap(failure)
    expect(text()).toContain('型号发我一下')
    expect(chat.messages(friend.chatNo)).toMatchObject({ isLoading: false, isFailed: false, isComplete: true })
  })

  it('say so as well where one is chosen for a card', async () => {
    const { app, line, pass, tap, text } = await openChat('my')
    line.isDeaf = true
    await app.push('recommendMyfriendList')
    await pass(31_000)
    line.isDeaf = false
    await tap('获取数据失败，点击重试')
    expect(text()).toContain('陈敏')
  })

  it('of a shop go when their only text is deleted', async () => {
    const { chat, peer, platform, pass } = await openReadyChat()
    expect(chat.conversations('customer')).toHaveLength(1)
    const { db } = platform
    const only = db.messages.find(({ chatNo, sendUserNo }) => chatNo === 'C1001' && sendUserNo === '1002')!
    // Leaves one text of the partner in the shop chat. The client is not told, so it learns from
    // the deletion alone that nothing is left to list.
    db.messages = db.messages.filter(message => message === only || message.chatNo !== 'C1001')
    peer.send({ action: 7, chatMsg: { selfNo: '1002', friendNo: '1001' }, extand: only.id })
    await pass(0)
    expect(chat.conversations('customer')).toEqual([])
  })
})

it('counts as read what comes in the background only once the user is back', async () => {
  const { app, chat, peer, phone, platform, pass, num } = await openReadyChat('messageChat')
  chat.enter('friends', friend)
  await pass(1000)
  // Taken after the chat was read, so the sum holds the unread messages of other chats, which the
  // badge must keep.
  const others = unreadSum(app.caches)
  phone.emit('background')
  peer.say('C1000', '1001', '在吗？')
  await pass(1000)
  const isRead = () => platform.db.messages.at(-1)!.isRead
  // In the background the message counts as unread in three places at once: on the server, in the
  // counter and in the badge. All three must change together on return.
  expect([isRead(), num('num1'), phone.badge]).toEqual([false, 1, others + 1])
  phone.emit('foreground')
  await pass(1000)
  expect([isRead(), num('num1'), phone.badge]).toEqual([true, 0, others])
})

// The same gap is checked with the chat on the screen and with another page in front. Three things
// happen during it: a deletion, a new message, and an own message that still waits.
it.each([
  ['shown', 'messageChat'],
  ['returned to', 'my'],
] as const)('a chat that is %s loses what the partner has deleted meanwhile, and nothing else', async (_, route) => {
  const { chat, peer, platform, hangUp, pass, shown } = await openReadyChat(route)
  chat.enter('friends', friend)
  const msgId = peer.say('C1000', '1001', '写错了')
  await pass(0)
  expect(shown()).toHaveLength(7)
  hangUp()
  peer.send({ action: 7, chatMsg: { selfNo: '1002', friendNo: '1001' }, extand: msgId })
  peer.say('C1000', '1001', '断线时发的')
  chat.send('friends', friend, text('还没发出'))
  await pass(3000)
  chat.resume('friends', friend)
  await pass(0)
  expect(shown().slice(-3)).toEqual(['另外顶针有两支要换，型号发我一下。', '断线时发的', '还没发出'])
  // What is left unread is the user's own message, which the partner has not read. The partner's
  // new one has been reported as read.
  const unread = platform.db.messages.filter(({ isRead, chatNo }) => !isRead && chatNo === friend.chatNo)
  expect(unread.map(({ sendUserNo }) => sendUserNo)).toEqual(['1001'])
})

it('shows each greeting that comes without an id, once', async () => {
  // Builds the raw frame with an empty msgId and in the name of the new friend. Two greetings
  // differ in nothing but the chat and the sender, so the id cannot tell them apart.
  const greeting = (chatNo: string, selfNo: string) => {
    const content = { content: '很高兴认识你，以后多多交流!', timeStr: '03月05日 14:07' }
    const chatMsg = { selfNo, friendNo: '1001', msgId: '', chatNo, content, entity: 'usrChatObjectItem', msgType: 0 }
    return JSON.stringify({ action: 2, chatMsg, extand: null })
  }
  const { app, chat, platform, loseAnswers, pass, num, shown } = await openReadyChat('my', { seed: manyFriends })
  const before = num('num1')
  app.webSocketSendMsg(greeting('M1', '91'))
  app.webSocketSendMsg(greeting('M2', '92'))
  await pass(0)
  expect(num('num1')).toBe(before + 2)
  loseAnswers()
  app.webSocketSendMsg(greeting('M3', '93'))
  // The third greeting may have been stored without an answer. After the reconnect it must count
  // once, not twice.
  platform.cut(0)
  await pass(3000)
  expect(num('num1')).toBe(before + 3)
  for (const [chatNo, userId] of [
    ['M1', '91'],
    ['M2', '92'],
    ['M3', '93'],
  ] as const) {
    chat.enter('friends', { chatNo, userId })
    await pass(0)
    expect(shown(chatNo)).toEqual(['嗯', '很高兴认识你，以后多多交流!'])
  }
  expect(num('num1')).toBe(before)
})

it('reads and writes in two conversations while answers come late, in any order or never', async () => {
  const { chat, line, peer, platform, pass, shown } = await openReadyChat('messageChat')
  const shop = { chatNo: 'C1001', userId: '1002' }
  let count = 0
  line.bring = (text, arrive) => {
    // Drops the tenth, twentieth and so on of the counted frames if it is an answer. The others
    // wait (count * 1700) % 5000 ms: the first 1700, the second 3400, the third 100, so the third
    // overtakes both.
    count++
    const isAnswer = 'action' in JSON.parse(text)
    if (!isAnswer || count % 10) setTimeout(arrive, isAnswer ? (count * 1700) % 5000 : 0, text)
  }
  const written: string[] = []
  for (let round = 0; round < 12; round++) {
    chat.enter('friends', friend)
    chat.enter('customer', shop)
    for (const [kind, partner] of [
      ['friends', friend],
      ['customer', shop],
    ] as const) {
      const words = `${kind} ${round}`
      written.push(words)
      chat.send(kind, partner, text(words))
    }
    peer.say('C1000', '1001', `answer ${round}`)
    // The cut outlasts the rounds: from round 4 to round 11 there are 8 times 7000, or 56000 ms.
    // What is written from round 5 on therefore waits in the outbox until after the loop.
    if (round === 4) platform.cut(60_000)
    await pass(7000)
  }
  await pass(60_000)
  chat.enter('friends', friend)
  chat.enter('customer', shop)
  await pass(60_000)
  expect(peer.texts()).toEqual(written)
  for (const { chatNo } of [friend, shop]) {
    const all = textsIn(platform.db, chatNo).map(content => JSON.parse(content).content)
    // A client may hold just the newest part of a chat, so its rows are compared with an equally
    // long tail of the stored ones. The check for ten rows below keeps a nearly empty chat from
    // passing.
    expect(shown(chatNo)).toEqual(all.slice(-shown(chatNo).length))
    expect(shown(chatNo).length).toBeGreaterThanOrEqual(10)
  }
})
