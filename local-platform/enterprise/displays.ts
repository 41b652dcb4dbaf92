/*
 * Serves the products, rooms and brief of companies on the first template. Products and rooms are
 * stations in the same list as the items of other templates, so edits go through a lookup that
 * accepts only this template's. Adding and updating share one step that checks the form, stores
 * the picture and answers with a code, by which adding decides whether to keep the new station. An
 * item has to be hidden before it can be deleted.
 */
import type { FormOf } from '@/core/calls'
import { finds } from '../finds'
import { answering, done, newNumber, page, refuse, type Area, type Call, type Db, type FieldsOf } from '../platform'
import { findCompany } from '../records/account/accounts'
import type { Station } from './sections'

export const firstTemplate = 'durazad1001'
/**
 * The keys are also the kinds of station that may be added here.
 */
const folders: Record<number, string> = { 1: 'mainProductsImage', 4: 'enterprisePicImage' }

const findDisplay = (db: Db, id: string) =>
  db.stations.find(({ stationId, moduleNo }) => stationId === id && moduleNo === firstTemplate)
/**
 * Optional fields may be absent from a station; here they become empty texts, and a state that was
 * never set becomes 1, which is shown.
 */
const recordOf = ({ productName = '', imgName = '', state = 1, ...station }: Station) => ({
  ...station,
  productName,
  imgName,
  state,
})

type Written = FieldsOf<FormOf<'/compStation/add'>>

function write({ form, uploads, platform }: Call<Written>, station: Station) {
  const [file] = uploads('file')
  // An update may come without a file, since the station already has a picture; a new station has
  // none and must bring one.
  if (!form.productName || (!file && !station.imgName)) return refuse('保存失败')
  station.productName = form.productName
  if (file) {
    station.imgName = platform.files.save(`durazad/usrCompanyStation/${folders[station.stationType]}`, [file])
  }
  return done()
}

/** What the home pages of the first template show of a company: its products, its rooms and its brief. */
export const displays = {
  calls: answering({
    '/y1006/getPageDataAll': ({ form, db }) =>
      page(
        db.stations
          .filter(
            ({ companyNo, moduleNo, stationType, productName }) =>
              companyNo === form.companyId &&
              moduleNo === form.moduleNo &&
              stationType === Number(form.stationType) &&
              finds(form.searchText, productName),
          )
          .map(recordOf),
        form,
      ),
    '/y1001/queryEnterprisePic': ({ form, db }) =>
      db.stations
        .filter(
          ({ companyNo, moduleNo, stationType, state }) =>
            companyNo === form.companyNo &&
            moduleNo === firstTemplate &&
            stationType === Number(form.stationType) &&
            state !== 0,
        )
        .flatMap(({ stationId, productName = '', imgName }) => (imgName ? { stationId, productName, imgName } : [])),
    '/compStation/queryProductsById'({ form, db }) {
      const station = findDisplay(db, form.stationId)
      // An unknown id, or one of another template, answers null and not a refusal.
      return station ? recordOf(station) : null
    },
    '/compStation/add'(call) {
      const { form, db } = call
      const stationType = Number(form.stationType)
      // A missing stationType becomes 0, which is no key of the folders, and is refused like any
      // unknown kind.
      if (!findCompany(db, form.companyId) || !(stationType in folders)) return refuse('保存失败')
      // Built outside the list, so that a refused form leaves no half-filled station behind.
      const station = {
        stationId: String(newNumber(db)),
        companyNo: form.companyId,
        moduleNo: firstTemplate,
        stationType,
      }
      const answer = write(call, station)
      // New items go to the front, and the lists keep that order.
      if (answer.code === 1) db.stations.unshift(station)
      return answer
    },
    '/compStation/updateProducts'(call) {
      const station = findDisplay(call.db, call.form.stationId)
      // The station must belong to the company that the form names; an unknown station fails the
      // same comparison.
      return station?.companyNo === call.form.companyId ? write(call, station) : refuse('保存失败')
    },
    '/compStation/updateState'({ form, db, caller }) {
      const station = findDisplay(db, form.id)
      if (!station || !caller.owns(station.companyNo) || !['0', '1'].includes(form.state)) return refuse('更新失败')
      station.state = form.state === '1' ? 1 : 0
      return done()
    },
    '/compStation/delete'({ form, db, caller }) {
      const station = findDisplay(db, form.id)
      // Only state 0 passes: a station whose state was never set counts as shown and must be
      // hidden first. An unknown station is refused here too.
      if (station?.state !== 0 || !caller.owns(station.companyNo)) return refuse('删除失败')
      // The lookup returns the very object in the list, so indexOf finds it.
      db.stations.splice(db.stations.indexOf(station), 1)
      return done()
    },
    '/y1012/editUsrCompanyCenter'({ form, db }) {
      const company = findCompany(db, form.companyId)
      if (!company) return refuse('保存失败')
      // A form without remarks clears the brief, because missing fields read as ''.
      company.remarks = form.remarks
      return done()
    },
  }),
} satisfies Area
