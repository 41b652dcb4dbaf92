import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import { fmtDate, fmtDate_Three } from '@/helpers/dates'
import type { JobChatRecord } from './calls'
import { msgTypes, randomDateNum } from './content'
import type { createConversations } from './conversations'
import type { createThreads, ChatMessage, Thread } from './threads'

interface RecruitNotice {
  chatNo: string | number
  content: string
  sendUserName?: string
}

const oneLine = (markup: string) =>
  markup
    .replace(/<\/?p>/g, '')
    .replace(/<br\s*\/?>/g, ' ')
    .replace(/<img[^>]*>/g, '[ 图片 ]')

const isSame = (one: ChatMessage, other: ChatMessage) =>
  one.userType === other.userType && one.content === other.content && one.data.img === other.data.img

const isToday = (time: number) => fmtDate(time) === fmtDate(Date.now())

function toMessage(msgId: string, content: string, sendTime: number, isOwn: boolean): ChatMessage {
  const isPicture = content.startsWith('<img')
  const picture = isPicture && new DOMParser().parseFromString(content, 'text/html').querySelector('img')
  return {
    msgId,
    msgType: isPicture ? msgTypes.image : msgTypes.text,
    sendTime,
    time: isToday(sendTime) ? fmtDate_Three(sendTime) : fmtDate(sendTime).slice(5),
    userType: isOwn ? 'right' : 'left',
    content: isPicture ? '' : content,
    data: picture ? { img: picture.getAttribute('src') } : {},
  }
}

type Parts = {
  conversations: ReturnType<typeof createConversations>
  threads: ReturnType<typeof createThreads>
  sendMsg(frame: string): void
}

/** Chats between companies and job seekers: the application server keeps them, the socket brings their news. */
export function createRecruitment(app: App, selfNo: string, { conversations, threads, sendMsg }: Parts) {
  const side: 'recruiter' | 'seeker' = app.me.isCompany ? 'recruiter' : 'seeker'
  let isLoading = false
  let isStale = false
  let tempId = 0

  function toRow({ chatNo, messageNum, adbMessages, usrCraftsman, usrCompany }: JobChatRecord): ChatListRow {
    const { img_url_126, img_url_130 } = app._const
    const [userId, uName, folder, image] =
      side === 'recruiter'
        ? [usrCraftsman?.craftsmanId, usrCraftsman?.usrName, img_url_130, usrCraftsman?.headImg]
        : [usrCompany?.companyId, usrCompany?.companyNameCn, img_url_126, usrCompany?.companyLogo]
    const sendTime = Number(adbMessages!.sendTime)
    return {
      cId: '',
      chatNo: String(chatNo),
      userId: String(userId ?? ''),
      userType: side === 'recruiter' ? '0' : '1',
      uName: uName ?? '',
      userImg: image ? folder + image : '',
      sendTime,
      timeStr: fmtDate(sendTime),
      content: oneLine(adbMessages!.postMessages),
      num: Number(messageNum) || 0,
    }
  }

  /** Reads the list anew, once more when asked again meanwhile. */
  async function load() {
    if (!selfNo) return
    isStale = isLoading
    if (isLoading) return
    isLoading = true
    try {
      const fields = { objectNo: selfNo, entity: 'adbMessages' } as const
      const { rows = [] } = await app.post('/adbMessages/searchJobChatListPage', fields)
      const listed = rows.filter(row => row.adbMessages).map(toRow)
      const chatNos = new Set(listed.map(({ chatNo }) => chatNo))
      conversations.file(side, listed, row => !chatNos.has(row.chatNo))
    } catch (error) {
      console.error('The recruitment conversations cannot be read:', error)
    }
    isLoading = false
    if (isStale) await load()
  }

  /** Reading the first page also counts the messages as read. */
  async function readPage(chatNo: string, page: number) {
    const fields = { chatNo, page, loginNo: selfNo }
    const { rows = [] } = await app.post('/adbMessages/searchChatItem', fields)
    return adopt(
      threads.of(chatNo),
      rows.map(({ postMessages, fromUserId, sendTime }) =>
        toMessage(`${fromUserId}.${sendTime}`, postMessages, Number(sendTime), String(fromUserId) === selfNo),
      ),
    )
  }

  /** Stored messages take the place of those that were just sent or received. Tells whether any was new. */
  function adopt(thread: Thread, stored: ChatMessage[]) {
    const count = thread.rows.length
    const fresh = thread.rows.filter(({ msgId }) => !msgId.includes('.'))
    const replaced = new Set<ChatMessage>()
    for (const message of stored) {
      if (thread.rows.some(({ msgId }) => msgId === message.msgId)) continue
      const twin = fresh.find(row => !replaced.has(row) && isSame(row, message))
      if (twin) replaced.add(twin)
    }
    thread.rows = thread.rows.filter(row => !replaced.has(row))
    threads.merge(thread, stored)
    return thread.rows.length > count
  }

  /** What came to the open chat, heard or unheard. */
  const readNews = (chatNo: string) => readPage(chatNo, 1).then(load, () => {})

  return {
    side,
    load,
    readNews,
    enter(chatNo: string) {
      tempId = 0
      Object.assign(threads.of(chatNo), { rows: [], size: undefined, isComplete: false })
      return this.loadOlder(chatNo)
    },
    async loadOlder(chatNo: string) {
      const thread = threads.of(chatNo)
      if (thread.isLoading || thread.isComplete) return
      thread.isLoading = true
      try {
        thread.isComplete = !(await readPage(chatNo, threads.nextPage(thread)))
        thread.size = Infinity
      } catch (error) {
        console.error('The messages cannot be read:', error)
      }
      thread.isLoading = false
    },
    show(notice: RecruitNotice) {
      const chatNo = String(notice.chatNo)
      threads.append(threads.of(chatNo), toMessage(randomDateNum(), notice.content, Date.now(), false))
      void readNews(chatNo)
    },
    /** Sends a text, or the markup of a picture. */
    send({ chatNo, userId }: { chatNo: string; userId: string }, content: string) {
      const now = Date.now()
      const frame = {
        chatNo,
        selfNo,
        friendNo: userId,
        nowDate: fmtDate_Three(now),
        userNo: side === 'recruiter' ? selfNo : userId,
        entity: 'usrShopGoods',
        mType: side === 'recruiter' ? 'rToJ' : 'jToR',
        tempId: ++tempId,
        content,
        sendUserName: app.me.name,
        sendUserImg: app.me.image,
        mId: '',
      }
      threads.append(threads.of(chatNo), toMessage(randomDateNum(), content, now, true))
      sendMsg(JSON.stringify(frame))
    },
  }
}

/** A picture as recruitment messages carry it. */
export const pictureMarkup = (address: string) =>
  `<img onclick="lookimg(this,event)" style="width:150px;" src="${address}"/>`
