/*
 * Defines the four feeds of the industry home: vacancies, job seekers, supplies and purchase
 * demands. Each entry names the filters it offers and loads one page: `load` puts the chosen
 * values into the form of its endpoint, takes the rows from the answer and turns them into items
 * for display. The feeds keep no state; the choices and the page number come from the caller.
 */
import type { App } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { postItem, wantedItem, type JobItem } from '@/recruitment/jobItems'
import { demandItem, supplyItem, type NoticeItem } from './notices'

const prompts = { place: '城市', trade: '行业', title: '职称', part: '筛选', sort: '热度' }
/**
 * Derived from the prompts, so a new filter begins there, and `Chosen` then requires a value for
 * it.
 */
export type FilterName = keyof typeof prompts
export const promptOf = (name: FilterName) => prompts[name]

/** What is sent for each filter; empty without a choice. */
type Chosen = Record<FilterName, string>

interface Feed {
  text: string
  filters: readonly FilterName[]
  /** Columns for the order by date and by views. */
  sorts?: readonly [string, string]
  load(app: App, chosen: Chosen, page: number): Promise<(JobItem | NoticeItem)[]>
}

const chain = { state: 1, isChain: 1 } as const
const jobFilter = ({ settings }: App, { trade, title, part }: Chosen) => ({
  industryTypeName: settings.chainType + trade,
  intention: title,
  fullPartTime: part,
})

/** What the industry home lists below its menus. */
export const feeds: readonly Feed[] = [
  {
    text: '招聘',
    filters: ['place', 'trade', 'title', 'part'],
    async load(app, chosen, page) {
      const form = { address: chosen.place, ...jobFilter(app, chosen), page, ...chain }
      return rowsIn(await app.post('/compRecruit/querySearch', form)).map(post => postItem(app, post))
    },
  },
  {
    text: '求职',
    filters: ['place', 'trade', 'title', 'part'],
    // The place goes out as `workArea` here, and as `address` in the other feeds.
    async load(app, chosen, page) {
      const form = { workArea: chosen.place, ...jobFilter(app, chosen), page, ...chain }
      return rowsIn(await app.post('/usrJobWanted/querySearch', form)).map(ad => wantedItem(app, ad))
    },
  },
  {
    text: '供应',
    filters: ['place', 'trade', 'sort'],
    sorts: ['create_time', 'browse_qty'],
    async load(app, { place, trade, sort }, page) {
      const answer = await app.post('/userSupplyOrder/querySearch', {
        address: place,
        industryNameRest: app.settings.chainType + trade,
        sidx: sort,
        page,
        ...chain,
      })
      return rowsIn(answer).map(supply => supplyItem(app, supply))
    },
  },
  {
    text: '采购',
    filters: ['place', 'trade', 'sort'],
    sorts: ['t1.create_date', 't1.browse_qty'],
    // This endpoint takes the state and the industry mark as 'T', so the shared `chain` values
    // aren't used.
    async load(app, { place, trade, sort }, page) {
      const answer = await app.post('/userPurchaseOrders/queryType', {
        address: place,
        industryTypeName: app.settings.chainType + trade,
        sidx: sort,
        page,
        state: 'T',
        isChain: 'T',
      })
      return rowsIn(answer).map(demand => demandItem(app, demand, 'home'))
    },
  },
]
