/*
 * Keeps supply listings and the orders placed on them. A listing is published or edited by one
 * call, shown or hidden by its state, and can be deleted only while hidden. An order points to its
 * listing through purchaseId, and storing one also sends a notice to the listing's owner. The
 * unread flag of an order starts false and is cleared for a whole listing at once, which is what
 * the unread count goes by. Lists leave through the shared paging helper, with the owner's number
 * replaced by publisher details.
 */
import type { FormOf } from '@/core/calls'
import { fmtDate_two } from '@/helpers/dates'
import { checkMobile, verifyEmail, verifyPrice } from '@/helpers/validators'
import { arrange, keptNames } from '../files'
import { finds } from '../finds'
import { isBelow } from '../places'
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Db, type FieldsOf } from '../platform'
import { findCompany, hasAccount, seenPerson } from '../records/account/accounts'
import { fitsPublisher, publisherOf } from '../records/chain/publishers'
import { sendNotice } from '../records/messaging/notices'

export interface Supply {
  id: number
  /** 1: everybody sees it. */
  state: 0 | 1
  /**
   * Stored as 1 unless the form says '0' when publishing. The public search looks at it only if
   * the form's own isChain is filled.
   */
  isChain: 0 | 1
  owner: string
  materialName: string
  materialImg: string
  price: number
  materailQty: string | null
  remarks: string
  contacts: string
  phone: string
  industryTypeName: string
  industryTypeId: number | string
  createTime: string
  browseQty: number
}

/** How someone who wants to buy can be reached. */
interface SupplyOrder {
  id: number
  /**
   * Id of the listing that is ordered, not of the order.
   */
  purchaseId: number
  craftsmanId: string
  companyNo: string
  usrName: string
  iphone: string
  email: string
  createTime: string
  isRead: boolean
}

declare module '../platform' {
  interface Db {
    supplies: Supply[]
    supplyOrders: SupplyOrder[]
  }
}

const pictureFolder = 'durazad/userSupplyOrder/image'

const findSupply = (db: Db, id: string) => db.supplies.find(supply => String(supply.id) === id)
/**
 * Takes the owner out of the row and puts the fields of publisherOf in its place. Those are spread
 * last, so they win over a listing's field of the same name.
 */
const rowOf = (db: Db, { owner, ...supply }: Supply) => ({ ...supply, ...publisherOf(db, owner) })

function unreadOf(db: Db, owner: string) {
  // Orders don't name the listing's owner, so they are matched through the ids of his listings.
  const own = new Set(db.supplies.filter(supply => supply.owner === owner).map(({ id }) => id))
  return db.supplyOrders.filter(({ purchaseId, isRead }) => own.has(purchaseId) && !isRead)
}

function pageOfOwn(db: Db, form: { companyNo: string; craftsmanId: string; searchText: string; page: string }) {
  const own = db.supplies.filter(
    ({ owner, materialName }) => owner === accountNo(form) && finds(form.searchText, materialName),
  )
  return page(
    own.map(supply => rowOf(db, supply)),
    form,
  )
}

/**
 * Gives the message of the first rule that is broken, or an empty text when the fields are fine;
 * the publishing call relies on that empty text being falsy.
 */
function faultOf(form: FieldsOf<FormOf<'/userSupplyOrder/fileBatchUploadPublish'>>) {
  const isComplete = [form.materialName, form.contacts, form.industryTypeName.trim()].every(Boolean)
  const isShort = form.materialName.length <= 30 && form.contacts.length <= 10 && form.remarks.length <= 250
  if (!isComplete || !isShort) return '供应信息不完整'
  if (!checkMobile(form.phone)) return '联系电话有误'
  // The quantity must be digits only: '12' passes, while '1.5', '-3' and an empty text do not.
  return verifyPrice(form.price) && /^\d+$/.test(form.materailQty) ? '' : '单价或数量有误'
}

/** Supply listings, and the orders that they get. */
export const supplies = {
  calls: answering({
    '/userSupplyOrder/querySearch'({ form, db }) {
      // Hidden listings drop out first, then each filter narrows the rest. The filter yields a new
      // array, so the sort below leaves the stored order alone.
      const found = db.supplies.filter(
        supply =>
          supply.state === 1 &&
          (!form.isChain || supply.isChain === 1) &&
          isBelow(supply.industryTypeName, form.industryNameRest) &&
          fitsPublisher(db, supply.owner, form) &&
          finds(form.searchText, supply.materialName),
      )
      // Most viewed first. Without this sort key the stored order stands, which is newest first
      // for published listings because they are put at the front.
      if (form.sidx === 'browse_qty') found.sort((one, other) => other.browseQty - one.browseQty)
      return page(
        found.map(supply => rowOf(db, supply)),
        form,
      )
    },
    '/userSupplyOrder/query': ({ form, db }) => pageOfOwn(db, form),
    '/userSupplyOrder/updateState'({ form, db, caller }) {
      const supply = findSupply(db, form.id)
      // A state other than '0' or '1' is refused here, so the conversion below can treat whatever
      // is not '1' as 0.
      if (!supply || !caller.owns(supply.owner) || !['0', '1'].includes(form.state)) return refuse('更新失败')
      supply.state = form.state === '1' ? 1 : 0
      return done()
    },
    '/userSupplyOrder/delete'({ form, db, caller }) {
      const supply = findSupply(db, form.id)
      // A visible listing can't be deleted; its owner has to set the state to 0 first.
      if (!supply || !caller.owns(supply.owner) || supply.state === 1) return refuse('删除失败')
      db.supplies.splice(db.supplies.indexOf(supply), 1)
      return done()
    },
    '/userSupplyOrder/fileBatchUploadPublish'({ form, uploads, db, platform }) {
      const owner = accountNo(form)
      const known = form.id ? findSupply(db, form.id) : undefined
      // Without an id this is a new listing. With one, the listing must exist and belong to the
      // account in the form; an unknown id fails too, since undefined never equals the owner.
      if (!hasAccount(db, owner) || (form.id && known?.owner !== owner)) return refuse('无权修改该供应信息')
      const kept = keptNames(form.images, known?.materialImg)
      const added = uploads('upd_file_logo')
      // Old and new pictures count together: 4 kept and 3 added make 7 and are refused. This check
      // comes before arrange is called, so a refused form doesn't get that far.
      const fault = faultOf(form) || (kept.length + added.length > 6 && '最多可添加6张产品图片')
      if (fault) return refuse(fault)

      // Holds only what the form may change. Id, owner, state, createTime and browseQty are left
      // out, so an edit keeps them as they were.
      const written = {
        materialName: form.materialName,
        price: Number(form.price),
        materailQty: form.materailQty,
        remarks: form.remarks,
        contacts: form.contacts,
        phone: form.phone,
        industryTypeName: form.industryTypeName,
        industryTypeId: form.industryTypeId,
        isChain: form.isChain === '0' ? (0 as const) : (1 as const),
        materialImg: arrange(platform.files, pictureFolder, kept, added),
      }
      if (known) Object.assign(known, written)
      else {
        // A new listing is visible at once and starts without views.
        const createTime = fmtDate_two(platform.now())
        db.supplies.unshift({ ...written, id: newNumber(db), owner, state: 1, createTime, browseQty: 0 })
      }
      return done()
    },
    '/userSupplyOrder/querySendSearch': ({ form, db }) => pageOfOwn(db, form),
    '/userSupplyOrder/queryUserSupplyOrderById'({ form, db }) {
      const supply = findSupply(db, form.id)
      return supply ? done({ data: rowOf(db, supply) }) : refuse('供应信息不存在')
    },

    '/userPurchaseOrderItem/insert'({ form, db, platform, caller }) {
      const supply = findSupply(db, form.purchaseId)
      const { craftsmanId, companyNo, usrName, iphone, email } = form
      // The person who orders must be the caller. A company is optional, but if one is given the
      // caller must own it.
      if (!supply || caller.craftsmanId !== craftsmanId || (companyNo && !caller.owns(companyNo))) {
        return refuse('下单信息有误')
      }
      if (!usrName || !checkMobile(iphone) || !verifyEmail(email)) return refuse('联系信息有误')
      db.supplyOrders.unshift({
        id: newNumber(db),
        purchaseId: supply.id,
        craftsmanId,
        companyNo,
        usrName,
        iphone,
        email,
        createTime: fmtDate_two(platform.now()),
        isRead: false,
      })
      // Sent only after the order is stored, to the listing's owner and with the ordering account
      // as its origin.
      sendNotice(platform, supply.owner, 'usrSupply', accountNo(form))
      return done()
    },
    /** The publisher reads all orders of his listing, anybody else his own. */
    '/userPurchaseOrderItem/query'({ form, db, caller }) {
      const supply = findSupply(db, form.purchaseId)
      if (!supply || !caller.craftsmanId) return refuse('无权查看下单信息')
      const isPublisher = caller.owns(supply.owner)
      // Filters on both sides: the order must belong to this listing, and unless the caller is its
      // publisher, also to the caller.
      const shown = db.supplyOrders.filter(
        ({ purchaseId, craftsmanId }) => purchaseId === supply.id && (isPublisher || caller.owns(craftsmanId)),
      )
      return page(
        shown.map(order => ({
          ...order,
          usrCompany: findCompany(db, order.companyNo),
          usrCraftsman: seenPerson(db, order.craftsmanId),
        })),
        form,
      )
    },
    '/userPurchaseOrderItem/updateOrderItem'({ form, db, caller }) {
      // The id in this form is that of the listing, and all its orders are marked together.
      if (!caller.owns(findSupply(db, form.id)?.owner ?? '')) return refuse('操作失败')
      // Collected before the flags change, so the answer counts the orders that were really
      // unread: with two waiting it is 2, and 0 on the next call.
      const unread = db.supplyOrders.filter(order => String(order.purchaseId) === form.id && !order.isRead)
      for (const order of unread) order.isRead = true
      return done({ size: unread.length })
    },
    '/userPurchaseOrderItem/queryOrderItemUnreadNum': ({ form, db }) =>
      hasAccount(db, accountNo(form)) ? done({ size: unreadOf(db, accountNo(form)).length }) : refuse('账户不存在'),
  }),
} satisfies Area
