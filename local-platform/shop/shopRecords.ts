/*
 * Opens shops, changes their details and answers the day's figures to their owners. One call both
 * opens and edits: a new shop needs its full details and gets a built-in freight template, while
 * an existing one takes just the fields that were sent. The settings for invoices and delivery are
 * lists joined by commas, checked against the known values before they are stored.
 */
import { chinaCityList } from '@/data/chinaCityList'
import { findByNames } from '../places'
import { accountNo, answering, done, refuse, type Area, type Call, type Db } from '../platform'
import { findCompany, findPerson } from '../records/account/accounts'
import { goodsOnSale } from '../records/mall/goods'
import { shopOf, type Shop } from '../records/shop/shops'
import { dayOf } from '../times'
import { systemTemplate } from './fareTemplates'
import { figuresOf } from './figures'

const grades = ['1', '2', '3', '4']
const invoices = ['1', '3']
const modes = ['1', '2', '3', '4']
const texts = [
  'shopName',
  'shopIntro',
  'shopLinkman',
  'shopTelphone',
  'cityAddr',
  'cityCode',
  'addr',
  'lng',
  'lat',
] as const
/**
 * These are the texts without shopIntro, which a new shop may leave out.
 */
const needed = ['shopName', 'shopLinkman', 'shopTelphone', 'cityAddr', 'cityCode', 'addr', 'lng', 'lat'] as const

/**
 * An empty list is accepted and clears the setting. For invoices '1,3' passes, while '1,2' fails
 * because of the 2.
 */
const isListOf = (known: string[], list: string) => !list || list.split(',').every(value => known.includes(value))
/**
 * The typeId decides where the number is looked up: '1' among companies, anything else among
 * persons.
 */
const isOwner = (db: Db, shopId: string, typeId: string) =>
  typeId === '1' ? findCompany(db, shopId) : findPerson(db, shopId)

/** The shop of whoever is signed in. */
const ownShop = ({ db, caller }: Pick<Call, 'db' | 'caller'>, shopId: string) =>
  caller.owns(shopId) ? shopOf(db, shopId) : undefined

export const shopRecords = {
  calls: answering({
    '/usrShop/insertUsrShop'({ form, db, platform, uploads, caller }) {
      const { shopId, typeId, profitSharingType, isLifeMall } = form
      const shop = shopOf(db, shopId)
      if (!isOwner(db, shopId, typeId) || !caller.owns(shopId)) return refuse('用户不存在')
      // Only opening needs all the details; an edit may send a single field.
      if (!shop && needed.some(field => !form[field])) return refuse('店铺信息不完整')
      if (form.shopName && (form.shopName.length < 4 || form.shopName.length > 15)) return refuse('店铺名称有误')
      if (profitSharingType && !grades.includes(profitSharingType)) return refuse('门店类型不存在')
      // An introduction may be emptied, which reads like one that wasn't sent.
      const isIntro =
        !texts.some(field => form[field]) && !profitSharingType && !isLifeMall && !uploads('shop_logo').length
      // Empty fields are left out, so an edit doesn't wipe what the form didn't fill in.
      const sent: Partial<Shop> = {
        ...Object.fromEntries(texts.filter(field => form[field]).map(field => [field, form[field]])),
        ...(isIntro && { shopIntro: '' }),
        ...(profitSharingType && { profitSharingType }),
        ...(isLifeMall && { isLifeMall }),
      }
      const logo = platform.files.save('durazad/usrShop/image', uploads('shop_logo'))
      // Without an uploaded logo the key stays absent, and the stored logo survives the edit.
      if (logo) sent.shopLogo = logo
      if (shop) Object.assign(shop, sent)
      else {
        const opened = {
          shopLogo: '',
          shopIntro: '',
          invoiceType: '',
          postMode: '1',
          isOc: 'F',
          createDate: platform.now(),
        }
        // The defaults come before sent, so that whatever the form gave replaces them.
        db.shops.push({ shopId, typeId, ...opened, ...sent } as Shop)
        // A shop gets its built-in template here because the insert call for templates refuses
        // that name.
        db.fareTemplates.push(systemTemplate(shopId, form.cityAddr))
      }
      return done()
    },
    '/usrShop/insertInvoiceType'({ form, db, caller }) {
      const shop = ownShop({ db, caller }, form.shopId)
      if (!shop || !isListOf(invoices, form.invoiceType)) return refuse('店铺信息有误')
      shop.invoiceType = form.invoiceType
      return done()
    },
    '/usrShop/updatePostMode'({ form, db, caller }) {
      const shop = ownShop({ db, caller }, form.shopId)
      if (!shop || !isListOf(modes, form.postMode)) return refuse('店铺信息有误')
      shop.postMode = form.postMode
      return done()
    },
    '/usrShop/queryToDayOrder'({ form, db, platform, caller }) {
      const owner = accountNo(form)
      if (!ownShop({ db, caller }, owner)) return refuse('店铺不存在')
      // Uses the same figures as the shop's statistics, under other names: payAmt becomes amount
      // and visitorNum becomes browseNum.
      const { orderNum, payAmt, visitorNum } = figuresOf(db, owner, dayOf(platform.now()))
      const qty = goodsOnSale(db, owner).length
      return done({ data: { orderNum, amount: payAmt, qty, browseNum: visitorNum } })
    },
    '/y1004/getCityIdByMergerName'({ form }) {
      // The country is split off and checked, and the remaining names lead down the city list.
      // Another country or an unknown name gives null.
      const [country, ...names] = form.mergerName.split(',')
      const region = country === '中国' ? findByNames(chinaCityList, names) : undefined
      return region ? { cityCd: String(region.value) } : null
    },
  }),
} satisfies Area
