/*
 * Takes applications to teach and decides on them. An account has one application, which moves
 * from inReview to passed or refused; only a refused one can be sent again, and it is then
 * overwritten in place. apply writes what reviewApplications later picks up, and the select call
 * shows it to its owner alone.
 */
import { accountNo, answering, done, ownerIn, refuse, type Area, type Call } from '../platform'
import { isCertified } from '../records/certification/certificates'
import { nextCourseNo, type Owned } from '../records/courses/lessons'
import { applicationStates, type ApplicationState } from '../reviews'

/** An account's application to teach. */
interface TeachingApplication extends Owned {
  id: string
  authenticationState: ApplicationState
  causeOfFailure: string
  /** What was entered, and the names of the pictures. */
  certificateImage?: string
  /**
   * Set only when a picture was uploaded, hence optional.
   */
  idImagesFront?: string
  idImagesVerso?: string
  certificateType?: string
  applicantTelephone?: string
  mechanismName?: string
  cityName?: string
  address?: string
  applicantName?: string
  cardMunber?: string
}

/**
 * Declaration merging gives the shared Db its table of applications.
 */
declare module '../platform' {
  interface Db {
    teachingApplications: TeachingApplication[]
  }
}

const { refused, inReview, passed } = applicationStates

/**
 * For each upload field: the field that keeps the picture's name, and the folder it goes to.
 */
const papers = {
  certificate_image: ['certificateImage', 'durazad/certification/images'],
  id_images_front: ['idImagesFront', 'durazad/course/idImagesFront'],
  id_images_verso: ['idImagesVerso', 'durazad/course/idImagesVerso'],
} as const

function apply(call: Call) {
  const { form, db, uploads, platform } = call
  const owner = ownerIn(call)
  const known = db.teachingApplications.find(each => each.owner === owner)
  // An application that waits or has passed blocks another one; the account must be certified
  // first.
  if (!owner || !isCertified(db, owner) || (known && known.authenticationState !== refused)) return refuse('提交失败')
  const pictures = Object.entries(papers).flatMap(([field, [name, folder]]) => {
    const [file] = uploads(field).filter(({ size }) => size > 0)
    // A picture that was not sent adds no entry, so a repeated application keeps its earlier one.
    // Texts are different: a missing one is overwritten with ''.
    return file ? [[name, platform.files.save(folder, [file])]] : []
  })
  const fields = ['applicantTelephone', 'certificateType', 'mechanismName', 'cityName', 'address', 'applicantName']
  const entered = Object.fromEntries([...fields, 'cardMunber'].map(field => [field, form[field] ?? '']))
  // State and cause are reset together, or the old reason for refusal would stay beside a waiting
  // application.
  const sent = { ...entered, ...Object.fromEntries(pictures), authenticationState: inReview, causeOfFailure: '' }
  if (known) Object.assign(known, sent)
  else db.teachingApplications.push({ id: nextCourseNo(db), owner, ...sent })
  return done()
}

/** Decides on those that wait; with a cause it refuses them. */
export function reviewApplications({ form, db }: Call) {
  const waiting = db.teachingApplications.filter(
    each => each.authenticationState === inReview && (!form.ownerNo || each.owner === form.ownerNo),
  )
  for (const application of waiting) {
    application.authenticationState = form.cause ? refused : passed
    application.causeOfFailure = form.cause ? `<div>${form.cause}</div>` : ''
  }
  // The number tells how many were decided on, 0 when none was waiting.
  return waiting.length
}

/** Applications to teach. */
export const teaching = {
  calls: answering({
    '/zrClassCertification/insertZrClassCertificationApp': call => apply(call as unknown as Call),
    '/zrClassCertification/selectZrClassCertification': ({ form, db, caller }) =>
      done({
        data: db.teachingApplications.find(({ owner }) => owner === accountNo(form) && caller.owns(owner)) ?? null,
      }),
  }),
} satisfies Area
