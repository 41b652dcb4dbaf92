/*
 * Keeps one investment profile per account, with its cases and team members, and moves it through
 * review. submit creates or updates the profile, then addRows and keepPictures fill in its lists
 * and pictures, and the state is settled last. reviewInvestors passes or refuses whatever is in
 * review. Rows leave a profile through forget, since a new submission appends to the lists and
 * does not replace them.
 */
import { accountNo, answering, done, newNumber, refuse, type Area, type Call } from '../platform'
import { findCompany, findPerson } from '../records/account/accounts'
import { findInvestor, type Investor } from '../records/certification/investors'
import { applicationStates } from '../reviews'
import { midnightOf } from '../times'

const { refused, inReview, passed } = applicationStates

/** Decides on those that wait, of one account or of all; a cause refuses them. */
export function reviewInvestors({ form, db }: Call) {
  const waiting = db.investors.filter(
    investor => investor.authenticationState === inReview && (!form.ownerNo || accountNo(investor) === form.ownerNo),
  )
  for (const investor of waiting) investor.authenticationState = form.cause ? refused : passed
  return waiting.length
}

/** Takes a case or a member out of its profile. */
function forget(
  { form, db, caller }: Pick<Call<{ id: string }>, 'form' | 'db' | 'caller'>,
  list: 'listCase' | 'listTeam',
) {
  // Form values are text while row ids are numbers, so the id is converted before comparing.
  const id = Number(form.id)
  // The profile must belong to the caller as well as hold the row, so another account's id is
  // answered like an unknown one.
  const investor = db.investors.find(
    profile => caller.owns(accountNo(profile)) && profile[list].some(row => row.id === id),
  )
  // Undefined means that no profile matched; a matching profile holds the row, so the index cannot
  // be -1.
  const at = investor?.[list].findIndex(row => row.id === id)
  if (at === undefined) return refuse('记录不存在')
  investor![list].splice(at, 1)
  return done()
}

function addRows({ form, uploads, db, platform }: Call, investor: Investor) {
  for (const { project, stockNum, speciality, investTime } of JSON.parse(form.usrCaseStr || '[]')) {
    const time = midnightOf(investTime)
    investor.listCase.push({ id: newNumber(db), project, stockNum, speciality, investTime: time })
  }
  const heads = uploads('headImage')
  // Pictures are paired with members by position: the third member takes the third uploaded
  // headImage.
  for (const [at, { usrName, position, profile }] of JSON.parse(form.teamStr || '[]').entries()) {
    const usrImage = platform.files.save('durazad/usrCraftsman/image', [heads[at]!])
    investor.listTeam.push({ id: newNumber(db), usrName, position, profile, usrImage })
  }
}

/**
 * Upload part to the profile field that keeps the saved path and the folder used for companies.
 */
const folders = {
  input_image: ['cardImage', 'usrCompany/businessLicense'],
  id_images_front: ['idImagesFront', 'usrCompany/IDCard'],
  id_images_verso: ['idImagesVerso', 'usrCompany/IDCard'],
} as const

function keepPictures({ uploads, platform }: Call, investor: Investor) {
  for (const [part, [field, folder]] of Object.entries(folders)) {
    const files = uploads(part)
    const place = investor.organType ? folder : 'usrCraftsman/IDCard'
    // A part without files leaves the earlier picture in place, so an update needs to send just
    // what changed.
    if (files.length) investor[field] = platform.files.save(`durazad/${place}`, files)
  }
}

/**
 * The texts that must be filled in, by organType: 0 for persons, 1 for companies.
 */
const texts = {
  0: ['usrName', 'companyName', 'position', 'address', 'speciality'],
  1: ['companyName', 'address', 'speciality', 'cardType', 'cardMunber', 'owner', 'userCardid', 'telephone'],
} as const

function submit(call: Call) {
  const { form, uploads, db } = call
  const organType = form.organType === '1' ? 1 : 0
  const owner = organType ? findCompany(db, form.companyNo!) : findPerson(db, form.craftsmanId!)
  const stored = findInvestor(db, accountNo(form))
  if (!owner?.remarks || texts[organType].some(field => !form[field])) return refuse('资料不完整')
  // An update must name the stored id and a first submission must name none. With profile 7
  // stored, an empty id is refused, and so is 8.
  if (stored ? String(stored.id) !== form.id : form.id) return refuse('每个账号只能有一份投资资料')
  // A person sends one picture, a company all three; this holds for the first submission only.
  const pictures = organType ? Object.keys(folders) : ['input_image']
  if (!stored && pictures.some(part => !uploads(part).length)) return refuse('请上传证件图片')
  // A profile in review stays unchanged until reviewInvestors has decided on it.
  if (stored?.authenticationState === inReview) return refuse('正在审核中')

  const investor = stored ?? {
    id: newNumber(db),
    organType,
    authenticationState: inReview,
    ...(organType ? { companyNo: form.companyNo } : { craftsmanId: form.craftsmanId }),
    listCase: [],
    listTeam: [],
  }
  if (!stored) db.investors.push(investor)
  for (const field of texts[organType]) Object.assign(investor, { [field]: form[field] })
  addRows(call, investor)
  keepPictures(call, investor)
  // A company that has passed keeps its state unless reCheck is '1'. Persons and refused companies
  // go back into review with every update.
  const staysPassed = organType && investor.authenticationState === passed && form.reCheck !== '1'
  if (!staysPassed) investor.authenticationState = inReview
  return done()
}

export const investors = {
  calls: answering({
    '/usrInvestType/queryAuditState'({ form, db }) {
      const investor = findInvestor(db, accountNo(form))
      return done({ data: investor ? { authenticationState: investor.authenticationState } : null })
    },
    '/usrInvestType/insert': call => submit(call as unknown as Call),
    '/usrCase/delete': call => forget(call, 'listCase'),
    '/usrInvestTeam/delete': call => forget(call, 'listTeam'),
  }),
} satisfies Area
