/*
 * Keeps the items of company sites and saves them a section at a time. A save goes in stages: each
 * entry of the sent JSON is matched to a stored station or a blank one, then its pictures are
 * counted and looked up, and only when all entries pass are files stored and stations changed. A
 * refusal therefore leaves the records as they were. The answer is read from the list afterwards,
 * so it carries the ids given to new items.
 */
import { namesIn } from '@/helpers/storedFiles'
import { areStored } from '../files'
import { answering, done, newNumber, refuse, type Area, type Db } from '../platform'
import { findCompany } from '../records/account/accounts'

export interface Station {
  stationId: string
  companyNo: string
  moduleNo: string
  stationType: number
  subtitle?: string
  productName?: string
  remarks?: string
  /**
   * File names without their folder, joined by commas when there are several.
   */
  imgName?: string
  productVideo?: string
  /** 0: only the company sees it. */
  state?: 0 | 1
}

declare module '../platform' {
  interface Db {
    /** The items of the companies' web sites. */
    stations: Station[]
  }
}

/** The template whose sites their companies edit section by section. */
export const editableTemplate = 'vazaduz1002'
const videoFolder = 'durazad/image/productVideo'
/** Folders of the pictures, and how many pictures a record may have, by kind. */
const kinds: Record<number, { folder?: string; pictures: number }> = {
  6: { folder: 'companyImage', pictures: 1 },
  1: { folder: 'mainProductsImage', pictures: 4 },
  3: { folder: 'honorImage', pictures: 1 },
  7: { folder: 'brandGuaranteeImage', pictures: 2 },
  5: { folder: 'applicationsImage', pictures: 1 },
  8: { pictures: 0 },
  9: { pictures: 0 },
  10: { pictures: 0 },
}
/**
 * Kinds without a folder get the bare path; they may have no pictures, so nothing is stored there.
 */
const folderOf = (name = '') => `durazad/usrCompanyStation/${name}`
/**
 * These two kinds are answered together after a save.
 */
const news = [8, 9]

interface Entry {
  updateImage: string
  fileName: string
  productVideo: string
  stationId: string
  companyId: string
  subtitle: string
  moduleNo: string
  stationType: string
  productName: string
  remarks: string
}

/**
 * Finds the station that an entry means. The result is undefined when the company, the template or
 * the kind doesn't fit, or when the id is unknown.
 */
function stationOf(db: Db, { stationId, companyId, moduleNo, stationType }: Entry) {
  const isKnown = findCompany(db, companyId) && moduleNo === editableTemplate && Number(stationType) in kinds
  if (!isKnown) return undefined
  const fields = { companyNo: companyId, moduleNo, stationType: Number(stationType) }
  // The text 'null' marks a new item. Its empty id tells the save to number it and add it to the
  // list.
  if (stationId === 'null') return { stationId: '', ...fields }
  // Company and kind must match as well as the id, so a save can't move an item to another
  // section.
  return db.stations.find(
    station =>
      station.stationId === stationId && station.companyNo === companyId && station.stationType === fields.stationType,
  )
}

/** The sections of company sites. */
export const sections = {
  calls: answering({
    '/compStation/queryUsrCompanyStationList': ({ form, db }) =>
      done({
        listData: db.stations.filter(
          ({ companyNo, moduleNo }) => companyNo === form.companyNo && moduleNo === form.moduleNo,
        ),
      }),
    /** Stores the items of one section, and answers with all that the section has then. */
    '/compStation/insertCompanyStation'({ form, uploads, db, platform, caller }) {
      // Missing data becomes an empty list, which is refused below.
      const entries = JSON.parse(form.jsonData || '[]') as Entry[]
      const stations = entries.map(entry => stationOf(db, entry))
      // One entry that has no station, or whose company isn't the caller's, refuses the whole
      // save.
      if (!entries.length || !stations.every(station => station && caller.owns(station.companyNo)))
        return refuse('保存失败')
      const pictures = entries.map(({ updateImage, fileName }) => ({
        kept: namesIn(updateImage),
        files: fileName ? uploads(fileName) : [],
      }))
      // Kinds that allow pictures need at least one. Kind 1 takes 1 to 4, so 3 kept and 2 new make
      // 5 and are refused; kind 8 allows 0 and so must have none. Kept names must also exist in
      // the folder of the kind.
      const isSound = pictures.every(({ kept, files }, index) => {
        const count = kept.length + files.length
        const { folder, pictures: most } = kinds[stations[index]!.stationType]!
        return areStored(platform.files, folderOf(folder), kept) && count <= most && count >= Math.min(most, 1)
      })
      if (!isSound) return refuse('保存失败')

      entries.forEach(({ subtitle, productName, remarks, productVideo }, index) => {
        const station = stations[index]!
        const { kept, files } = pictures[index]!
        const { folder } = kinds[station.stationType]!
        // Storing gives one text that may hold several names, already joined by commas, so it can
        // be joined to the kept ones, which come first.
        const added = files.length ? [platform.files.save(folderOf(folder), files)] : []
        const imgName = [...kept, ...added].join(',')
        Object.assign(station, { subtitle, productName, remarks, productVideo, imgName })
        // Numbers are given only here, after all checks, and in the order of the entries.
        if (!station.stationId) db.stations.push(Object.assign(station, { stationId: String(newNumber(db)) }))
      })
      // The first entry decides which section the answer shows.
      const { companyNo, moduleNo, stationType } = stations[0]!
      // Saving an item of kind 8 answers with the items of both 8 and 9; saving one of kind 3
      // answers with kind 3 alone.
      const saved = news.includes(stationType) ? news : [stationType]
      return done({
        listData: db.stations.filter(
          each => each.companyNo === companyNo && each.moduleNo === moduleNo && saved.includes(each.stationType),
        ),
      })
    },
    '/compStation/deleteUsrCompanyStationById'({ form, db, caller }) {
      const at = db.stations.findIndex(
        ({ stationId, companyNo }) => stationId === form.stationId && caller.owns(companyNo),
      )
      if (at < 0) return refuse('删除失败')
      db.stations.splice(at, 1)
      return done()
    },
    '/usrCenter/uploadfileName'({ form, uploads, platform }) {
      const files = uploads(form.fileName)
      if (form.filePath !== '173' || !files.length) return refuse('上传失败')
      // No station changes here: the answer gives just the stored names.
      return done({ data: platform.files.save(videoFolder, files) })
    },
  }),
} satisfies Area
