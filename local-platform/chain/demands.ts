/*
 * Runs the purchase demands from publishing to deletion and decides who sees the contact behind
 * each. insert creates or edits a demand after faultOf has passed the form. Lists blank the
 * contact for everyone, while the detail call shows it when maySeeContact agrees. Using a package
 * records an unlock for the account and the demand, and later detail calls find it. Deleted
 * demands move to oldDemands, where freeName still counts their document names as taken.
 */
import { checkMobile, verifyPrice } from '@/helpers/validators'
import { arrange, documentName, keptNames } from '../files'
import { finds } from '../finds'
import { isBelow } from '../places'
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Db } from '../platform'
import { hasAccount, mouldPath } from '../records/account/accounts'
import {
  addUnlock,
  contactEntity,
  contactSales,
  hasBoughtContact,
  jobSeekerContact,
  runningPackages,
  singleContact,
} from '../records/chain/contacts'
import type { Demand, DemandFields } from '../records/chain/demands'
import { fitsPublisher, publisherOf } from '../records/chain/publishers'
import { buyerOf, closeUnpaid, findLine } from '../records/orders/order'
import { midnightOf } from '../times'

const pictureFolder = 'durazad/userPurchaseOrder/image'
const fileFolder = 'durazad/userPurchaseOrder/file'

/**
 * Ids are numbers in the table and text in forms, hence the comparison as text.
 */
const findDemand = (db: Db, id: string) => db.demands.find(demand => String(demand.id) === id)

const isSpentOn = (db: Db, no: string, { id }: Demand) =>
  db.unlocks.some(unlock => unlock.no === no && unlock.demandId === id)
/**
 * A price of 0 on the single-contact package opens the contacts to all accounts.
 */
const isFree = (db: Db) =>
  db.contactPackages.some(({ setMealUnit, price }) => setMealUnit === singleContact && price === 0)

/**
 * The empty number is ruled out first, so a visitor without an account sees no contact even while
 * contacts are free. After that the owner, a free offer, a spent use or a purchase will each do.
 */
const maySeeContact = (db: Db, no: string, demand: Demand) =>
  no !== '' && (no === demand.owner || isFree(db) || isSpentOn(db, no, demand) || hasBoughtContact(db, no, demand))

/**
 * owner is taken out of the row, and the publisher's public data goes in its place.
 */
const listRow = (db: Db, { owner, ...demand }: Demand) => ({
  ...demand,
  contactPerson: '',
  contactNumber: '',
  ...publisherOf(db, owner),
})

/**
 * Builds the detail answer for one viewer. The blanks are spread after the real values, so their
 * order is what hides the contact; new fields that reveal the publisher have to be blanked here
 * too.
 */
function detailOf(db: Db, viewer: string, demand: Demand) {
  const { owner, ...fields } = demand
  const { usrCompany, usrCraftsman, companyNo } = publisherOf(db, owner)
  const isOpen = maySeeContact(db, viewer, demand)
  const hidden = isOpen ? {} : { contactPerson: '', contactNumber: '' }
  // The company itself stays in the answer for viewers without access, with the fields that would
  // identify or locate it emptied.
  const noCompany = isOpen ? {} : { companyNameCn: '', cityName: '', addr: '', lat: '', lng: '' }
  return {
    ...fields,
    ...hidden,
    companyNo,
    address: isOpen ? usrCraftsman?.address : '',
    payNumber: contactSales(db, demand),
    ...(usrCompany && { usrCompany: { ...usrCompany, ...noCompany } }),
    ...(usrCraftsman && { usrCraftsman: isOpen ? usrCraftsman : { ...usrCraftsman, usrName: '', address: '' } }),
  }
}

/**
 * Gives the message of the first fault found, or an empty string when the form is fit to store.
 */
function faultOf(form: DemandFields, now: number) {
  const required = [
    form.contactPerson,
    form.materialName,
    form.productDescription,
    form.industryTypeName.trim(),
    form.receiptCode,
  ]
  // Each of these is a choice between '1' and '2'; any other value, a missing one included, counts
  // as incomplete.
  const conditions = [form.quotationRequest, form.contractingRequirements, form.sampleNeeds, form.shippingRequirements]
  if (required.includes('') || !conditions.every(value => ['1', '2'].includes(value))) return '采购信息不完整'
  if (!checkMobile(form.contactNumber)) return '联系电话有误'
  // verifyPrice checks the form of the number, and the second test also rules out 0.
  if (!verifyPrice(form.materailQty) || !(Number(form.materailQty) > 0)) return '采购数量有误'
  // The closing time must lie after now, so a date whose midnight has passed is refused.
  return midnightOf(form.endDate) > now ? '' : '截止日期有误'
}

/** Documents are found by their name alone: each demand's has one of its own. */
function freeName(db: Db, name: string, own?: Demand) {
  // Deleted demands count as well, so a new document cannot take the place of one of theirs. The
  // demand being edited is left out, so it may use its own name again.
  const others = [...db.demands, ...db.oldDemands].filter(demand => demand !== own)
  // An annex reads size, time and name joined by underscores, and the name may hold more of them:
  // '860KB_17052_接线盒_装配图.docx' gives '接线盒_装配图.docx'.
  const taken = new Set(others.map(({ annex }) => annex.split('_').slice(2).join('_')))
  let free = name
  // The count goes before the extension: if 'a.docx' is taken, 'a(2).docx' is tried, then
  // 'a(3).docx'. A name without an extension gets it at the end.
  for (let count = 2; taken.has(free); count++) free = name.replace(/(\.\w+)?$/, `(${count})$1`)
  return free
}

/** Purchase demands, and the contacts behind them. */
export const demands = {
  calls: answering({
    '/userPurchaseOrders/insert'({ form, uploads, db, platform }) {
      const owner = accountNo(form)
      const known = form.id ? findDemand(db, form.id) : undefined
      // An id in the form means an edit, which needs an existing demand of the same owner; without
      // an id a new demand is made.
      if (!hasAccount(db, owner) || (form.id && known?.owner !== owner)) return refuse('无权修改该采购订单')
      const fault = faultOf(form, platform.now())
      if (fault) return refuse(fault)

      const pictures = keptNames(form.purchaseImage, known?.purchaseImage)
      const [document] = uploads('upd_file_Bp')
      // The name is settled once and used for both the stored file and the annex, since the
      // document is later read by that name.
      const name = document && freeName(db, document.name, known)
      if (document) platform.files.put(fileFolder, name!, document)
      // The earlier document stays only if the form repeats its annex exactly; any other text
      // drops it, so a form cannot point to another demand's document.
      const kept = form.annex && form.annex === known?.annex ? form.annex : ''
      const annex = document ? documentName(document, platform.now(), name!) : kept

      // Holds just what a form may change. Id, owner, creation date, state and counters are left
      // out, so an edit keeps them.
      const written = {
        contactPerson: form.contactPerson,
        contactNumber: form.contactNumber,
        materialName: form.materialName,
        materailQty: form.materailQty,
        productDescription: form.productDescription,
        industryTypeName: form.industryTypeName,
        industryTypeId: form.industryTypeId,
        receiptCode: form.receiptCode,
        processingTechnology: form.processingTechnology,
        acceptanceCriteria: form.acceptanceCriteria,
        quotationRequest: form.quotationRequest,
        contractingRequirements: form.contractingRequirements,
        sampleNeeds: form.sampleNeeds,
        shippingRequirements: form.shippingRequirements,
        isChain: isBelow(form.industryTypeName, mouldPath) ? form.isChain || 'T' : ('F' as const),
        annex,
        purchaseImage: arrange(platform.files, pictureFolder, pictures, uploads('upd_file_image')) || 'default.png',
        endDate: midnightOf(form.endDate),
      }
      if (known) Object.assign(known, written)
      else {
        // New demands go to the front because the owner's own list is shown in table order.
        db.demands.unshift({
          ...written,
          id: newNumber(db),
          owner,
          createDate: platform.now(),
          state: 'T',
          browseQty: 0,
          soldBefore: 0,
          pdf: '',
        })
      }
      return done()
    },

    '/userPurchaseOrders/queryUserPurchaseOrdersById'({ form, db }) {
      const demand = findDemand(db, form.id)
      if (!demand) return refuse('采购订单不存在')
      const viewer = accountNo(form)
      // Owners looking at their own demand are not counted. The count rises before the answer is
      // built, so the viewer's own visit is in it.
      if (viewer !== demand.owner) demand.browseQty++
      return done({ data: detailOf(db, viewer, demand) })
    },
    '/userPurchaseOrders/query': ({ form, db }) =>
      page(
        db.demands
          .filter(({ owner, materialName }) => owner === accountNo(form) && finds(form.searchText, materialName))
          .map(demand => listRow(db, demand)),
        form,
      ),
    '/userPurchaseOrders/queryType'({ form, db }) {
      const byViews = form.sidx === 't1.browse_qty'
      const rows = db.demands.filter(
        demand =>
          demand.state === form.state &&
          (!form.isChain || demand.isChain === form.isChain) &&
          isBelow(demand.industryTypeName, form.industryTypeName) &&
          fitsPublisher(db, demand.owner, form) &&
          finds(form.searchText, demand.materialName),
      )
      const newest = (one: Demand, other: Demand) => other.createDate - one.createDate
      // The sort works on the filtered copy and leaves the table's order alone.
      rows.sort(byViews ? (one, other) => other.browseQty - one.browseQty : newest)
      return page(
        rows.map(demand => listRow(db, demand)),
        form,
      )
    },
    '/userPurchaseOrders/updateState'({ form, db }) {
      const demand = findDemand(db, form.id)
      // An unknown id has no owner and gets the same refusal as somebody else's demand.
      if (demand?.owner !== accountNo(form)) return refuse('无权修改该采购订单')
      if (form.state !== 'T' && form.state !== 'F') return refuse('状态有误')
      demand.state = form.state
      return done()
    },
    '/userPurchaseOrders/delete'({ form, db }) {
      const demand = findDemand(db, form.id)
      if (demand?.owner !== accountNo(form)) return refuse('无权删除该采购订单')
      // The demand moves to the old ones in one step, which takes it out of the lists and lookups
      // but keeps its document name reserved.
      db.oldDemands.push(...db.demands.splice(db.demands.indexOf(demand), 1))
      closeUnpaid(db, contactEntity, demand.id)
      return done()
    },
    '/userPurchaseOrders/selectAnnexList'({ form, db }) {
      const demand = findDemand(db, form.id)
      return demand ? done({ map: { pdf: demand.pdf, xlsx: '' } }) : refuse('采购订单不存在')
    },

    '/sysVipPackage/selectSysVipPackage'({ form, db }) {
      if (!form.entity) return refuse('套餐不存在')
      return done({ listData: form.entity === contactEntity ? db.contactPackages : [jobSeekerContact] })
    },
    '/sysVipPackageItem/selectSetMealSituation'({ form, db, platform }) {
      const demand = findDemand(db, form.entityId)
      const viewer = accountNo(form)
      if (!demand || !hasAccount(db, viewer)) return refuse('采购订单不存在')
      // The first running package is the one shown; null stands for having none.
      const [holding = null] = runningPackages(platform, viewer)
      // Without a package only spent uses are looked at.
      const isKnown = isSpentOn(db, viewer, demand) || (holding !== null && hasBoughtContact(db, viewer, demand))
      // size tells whether this viewer already has the contact, 1 for yes and 0 for no.
      return done({ data: holding, size: isKnown ? 1 : 0 })
    },
    '/sysVipPackageItem/insertUserPurchaseOrders'({ form, db, platform, caller }) {
      const demand = findDemand(db, form.entityId)
      const order = findLine(db, form.id)
      const no = order && buyerOf(order)
      // form.id names the order behind the package. Its buyer must be the caller and the package
      // must still be running, so an expired or foreign one ends in the refusal below.
      const holding = no && caller.owns(no) && runningPackages(platform, no).find(({ id }) => id === form.id)
      if (!demand || !holding || holding.frequency < 1) return refuse('套餐余量不足')
      // Asking again for a demand already opened succeeds without adding a second unlock, so a
      // repeated request costs no further use.
      if (!isSpentOn(db, no, demand)) {
        addUnlock(db, { no, demandId: demand.id, holdingId: holding.id, time: platform.now() })
      }
      return done()
    },
  }),

  pages: {
    /** A document of a demand, by its name. */
    '/usrCenter/userPurchaseOrders': ({ form: { proposal = '' }, platform }) =>
      platform.files.read(`/file/${fileFolder}/${proposal}`) ?? refuse('文件不存在'),
  },
} satisfies Area
