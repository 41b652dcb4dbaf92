import { accounts } from './account/accounts'
import { agreements } from './account/agreements'
import { help } from './account/help'
import { certificates } from './certification/certificates'
import { investors } from './certification/investors'
import { companies } from './chain/companies'
import { demands } from './chain/demands'
import { news } from './chain/news'
import { portal } from './chain/portal'
import { supplies } from './chain/supplies'
import { articles } from './circles/articles'
import { posts } from './circles/posts'
import { catalogue } from './courses/catalogue'
import { fans } from './courses/fans'
import { holdings } from './courses/holdings'
import { learningPlans } from './courses/learningPlans'
import { lessons } from './courses/lessons'
import { marketing } from './courses/marketing'
import { studio } from './courses/studio'
import { carousels } from './enterprise/carousels'
import { sections } from './enterprise/sections'
import { team } from './enterprise/team'
import { goods } from './mall/goods'
import { offers } from './mall/offers'
import { shops } from './mall/shops'
import { storeOf1001 } from './mall/storeOf1001'
import { acquaintances } from './messaging/acquaintances'
import { autoReplies } from './messaging/autoReplies'
import { cardTalk } from './messaging/cardTalk'
import { chat } from './messaging/chat'
import { friends } from './messaging/friends'
import { strangers } from './messaging/strangers'
import { visits } from './messaging/visits'
import { addresses } from './orders/addresses'
import { invoiceAnswers } from './orders/invoiceAnswers'
import { orders } from './orders/orders'
import { favourites } from './personal/favourites'
import { menus } from './personal/menus'
import { pointsEntries } from './points/entries'
import { pointsGoods } from './points/goods'
import { prizes } from './points/prizes'
import { innovations } from './projects/innovations'
import { investorBoard } from './projects/investorBoard'
import { projects } from './projects/projects'
import { hallClasses } from './purchase-supply/hallClasses'
import { purchaseMembers } from './purchase-supply/members'
import { referrals } from './purchase-supply/referrals'
import { deliveries } from './recruitment/deliveries'
import { jobAds } from './recruitment/jobAds'
import { jobPosts } from './recruitment/jobPosts'
import { resumes } from './recruitment/resumes'
import { fareTemplates } from './shop/fareTemplates'
import { merchantGoods } from './shop/merchantGoods'
import { pickupPoints } from './shop/pickupPoints'
import { specNames } from './shop/specNames'
import { bills } from './wallet/bills'
import { memberships } from './wallet/memberships'

/** What there is when the platform starts. */
export const seeds = [
  accounts,
  agreements,
  help,
  certificates,
  investors,
  companies,
  demands,
  news,
  portal,
  supplies,
  articles,
  posts,
  catalogue,
  fans,
  holdings,
  learningPlans,
  lessons,
  marketing,
  studio,
  carousels,
  sections,
  team,
  goods,
  offers,
  shops,
  storeOf1001,
  acquaintances,
  autoReplies,
  cardTalk,
  chat,
  friends,
  strangers,
  visits,
  addresses,
  invoiceAnswers,
  orders,
  favourites,
  menus,
  pointsEntries,
  pointsGoods,
  prizes,
  innovations,
  investorBoard,
  projects,
  hallClasses,
  referrals,
  purchaseMembers,
  deliveries,
  jobAds,
  jobPosts,
  resumes,
  fareTemplates,
  merchantGoods,
  pickupPoints,
  specNames,
  bills,
  memberships,
]
