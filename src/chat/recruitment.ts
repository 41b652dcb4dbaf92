import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import { platformPicture } from '@/core/pictures'
import { isRefused, refusalIn, rowsIn } from '@/core/reply'
import { defaultPicture } from '@/helpers/art'
import { fmtDate, fmtDate_Three } from '@/helpers/dates'
import { $imgTools } from '@/helpers/files'
import type { JobChatRecord } from './calls'
import type { Draft } from './compose'
import { msgTypes, randomDateNum } from './content'
import type { createConversations } from './conversations'
import type { JobMessage } from './frames'
import { isOpen } from './kinds'
import type { Outgoing, SentMessage } from './outbox'
import { nameOf, type ChatMessage, type createThreads } from './threads'

const oneLine = (markup = '') =>
  markup
    .replace(/<\/?p>/g, '')
    .replace(/<br\s*\/?>/g, ' ')
    .replace(/<img[^<>]*>/g, '[ 图片 ]')

/** A picture as these messages carry it. */
const pictureMarkup = (address: string) => `<img onclick="lookimg(this,event)" style="width:150px;" src="${address}"/>`

function readPicture(app: App, content: string) {
  if (!content.startsWith('<img')) return undefined
  const tag = content.slice(0, content.indexOf('>') + 1)
  const picture = new DOMParser().parseFromString(tag, 'text/html').querySelector('img')
  const address = picture?.getAttribute('src')
  return address ? platformPicture(app, address) || defaultPicture : undefined
}

/** The server hasn't told yet what stands before a message: an older one that says the same could be taken for it. */
const notYet = Number.MAX_SAFE_INTEGER

const isToday = (time: number) => fmtDate(time) === fmtDate(Date.now())

function toMessage(content: string, sendTime: number, isOwn: boolean, img?: string): ChatMessage {
  const userType = isOwn ? 'right' : 'left'
  return {
    msgId: nameOf({ userType, sendTime }),
    msgType: img === undefined ? msgTypes.text : msgTypes.image,
    sendTime,
    time: () => (isToday(sendTime) ? fmtDate_Three(sendTime) : fmtDate(sendTime).slice(5)),
    userType,
    content: img === undefined ? content : '',
    data: img === undefined ? {} : { img },
  }
}

type Parts = {
  conversations: ReturnType<typeof createConversations>
  threads: ReturnType<typeof createThreads>
  post(frame: Outgoing): void
}

/** Chats between companies and job seekers: the application server keeps them, the socket brings their news. */
export function createRecruitment(app: App, selfNo: string, { conversations, threads, post }: Parts) {
  const side: 'recruiter' | 'seeker' = app.me.isCompany ? 'recruiter' : 'seeker'
  let tempId = 0
  const pictureIn = (content: string) => readPicture(app, content)
  const unseenKey = `chatUnseen${selfNo}` as const
  /** How many messages of a conversation the server takes for read, though the user hasn't seen them. */
  const unseen = app.storage.recall<Record<string, number>>(unseenKey) ?? {}

  function setUnseen(chatNo: string, count: number) {
    if (count === (unseen[chatNo] ?? 0)) return
    if (count) unseen[chatNo] = count
    else delete unseen[chatNo]
    app.storage.set(unseenKey, JSON.stringify(unseen))
  }

  function toRow({ chatNo, messageNum, adbMessages, usrCraftsman, usrCompany }: JobChatRecord): ChatListRow {
    const { img_url_126, img_url_130 } = app._const
    const [userId, uName, folder, image] =
      side === 'recruiter'
        ? [usrCraftsman?.craftsmanId, usrCraftsman?.usrName, img_url_130, usrCraftsman?.headImg]
        : [usrCompany?.companyId, usrCompany?.companyNameCn, img_url_126, usrCompany?.companyLogo]
    const sendTime = Number(adbMessages!.sendTime)
    return {
      cId: '',
      chatNo,
      userId: userId ?? '',
      userType: side === 'recruiter' ? '0' : '1',
      uName: uName ?? '',
      userImg: image ? folder + image : '',
      sendTime,
      timeStr: fmtDate(sendTime),
      content: oneLine(adbMessages!.postMessages),
      num: (Number(messageNum) || 0) + (unseen[chatNo] ?? 0),
    }
  }

  async function readList() {
    if (!selfNo) return
    const asked = conversations.rowsOf(side)
    const form = { objectNo: selfNo, entity: 'adbMessages' } as const
    const rows = rowsIn(await app.post('/adbMessages/searchJobChatListPage', form))
    conversations.replace(side, asked, rows.filter(row => row.adbMessages).map(toRow))
  }

  /** Reading the first page also counts the messages as read. */
  async function readPage(chatNo: string, page: number) {
    const rows = rowsIn(await app.post('/adbMessages/searchChatItem', { chatNo, page, loginNo: selfNo }))
    const messages = rows.map(({ postMessages = '', fromUserId, sendTime }) =>
      toMessage(postMessages, Number(sendTime), fromUserId === selfNo, pictureIn(postMessages)),
    )
    // Only an empty page is the end.
    return { rows: messages.reverse(), size: rows.length ? Infinity : page }
  }

  /** Reads the newest messages, back to what is known, and to all that may stand there under another name. */
  async function readNewest(chatNo: string) {
    const { rows: known } = threads.of(chatNo)
    const last = known.findLast(({ after }) => after === undefined)?.sendTime ?? Infinity
    const reach = Math.min(last, ...known.flatMap(({ after }) => after ?? []))
    const told: ChatMessage[] = []
    for (let page = 1; ; page++) {
      const { rows, size } = await readPage(chatNo, page)
      told.unshift(...rows)
      if (!rows.length || rows[0]!.sendTime <= reach) return { rows: told, size }
    }
  }

  /** On the server's clock, as far as it is known. */
  function timeOfLast(chatNo: string) {
    const last = threads.of(chatNo).rows.findLast(({ after }) => after === undefined)
    return Math.max(last?.sendTime ?? 0, conversations.find(side, chatNo)?.sendTime ?? 0)
  }

  function show(chatNo: string, message: ChatMessage, { msgId, after }: Pick<SentMessage, 'msgId' | 'after'>) {
    threads.append(threads.of(chatNo), { ...message, msgId, after })
  }

  /** What was sent and hasn't arrived yet. */
  function showOwn({ text, message }: Outgoing) {
    const { chatNo, content }: JobMessage = JSON.parse(text)
    const { sendTime, picture } = message!
    show(chatNo, toMessage(content, sendTime, true, picture ?? pictureIn(content)), message!)
  }

  /** Gives the markup that stands for the picture; nothing when the server refuses it. */
  async function upload(chatNo: string, { msgId, picture }: SentMessage) {
    const blob = $imgTools.processData(picture!)
    const file = new File([blob], `image.${blob.type.split('/')[1]}`, { type: blob.type })
    const answer = await app.post('/yUsr1003/uploadContentImage', { input_Files: file }).catch(refusalIn)
    if (isRefused(answer) || !answer.msg) {
      threads.remove(msgId, 'right')
      return void app.$toast.show(answer.msg ?? '操作失败')
    }
    const img = app._const.img_url_125 + answer.msg
    const thread = threads.of(chatNo)
    thread.rows = thread.rows.map(row => (row.msgId === msgId ? { ...row, data: { img } } : row))
    return pictureMarkup(img)
  }

  /** Reads the newest messages; what is unread stays so for the user. */
  async function look(chatNo: string, partner: string) {
    if (!isOpen(app, side, partner)) {
      await readList()
      setUnseen(chatNo, conversations.find(side, chatNo)?.num ?? 0)
    }
    threads.merge(threads.of(chatNo), (await readNewest(chatNo)).rows)
  }

  /** Learns what stands before a message that was written before anything had been read. */
  async function place(chatNo: string, partner: string, message: SentMessage) {
    await look(chatNo, partner)
    const after = timeOfLast(chatNo)
    message.after = after
    const thread = threads.of(chatNo)
    thread.rows = thread.rows.map(row => (row.msgId === message.msgId ? { ...row, after } : row))
  }

  /** Whether the server has a message after all, though the connection died on it. */
  async function hasArrived(chatNo: string, partner: string, { msgId }: SentMessage) {
    await look(chatNo, partner)
    return !threads.of(chatNo).rows.some(row => row.msgId === msgId)
  }

  return {
    side,
    readList,
    readPage,
    readNewest,
    showOwn,
    /** Each visit numbers its messages anew. */
    enter: () => void (tempId = 0),
    seen: (chatNo: string) => setUnseen(chatNo, 0),
    /** Shows what the socket has brought to the open chat. */
    receive(chatNo: string, content: string) {
      show(chatNo, toMessage(content, Date.now(), false, pictureIn(content)), {
        msgId: randomDateNum(),
        after: timeOfLast(chatNo),
      })
    },
    send({ chatNo, userId }: { chatNo: string; userId: string }, { content, picture }: Draft) {
      const sendTime = Date.now()
      const frame: JobMessage = {
        chatNo,
        selfNo,
        friendNo: userId,
        nowDate: fmtDate_Three(sendTime),
        userNo: side === 'recruiter' ? selfNo : userId,
        entity: 'usrShopGoods',
        mType: side === 'recruiter' ? 'rToJ' : 'jToR',
        tempId: ++tempId,
        content: picture ? '' : String(content?.content),
        sendUserName: app.me.name,
        sendUserImg: app.me.image,
        mId: '',
      }
      const after = timeOfLast(chatNo) || notYet
      const message = { msgId: randomDateNum(), sendTime, after, picture }
      const outgoing = { text: JSON.stringify(frame), message, isNameless: true, isDoubtful: after === notYet }
      showOwn(outgoing)
      const news = { content: picture ? '[ 图片 ]' : oneLine(frame.content), sendTime, timeStr: fmtDate(sendTime) }
      conversations.raise(side, chatNo, news, 0)
      post(outgoing)
    },
    /** What is to go out for a message that can't go as it is; nothing when it needn't any more. */
    async prepare({ text, message }: Outgoing) {
      const frame: JobMessage = JSON.parse(text)
      const { chatNo, friendNo } = frame
      const isNew = message!.after === notYet
      if (isNew) await place(chatNo, friendNo, message!)
      if (!message!.picture) return !isNew && (await hasArrived(chatNo, friendNo, message!)) ? undefined : text
      const content = await upload(chatNo, message!)
      return content && JSON.stringify({ ...frame, content })
    },
  }
}
