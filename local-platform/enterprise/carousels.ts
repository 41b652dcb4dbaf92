/*
 * Keeps the carousel pictures of persons and companies, and answers the calls that list, count,
 * save, hide and delete them. A picture belongs to an owner and a page, and the same selection by
 * that pair serves the lists, the count and the limit. Saving covers both new and changed
 * pictures, while hiding and deleting find a picture by its id and need a caller who owns it.
 */
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Call, type Db } from '../platform'
import { hasAccount } from '../records/account/accounts'

export interface MainPicture {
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

/**
 * The limit holds for one page of one owner, and hidden pictures count towards it.
 */
const mostOfPage = 5

interface PageForm {
  companyNo?: string
  craftsmanId?: string
  moduleNo: string
}

const picturesOf = (db: Db, form: PageForm) =>
  db.mainPictures.filter(({ owner, moduleNo }) => owner === accountNo(form) && moduleNo === form.moduleNo)

function remove({ form, db, caller }: Pick<Call<{ picId: string }>, 'form' | 'db' | 'caller'>) {
  // Somebody else's picture is treated like one that doesn't exist, so both give the same refusal.
  const at = db.mainPictures.findIndex(({ picId, owner }) => picId === form.picId && caller.owns(owner))
  if (at < 0) return refuse('删除失败')
  db.mainPictures.splice(at, 1)
  return done()
}

export const carousels = {
  calls: answering({
    '/durazadCommon/queryPicList': ({ form, db }) =>
      picturesOf(db, form).filter(({ state, isType }) => (!form.state || state) && (!form.isType || isType === 2)),
    '/usrMainPic/queryUsrMainPic'({ form, db }) {
      const pictures = picturesOf(db, form)
      // Without a page number the whole list comes back under rows.
      return form.page ? page(pictures, form) : done({ rows: pictures })
    },
    '/usrMainPic/queryUsrMainPicNum': ({ form, db }) =>
      done({ map: { mainPicNum: picturesOf(db, form).length, picNum: mostOfPage } }),
    '/y1022/queryMainPic'({ form, db }) {
      const data = db.mainPictures.find(({ picId }) => picId === form.picId)
      return data ? done({ data }) : refuse('图片不存在')
    },
    '/y1022/insertUsrMainPic'({ form, uploads, db, platform }) {
      const { companyNo, moduleNo, picId } = form
      const owner = accountNo(form)
      if (!hasAccount(db, owner)) return refuse('保存失败')
      const [file] = uploads('file')
      // The owner must match too, so an id from another account counts as unknown.
      const known = db.mainPictures.find(picture => picture.picId === picId && picture.owner === owner)
      // A change needs a picture that is known, a new one needs a file. A change without a file
      // keeps the stored path.
      if (picId ? !known : !file) return refuse('保存失败')
      // Only a picture that is new to the page is held to the limit. With 5 on the page, changing
      // one of them passes because its moduleNo stays the same; a sixth, or one moved from another
      // page, is refused.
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
      // This may move a known picture to another page, so it has to come after the limit was
      // checked.
      picture.moduleNo = moduleNo
      if (file) picture.picPath = platform.files.save(folder, [file])
      if (!known) db.mainPictures.push(picture)
      return done({ data: picture })
    },
    '/usrMainPic/updateState'({ form, db, caller }) {
      const picture = db.mainPictures.find(({ picId, owner }) => picId === form.id && caller.owns(owner))
      // Values other than '0' and '1' are refused, as anything else would otherwise be stored as 0
      // below.
      if (!picture || !['0', '1'].includes(form.state)) return refuse('更新失败')
      picture.state = form.state === '1' ? 1 : 0
      return done()
    },
    '/sysGeneralizeHistory/deleteUsrMainPic': remove,
    '/y1022/deleteMainPic': remove,
  }),
} satisfies Area
