/*
 * Gathers the areas into one list and lets the compiler prove that together they handle each path
 * the client declares. The handled paths are read from the types of the list's entries and
 * subtracted from Path; whatever is left becomes a required key of unanswered, which is an empty
 * object. Path and Area are imported as types, so the proof costs nothing at run time. To add an
 * area, import it and also put it in the list, since the import alone doesn't count.
 */
import type { Path } from '@/core/calls'
import { accounts } from './account/accounts'
import { agreements } from './account/agreements'
import { help } from './account/help'
import { payPasswords } from './account/payPasswords'
import { profiles } from './account/profiles'
import { signIn } from './account/signIn'
import { smsSwitches } from './account/smsSwitches'
import { certificates } from './certification/certificates'
import { investors } from './certification/investors'
import { companies } from './chain/companies'
import { demands } from './chain/demands'
import { news } from './chain/news'
import { portal } from './chain/portal'
import { supplies } from './chain/supplies'
import { articles } from './circles/articles'
import { envelopes } from './circles/envelopes'
import { posts } from './circles/posts'
import { reports } from './circles/reports'
import { comments } from './comments/comments'
import { catalogue } from './courses/catalogue'
import { courseOrders } from './courses/courseOrders'
import { directories } from './courses/directories'
import { fans } from './courses/fans'
import { courseFigures } from './courses/figures'
import { holdings } from './courses/holdings'
import { learningPlans } from './courses/learningPlans'
import { lessons } from './courses/lessons'
import { marketing } from './courses/marketing'
import { studio } from './courses/studio'
import { teaching } from './courses/teaching'
import { carousels } from './enterprise/carousels'
import { displays } from './enterprise/displays'
import { sections } from './enterprise/sections'
import { siteMenus } from './enterprise/siteMenus'
import { team } from './enterprise/team'
import { homes } from './homepages/homes'
import { relations } from './homepages/relations'
import { checkIns } from './mall/checkIns'
import { goods } from './mall/goods'
import { mallTypes } from './mall/mallTypes'
import { shops } from './mall/shops'
import { videos } from './mall/videos'
import { autoReplies } from './messaging/autoReplies'
import { chat } from './messaging/chat'
import { friends } from './messaging/friends'
import { memberRights } from './messaging/memberRights'
import { search } from './messaging/search'
import { visits } from './messaging/visits'
import { addresses } from './orders/addresses'
import { afterSale } from './orders/afterSale'
import { carts } from './orders/carts'
import { delivery } from './orders/delivery'
import { invoiceAnswers } from './orders/invoiceAnswers'
import { invoices } from './orders/invoices'
import { orderLists } from './orders/orderLists'
import { orders } from './orders/orders'
import { orderSteps } from './orders/orderSteps'
import { pickupFees } from './orders/pickupFees'
import { payments } from './payments/payments'
import { favourites } from './personal/favourites'
import { menus } from './personal/menus'
import type { Area } from './platform'
import { draw } from './points/draw'
import { pointsEntries } from './points/entries'
import { prizes } from './points/prizes'
import { receipts } from './points/receipts'
import { projectClasses } from './projects/classes'
import { innovations } from './projects/innovations'
import { investorBoard } from './projects/investorBoard'
import { projects } from './projects/projects'
import { hallClasses } from './purchase-supply/hallClasses'
import { purchaseMembers } from './purchase-supply/members'
import { purchaseRecords } from './purchase-supply/purchaseRecords'
import { referrals } from './purchase-supply/referrals'
import { deliveries } from './recruitment/deliveries'
import { jobAds } from './recruitment/jobAds'
import { jobPosts } from './recruitment/jobPosts'
import { resumes } from './recruitment/resumes'
import { review } from './review'
import { documents } from './services/documents'
import { otherSites } from './services/otherSites'
import { sharedPages } from './services/sharedPages'
import { versions } from './services/versions'
import { shopClasses } from './shop/classes'
import { fareTemplates } from './shop/fareTemplates'
import { figures } from './shop/figures'
import { merchantGoods } from './shop/merchantGoods'
import { pickupApplications } from './shop/pickupApplications'
import { shopRecords } from './shop/shopRecords'
import { specNames } from './shop/specNames'
import { steering } from './steering'
import { bills } from './wallet/bills'
import { cashOut } from './wallet/cashOut'
import { memberships } from './wallet/memberships'

/**
 * The form of this declaration carries the check below. With as const the list is a readonly
 * tuple, and satisfies tests each entry against Area without replacing its own type, so the
 * literal paths stay visible. Annotating the list as readonly Area[] would reduce the entries to
 * plain areas and lose the paths they handle. For the same reason an area's own file should end in
 * satisfies Area when it handles calls. Dropping an entry breaks the build if it was the one that
 * handled some declared path; an area without such paths can go missing unnoticed.
 */
export const areas = [
  accounts,
  agreements,
  help,
  payPasswords,
  profiles,
  signIn,
  smsSwitches,
  certificates,
  investors,
  sections,
  carousels,
  displays,
  siteMenus,
  team,
  portal,
  companies,
  jobPosts,
  resumes,
  jobAds,
  deliveries,
  demands,
  supplies,
  news,
  homes,
  lessons,
  courseOrders,
  holdings,
  fans,
  learningPlans,
  catalogue,
  studio,
  teaching,
  directories,
  courseFigures,
  marketing,
  relations,
  checkIns,
  comments,
  goods,
  mallTypes,
  shops,
  chat,
  friends,
  autoReplies,
  search,
  visits,
  memberRights,
  addresses,
  carts,
  delivery,
  invoices,
  orders,
  orderLists,
  orderSteps,
  afterSale,
  pickupFees,
  invoiceAnswers,
  payments,
  menus,
  projectClasses,
  projects,
  innovations,
  investorBoard,
  favourites,
  pointsEntries,
  prizes,
  draw,
  receipts,
  documents,
  otherSites,
  sharedPages,
  videos,
  versions,
  shopClasses,
  fareTemplates,
  merchantGoods,
  pickupApplications,
  shopRecords,
  figures,
  specNames,
  review,
  steering,
  bills,
  cashOut,
  memberships,
  posts,
  envelopes,
  articles,
  reports,
  hallClasses,
  purchaseMembers,
  referrals,
  purchaseRecords,
] as const satisfies readonly Area[]

/**
 * Each is a bare type parameter, so the conditional runs for each area of the union separately and
 * joins the results; an entry that doesn't match adds never, which is nothing. Say Path is 'a' |
 * 'b' | 'c' and the areas handle 'a' and 'c'. Exclude leaves 'b', so the record needs a property b
 * that {} lacks, and the error names the path. Once 'b' is handled too, no key is left and {}
 * fits. It works one way: a handled path that Path doesn't contain raises no error here.
 */
type CallsOf<Each> = Each extends Area<infer Paths> ? keyof Paths : never
/** Doesn't compile while a call that the client declares has no handler. */
export const unanswered: Record<Exclude<Path, CallsOf<(typeof areas)[number]>>, never> = {}
