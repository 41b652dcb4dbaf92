import { accounts, findCompany, findPerson } from '../account/accounts'
import { newNumber } from '../numbers'
import { answering, done, page, refuse, type Area, type Call, type Db } from '../platform'

interface MainPicture {
  picId: string
  owner: string
  /** The page that it belongs to. */
  moduleNo: string
  picPath: string
  /** 2: a linked picture. */
  isType: 1 | 2
  picUrl: string
  state: 0 | 1
}

declare module '../platform' {
  interface Db {
    /** Pictures of the carousels on home pages and company sites. */
    mainPictures: MainPicture[]
  }
}

const firstTemplate = 'durazad1001'
const personsPage = 'duraZadUsr001'
const mostOfPage = 5

interface PageForm {
  companyNo?: string
  craftsmanId?: string
  moduleNo: string
}

function picturesOf(db: Db, { companyNo, craftsmanId, moduleNo }: PageForm) {
  const owner = companyNo || craftsmanId
  return db.mainPictures.filter(picture => picture.owner === owner && picture.moduleNo === moduleNo)
}

function remove({ form, db, caller }: Pick<Call<{ picId: string }>, 'form' | 'db' | 'caller'>) {
  const at = db.mainPictures.findIndex(({ picId, owner }) => picId === form.picId && caller.owns(owner))
  if (at < 0) return refuse('删除失败')
  db.mainPictures.splice(at, 1)
  return done()
}

export const carousels = {
  needs: [accounts],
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
    const usual = (owner: string, moduleNo: string, link: string) => [
      picture(owner, moduleNo, 'works-0'),
      picture(owner, moduleNo, 'works-1', { isType: 2, picUrl: link }),
      picture(owner, moduleNo, 'works-2', { state: 0 }),
    ]
    const works = (owner: string, moduleNo: string, ...names: string[]) =>
      names.map(name => picture(owner, moduleNo, `work-${name}`))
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

  calls: answering({
    '/durazadCommon/queryPicList': ({ form, db }) =>
      picturesOf(db, form).filter(({ state, isType }) => (!form.state || state) && (!form.isType || isType === 2)),
    '/usrMainPic/queryUsrMainPic'({ form, db }) {
      const pictures = picturesOf(db, form)
      return form.page ? page(pictures, form) : done({ rows: pictures })
    },
    '/usrMainPic/queryUsrMainPicNum': ({ form, db }) =>
      done({ map: { mainPicNum: picturesOf(db, form).length, picNum: mostOfPage } }),
    '/y1022/queryMainPic'({ form, db }) {
      const data = db.mainPictures.find(({ picId }) => picId === form.picId)
      return data ? done({ data }) : refuse('图片不存在')
    },
    '/y1022/insertUsrMainPic'({ form, uploads, db, platform }) {
      const { companyNo, craftsmanId, moduleNo, picId } = form
      const owner = companyNo || craftsmanId
      if (!findCompany(db, owner) && !findPerson(db, owner)) return refuse('保存失败')
      const [file] = uploads('file')
      const known = db.mainPictures.find(picture => picture.picId === picId && picture.owner === owner)
      if (picId ? !known : !file) return refuse('保存失败')
      if (known?.moduleNo !== moduleNo && picturesOf(db, form).length >= mostOfPage) return refuse('图片数量已满')

      const folder = `durazad/usrMainPic/${companyNo ? 'usrCompanyImage' : 'usrCraftsmanImage'}`
      const picture = known ?? {
        picId: String(newNumber(db)),
        owner,
        moduleNo,
        picPath: '',
        isType: 1,
        picUrl: '',
        state: 1,
      }
      picture.moduleNo = moduleNo
      if (file) picture.picPath = platform.files.save(folder, [file])
      if (!known) db.mainPictures.push(picture)
      return done({ data: picture })
    },
    '/usrMainPic/updateState'({ form, db, caller }) {
      const picture = db.mainPictures.find(({ picId, owner }) => picId === form.id && caller.owns(owner))
      if (!picture || !['0', '1'].includes(form.state)) return refuse('更新失败')
      picture.state = form.state === '1' ? 1 : 0
      return done()
    },
    '/sysGeneralizeHistory/deleteUsrMainPic': remove,
    '/y1022/deleteMainPic': remove,
  }),
} satisfies Area
