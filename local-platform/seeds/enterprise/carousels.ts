/*
 * Replaces the whole list of main pictures with those of the seeded members and of the platform.
 * The helpers build records per owner and module; the finished lists are joined in one array and
 * only then numbered, so `picId` is unique and follows the order written here.
 */
import type { MainPicture } from '../../enterprise/carousels'
import type { Seed } from '../../platform'

const firstTemplate = 'durazad1001'
const personsPage = 'duraZadUsr001'

export const carousels = {
  seed(db) {
    const picture = (owner: string, moduleNo: string, name: string, fields: Partial<MainPicture> = {}) => ({
      owner,
      moduleNo,
      picPath: `${name}.svg`,
      isType: 1 as const,
      picUrl: '',
      state: 1 as const,
      ...fields,
    })
    // Three pictures for three cases: a plain one, one of type 2 with a link, and one with state
    // 0.
    const usual = (owner: string, moduleNo: string, link: string) => [
      picture(owner, moduleNo, 'works-0'),
      picture(owner, moduleNo, 'works-1', { isType: 2, picUrl: link }),
      picture(owner, moduleNo, 'works-2', { state: 0 }),
    ]
    const works = (owner: string, moduleNo: string, ...names: string[]) =>
      names.map(name => picture(owner, moduleNo, `work-${name}`))
    // `zarn` takes ids 1 to 3 and 1001 takes 4 to 6; a row put in between shifts the ids after it.
    db.mainPictures = [
      ...['zarn', '1001'].flatMap(no => usual(no, personsPage, '/helpCenter')),
      ...['2001', '2002'].flatMap(no => usual(no, firstTemplate, '/purchasList')),
      ...works('1002', personsPage, 'press', 'mill'),
      ...works('2003', firstTemplate, 'measure', 'press'),
      ...works('2004', firstTemplate, 'mill', 'draw'),
      ...works('2002', 'vazaduz1002', 'hall-wide', 'press-wide', 'mill-wide'),
      // The platform's own, for its two purchase-and-supply halls.
      ...['fair', 'store', 'crane'].map(name => picture('', 'app079', `hall-${name}`)),
      ...['shift', 'trial', 'meet'].map(name => picture('', 'app008', `hall-${name}`)),
    ].map((each, index) => ({ picId: String(index + 1), ...each }))
  },
} satisfies Seed
