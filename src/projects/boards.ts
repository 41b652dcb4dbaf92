/*
 * Describes the public boards of projects and R&D demands in one shape, so that a page can pick
 * one by its route and treat both alike. `load` asks for one page by text, region and class, and
 * maps the differently named fields of the rows to common ones. `publishedBy` adds the publisher,
 * whose `no` and `kind` also go into `open` for the detail page. `create` opens the editor for a
 * new record, with the public board as its origin.
 */
import { cityText } from '@/chain/texts'
import type { App } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { fmtDate } from '@/helpers/dates'
import { firstPicture } from '@/helpers/storedFiles'
import { partyOf } from '@/services/party'
import type { Publisher } from './calls'
import { openInnovation, openProject } from './open'

interface BoardQuery {
  searchText: string
  /** Names from the province down, joined by blanks. */
  region: string
  classId: string
  page: number
}

/**
 * The city comes from the company if it has one, otherwise from the person's address. Both loaders
 * pass what is left of a row after taking out the fields they name.
 */
function publishedBy(app: App, record: Publisher) {
  const { no, kind, name } = partyOf(app, record)
  return { no, kind, owner: name, city: cityText(record.usrCompany?.cityName ?? record.usrCraftsman?.address) }
}

/** The public boards, by route. */
export const boards = {
  chainProjectList: {
    title: '项目',
    publish: '发布项目',
    findsMain: false,
    create: (app: App) => app.open('createProject', { Id: 0, Form: 'FormChain' }),
    async load(app: App, { searchText, region, classId, page }: BoardQuery) {
      // Both ones narrow the list to projects that everybody may see and that are meant for the
      // board. In a variable they widen to `number`, so the assertion below restores the literal
      // type that the call's form demands.
      const filters = { searchText1: searchText, addr: region, state: 1, is_chain: 1, page, industryTypeId: classId }
      const answer = await app.post('/userProject/queryNew', filters as typeof filters & { state: 1; is_chain: 1 })
      return rowsIn(answer).map(({ id, projectName, projectImg, industryTypeName, createTime, ...record }) => {
        const publisher = publishedBy(app, record)
        return {
          id,
          name: projectName,
          picture: firstPicture(app._const.img_url_117, projectImg),
          path: industryTypeName,
          date: fmtDate(createTime),
          ...publisher,
          open: () => openProject(app, id, publisher.no, publisher.kind),
        }
      })
    },
  },
  chainInnovateList: {
    title: '研发',
    publish: '发布产品研发',
    /** Also a class with others below it can be chosen. */
    findsMain: true,
    create: (app: App) => app.open('createInnovate', { Id: 0, Form: 'FormChain' }),
    async load(app: App, { searchText, region, classId, page }: BoardQuery) {
      const filters = { searchText, usrAddress: region, isOpen: 1, isChain: 1, page, patentTypeId: classId }
      const rows = rowsIn(await app.post('/usrInnovate/query', filters as typeof filters & { isOpen: 1; isChain: 1 }))
      // The date is cut from the text, "2024-05-06 10:00:00" giving "2024-05-06", and a record
      // without a time gets an empty one instead of breaking the list.
      return rows.map(({ innovateId: id, innovateTitle, innovateCoverImg, patentTypeName, createTime, ...record }) => {
        const publisher = publishedBy(app, record)
        return {
          id,
          name: innovateTitle,
          picture: firstPicture(app._const.img_url_156, innovateCoverImg),
          path: patentTypeName,
          date: (createTime ?? '').slice(0, 10),
          ...publisher,
          open: () => openInnovation(app, id, publisher.no, publisher.kind),
        }
      })
    },
  },
}
