/*
 * Describes, for two kinds of notices, how to read what others have sent in reply. The first table
 * serves the list screens: it loads the notices and names the detail screen, which is in turn a
 * key of the second table, where the senders for one notice are loaded. The loaders translate
 * differing field names into the same shapes, so one screen can work with either entry. Both lists
 * take their pages one at a time from the server.
 */
import type { App } from '@/core/app'
import { rowsIn, type Owned } from '@/core/reply'
import { fmtDate } from '@/helpers/dates'
import { firstPicture } from '@/helpers/storedFiles'
import { partyOf } from '@/services/party'

interface OwnQuery {
  searchText: string
  page: number
}

/** What the own notices have got from others, by the screen that lists those notices. */
export const receivers = {
  supplyRecordList: {
    title: '供应下单列表',
    prompt: '请输入要搜索的订单名称',
    counter: 'num8',
    detail: 'supplyRecordDetail',
    // The two names given to me.owner are the form fields that this path expects for a company and
    // for a person; the research path below uses another name for the person.
    async load({ me, post, _const }: App, query: OwnQuery) {
      const form = { ...query, ...me.owner('companyNo', 'craftsmanId') }
      const rows = rowsIn(await post('/userSupplyOrder/querySendSearch', form))
      return rows.map(({ id, materialName: name, materialImg, industryTypeName: path, createTime }) => ({
        id,
        name,
        path,
        date: (createTime ?? '').slice(0, 10),
        picture: firstPicture(_const.img_url_124, materialImg),
      }))
    },
    /** Answers how many were new. */
    markRead: ({ post }: App, id: string) => post('/userPurchaseOrderItem/updateOrderItem', { id }),
  },
  innovateRecordList: {
    title: '研发投递列表',
    prompt: '请输入要搜索的项目名称',
    counter: 'num10',
    detail: 'innovateRecordDetail',
    // Returns the same row fields as the supply loader, though the server calls them innovateId,
    // innovateTitle and so on.
    async load({ me, post, _const }: App, query: OwnQuery) {
      return rowsIn(await post('/usrInnovate/querySend', { ...query, ...me.owner('companyNo', 'usrNo') })).map(
        ({ innovateId: id, innovateTitle: name, innovateCoverImg, patentTypeName: path, createTime }) => ({
          id,
          name,
          path,
          date: (createTime ?? '').slice(0, 10),
          picture: firstPicture(_const.img_url_156, innovateCoverImg),
        }),
      )
    },
    markRead: ({ post }: App, id: string) => post('/userProjectItem/updateUserProject', { id }),
  },
} as const

/** Somebody who has answered a notice. */
interface Sender {
  id: string
  name: string
  picture: string
  isCompany: boolean
  date: string
  contact: string
  phone: string
  email: string
  /** What he wants, where there is a choice. */
  kind?: { text: string; colour: 'red' | 'green' }
}

/**
 * The contract of a detail screen: load gets the id of the notice, not of a sender, and answers
 * one page.
 */
interface Received {
  title: string
  phoneLabel: string
  load(app: App, id: string, page: number): Promise<Sender[]>
}

const money = { text: '资金', colour: 'red' } as const
const work = { text: '研发', colour: 'green' } as const

/**
 * Takes what is left of a row once the contact fields are removed; partyOf finds the name and
 * picture in it, and its kind 1 means a company.
 */
function senderOf(app: App, owner: Owned) {
  const { name, picture, kind } = partyOf(app, owner)
  return { name, picture, isCompany: kind === 1 }
}

/** What one notice has got, by screen. */
export const received: Record<'supplyRecordDetail' | 'innovateRecordDetail', Received> = {
  supplyRecordDetail: {
    title: '供应下单详情',
    phoneLabel: '电话',
    // The rest pattern passes every field not named here on to senderOf. Naming one more field
    // would take it away from partyOf.
    async load(app, purchaseId, page) {
      const rows = rowsIn(await app.post('/userPurchaseOrderItem/query', { purchaseId, orderType: 10, page }))
      return rows.map(({ id, usrName: contact, iphone: phone, email, createTime, ...owner }) => ({
        ...senderOf(app, owner),
        id,
        date: fmtDate(createTime),
        contact,
        phone,
        email,
      }))
    },
  },
  innovateRecordDetail: {
    title: '研发投递记录',
    phoneLabel: '联系方式',
    // The outer id is that of the notice, the inner one that of the sender's row. Number makes '0'
    // and 0 alike, so both give 资金; a missing state becomes NaN and gives 研发. An empty email is
    // shown as 无.
    async load(app, id, page) {
      const rows = rowsIn(await app.post('/userProjectItem/query', { id, page }))
      return rows.map(({ id, investor: contact, inIphone: phone, email, createDat, state, ...owner }) => ({
        ...senderOf(app, owner),
        id,
        date: (createDat ?? '').slice(0, 10),
        contact,
        phone,
        email: email || '无',
        kind: Number(state) === 0 ? money : work,
      }))
    },
  },
}
