/*
 * Keeps people's resumes and the items inside them, and lists the salaries to choose from. Items
 * live in usrResumeItemList of their resume and carry its id and owner, so a request for an item
 * finds it across the resumes first and then goes back to the resume that holds it. Lookups return
 * the stored objects themselves, so assigning to a result already saves it. Changes are allowed to
 * the craftsman who owns the resume; reading one is also open to companies it was sent to.
 */
import type { Resume } from '@/recruitment/calls'
import { answering, done, newNumber, page, refuse, type Area, type Caller, type Db, type Written } from '../platform'

interface StoredResume extends Written<Resume> {
  craftsmanId: string
  createDate: number
}

declare module '../platform' {
  interface Db {
    /** With their items. */
    resumes: StoredResume[]
  }
}

/**
 * Both sides are compared as text, because an id may be a number here and text in a form.
 */
export const findResume = (db: Db, id: string | number) => db.resumes.find(resume => String(resume.id) === String(id))
/** The resumes of a person, for himself alone; newest first. */
const ownResumes = (db: Db, caller: Caller, no: string) =>
  db.resumes
    .filter(({ craftsmanId }) => craftsmanId === no && caller.owns(craftsmanId))
    .sort((one, other) => other.createDate - one.createDate)
/**
 * Searches a flattened copy of the lists. The item is the stored one, but removing it needs the
 * list of its own resume.
 */
const findItem = (db: Db, id: string) =>
  db.resumes.flatMap(({ usrResumeItemList }) => usrResumeItemList ?? []).find(item => String(item.id) === id)

/**
 * What a form may set on a resume. The id, owner and creation date are left out, so that a request
 * can't overwrite them.
 */
const fieldsToKeep = [
  'resumeName',
  'usrName',
  'sex',
  'birthdate',
  'age',
  'education',
  'startWorkDate',
  'phone',
  'email',
  'skill',
  'jobTitle',
  'salary',
  'unit',
] as const
/**
 * itemType is missing here because it is set when an item is made and stays the same on later
 * edits.
 */
const itemFields = [
  'companyName',
  'positionName',
  'workContent',
  'industryType',
  'workBegin',
  'workEnd',
  'schoolName',
  'education',
  'educationName',
  'specialty',
  'studyBegin',
  'studyEnd',
] as const

/** The fields that came, also empty ones. */
const sentOf = (form: object, fields: readonly string[]) =>
  Object.fromEntries(Object.entries(form).filter(([name]) => fields.includes(name)))

/**
 * Type 1 runs 0, 4500, then 6000 to 20000 in steps of 1000 (15 values), then four larger ones.
 * Type 2 is paid by the day; a request with another type gets list 1.
 */
const salaries = {
  1: [0, 4500, ...Array.from({ length: 15 }, (_, at) => 6000 + 1000 * at), 22_000, 25_000, 28_000, 30_000],
  2: [0, 180, 200, 300, 350, 400, 500, 800, 1000],
}

/** What people say of themselves to find work. */
export const resumes = {
  calls: answering({
    '/usrResume/query': ({ form, db, caller }) => page(ownResumes(db, caller, form.craftsmanId), form),
    '/usrResume/queryList': ({ form, db, caller }) => done({ listData: ownResumes(db, caller, form.craftsmanId) }),
    '/usrResume/queryOne'({ form, db, caller }) {
      const resume = findResume(db, form.id)
      // Its owner reads it, and the companies that he has sent it to.
      const isEntitled =
        resume &&
        (caller.owns(resume.craftsmanId) ||
          db.cvDeliveries.some(({ resumeId, companyId }) => resumeId === resume.id && caller.owns(companyId)))
      // A missing resume and one that the caller may not read get the same answer.
      return isEntitled ? done({ data: resume }) : refuse('简历不存在')
    },
    '/usrResume/insert'({ form, db, caller, uploads, platform }) {
      if (!caller.craftsmanId) return refuse('请先登录')
      let resume = form.id ? findResume(db, form.id) : undefined
      // An id that finds nothing is refused, so it never starts a new resume.
      if (form.id && (!resume || resume.craftsmanId !== caller.craftsmanId)) return refuse('简历不存在')
      if (!resume) {
        if (!form.resumeName) return refuse('简历名称不能为空')
        // The empty names are placeholders that the assignment below fills with what was sent.
        resume = {
          id: newNumber(db),
          craftsmanId: caller.craftsmanId,
          resumeName: '',
          usrName: '',
          createDate: platform.now(),
          usrResumeItemList: [],
        }
        db.resumes.push(resume)
      }
      Object.assign(resume, sentOf(form, fieldsToKeep))
      const portrait = uploads('headImage')
      // Without an upload the earlier portrait stays.
      if (portrait.length) resume.headImg = platform.files.save('durazad/usrResume/image', portrait)
      return done({ data: resume.id })
    },
    '/usrResume/delete'({ form, db, caller }) {
      const resume = findResume(db, form.id)
      if (!resume || resume.craftsmanId !== caller.craftsmanId) return refuse('简历不存在')
      db.resumes.splice(db.resumes.indexOf(resume), 1)
      return done()
    },

    '/usrResumeItem/queryOne'({ form, db, caller }) {
      const item = findItem(db, form.id)
      return item && item.craftsmanId === caller.craftsmanId ? done({ data: item }) : refuse('记录不存在')
    },
    '/usrResumeItem/insert'({ form, db, caller }) {
      const item = form.id ? findItem(db, form.id) : undefined
      // For a known item its own resumeId goes before the form's, so ownership is checked on the
      // resume that really holds it.
      const resume = findResume(db, item?.resumeId ?? form.resumeId)
      if (!resume || resume.craftsmanId !== caller.craftsmanId || (form.id && !item)) return refuse('简历不存在')
      const fields = sentOf(form, itemFields)
      if (item) Object.assign(item, fields)
      else {
        // A resume without a list gets one stored on it; a loose array would lose the new item.
        const items = (resume.usrResumeItemList ??= [])
        const { craftsmanId } = caller
        items.unshift({ id: newNumber(db), resumeId: resume.id, craftsmanId, itemType: form.itemType, ...fields })
      }
      return done()
    },
    '/usrResumeItem/delete'({ form, db, caller }) {
      const item = findItem(db, form.id)
      // The resume's own array is needed here, as splicing the flattened copy would remove
      // nothing.
      const items = findResume(db, item?.resumeId ?? '')?.usrResumeItemList
      if (!item || !items || item.craftsmanId !== caller.craftsmanId) return refuse('记录不存在')
      items.splice(items.indexOf(item), 1)
      return done()
    },

    '/usrJobSalary/queryList': ({ form }) =>
      done({
        listData: salaries[form.type === '2' ? 2 : 1].map(salary => ({
          salary,
          unit: form.type === '2' ? '元/天' : '元',
        })),
      }),
  }),
} satisfies Area
