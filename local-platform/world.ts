import type { Clock, Db, Seed } from './platform'
import { seeds } from './seeds/seeds'

/** All tables, before anything is in them. */
const emptyTables = (): Db => ({
  lastCourseNo: 40_000,
  lastNumber: 100_000,
  lastOrderNo: 638_201_070_000,
  version: { childVersions: '1.0.0', cacheState: 'F' },
  cashOutCodes: {},
  checkIns: {},
  comments: {},
  companyCertificates: {},
  courseChannels: {},
  factoryOrdersSeen: {},
  feedStates: {},
  hallChannels: {},
  identityCards: {},
  likes: {},
  memberUntil: {},
  members: {},
  menuDescriptions: {},
  passwords: {},
  payPasswords: {},
  portalPictures: {},
  signInCodes: {},
  vipGifts: {},
  vipUntil: {},
  addresses: [],
  agreements: [],
  applications: [],
  articles: [],
  autoReplies: [],
  blocked: [],
  cart: [],
  chats: [],
  companies: [],
  contactPackages: [],
  courseClasses: [],
  courseFans: [],
  courseOrders: [],
  coursePackages: [],
  cvDeliveries: [],
  demands: [],
  envelopes: [],
  fareTemplates: [],
  favourites: [],
  feedback: [],
  friends: [],
  frozen: [],
  goods: [],
  goodsClasses: [],
  helpCategories: [],
  helpDocuments: [],
  holdings: [],
  innovations: [],
  investorPlans: [],
  investors: [],
  invoices: [],
  jobAds: [],
  jobPosts: [],
  jobWelfare: [],
  keptGoods: [],
  learningPlans: [],
  lessons: [],
  mainPictures: [],
  memberships: [],
  menus: [],
  messages: [],
  news: [],
  oldDemands: [],
  orders: [],
  people: [],
  pickupPoints: [],
  pointsEntries: [],
  portalMenu: [],
  portalTiles: [],
  posts: [],
  projects: [],
  reports: [],
  resumes: [],
  rightUses: [],
  rightsCards: [],
  sales: [],
  series: [],
  shopClasses: [],
  shops: [],
  sms: [],
  smsSwitches: [],
  specNames: [],
  stations: [],
  supplies: [],
  supplyOrders: [],
  teachingApplications: [],
  teamLinks: [],
  towns: [],
  unlocks: [],
  vipTypes: [],
  visits: [],
  wonPrizes: [],
})

/** Fills the tables, each seed after those that it builds on. */
export function seedWorld(seeds: readonly Seed[], clock: Clock) {
  const db = emptyTables()
  const sown = new Set<Seed>()
  function sow(seed: Seed) {
    if (sown.has(seed)) return
    seed.needs?.forEach(sow)
    seed.seed(db, clock)
    sown.add(seed)
  }
  seeds.forEach(sow)
  return db
}

/** The seeded world, built once for all tests of a worker; a clock that is set otherwise gets one of its own. */
let world: { time: number; db: Db } | undefined
const mayLag = 30_000

export function newWorld(clock: Clock) {
  const time = clock.now()
  if (!world || Math.abs(time - world.time) > mayLag) world = { time, db: seedWorld(seeds, clock) }
  return copyTables(world.db)
}

/** For rows of plain values; a general copy takes four times as long. */
function copyOf<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copyOf) as Value
  const copy = { ...value }
  for (const key in copy) if (typeof copy[key] === 'object') copy[key] = copyOf(copy[key])
  return copy
}

/** Each table is copied when it is first read: most tests need a few of them. */
function copyTables(seeded: Db) {
  const copy = {} as Db
  for (const [name, table] of Object.entries(seeded)) {
    const become = (value: unknown) =>
      Object.defineProperty(copy, name, { value, configurable: true, enumerable: true, writable: true })
    Object.defineProperty(copy, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = copyOf(table)
        become(value)
        return value
      },
      set: become,
    })
  }
  return copy
}
