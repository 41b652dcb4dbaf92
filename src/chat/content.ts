import { fmtDate, fmtDate_one, getnowtime, type TimeValue } from '@/helpers/dates'
import { readJson } from '@/helpers/readJson'

/** The content of a message; its fields depend on the message's kind. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type MsgContent = Record<string, any>

export const msgTypes = {
  text: 0,
  image: 1,
  card: 11,
  transfer: 12,
  transferResult: 13,
  invitation: 14,
  invitationResult: 15,
  rightsCard: 16,
  rightsCardTaken: 17,
  goodsLink: 18,
} as const

/** What a new friend says by himself. */
export const greeting = '很高兴认识你，以后多多交流!'

const tags: Record<number, string> = {
  1: '[图片]',
  11: '[名片]',
  12: '[转账]',
  13: '[转账结果]',
  14: '[邀请链接]',
  15: '[邀请结果]',
  16: '[权益卡]',
  17: '[权益卡已领取]',
  18: '[商品链接]',
} satisfies Record<Exclude<(typeof msgTypes)[keyof typeof msgTypes], typeof msgTypes.text>, string>

/** What a sender has written, who may send anything: of his own objects not even a text can be made. */
export function readContent(text: string | null | undefined): MsgContent {
  const content = readJson<MsgContent>(text)
  const fields = typeof content === 'object' ? Object.entries(content) : []
  return Object.fromEntries(fields.filter(([, value]) => typeof value !== 'object'))
}

/** The one line that a list shows of a message. */
export function formatChatObjectMsg(msgType: number | string, content: string | null | undefined): string {
  if (!content) return ''
  if (Number(msgType) === msgTypes.text) return String(readContent(content).content ?? '')
  return tags[Number(msgType)] ?? content
}

const dayOf = (time: TimeValue) => {
  const [, month, day] = fmtDate(time).split('-')
  return `${month}月${day}日`
}

/** "03月05日 14:22", as messages carry it. */
export const timeStamp = (time: TimeValue) => `${dayOf(time)} ${fmtDate_one(time)}`
/** Today's stamps show the time alone. Other words of a sender would read like some of the platform's. */
export const shownStamp = (stamp?: string | null) =>
  /^(\d\d月\d\d日 )?\d\d:\d\d$/.test(stamp ?? '') ? stamp!.replace(dayOf(Date.now()), '').trim() : ''
/** A conversation shows when its last message came: the time today, else the day. */
export function dayOrTime(time: TimeValue) {
  if (!time) return ''
  return fmtDate(time) === fmtDate(Date.now()) ? fmtDate_one(time) : dayOf(time)
}

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'
/** A message's id: the time and five random characters. */
export const randomDateNum = () =>
  getnowtime('YYYYMMDDhhmmss') +
  Array.from(crypto.getRandomValues(new Uint8Array(5)), number => letters[number % letters.length]).join('')
