/*
 * Lets persons and companies edit what they say of themselves, upload their pictures, and publish
 * a new company. Edits run through one path: chosen picks the permitted fields from the form,
 * isSound checks their texts, and the result is copied onto the stored record. Name and review
 * checks come before the copy, so a refused edit leaves the record as it was. Publishing applies
 * the same checks to a fuller set of fields before it adds a record.
 */
import { chinaCityList } from '@/data/chinaCityList'
import { industryTypePicker } from '@/data/industryTypePicker'
import { checkMobile, verifyEmail, verifyInteger } from '@/helpers/validators'
import { drawAccountCode } from '../codes'
import { findByNames } from '../places'
import { answering, done, refuse, type Area, type Db } from '../platform'
import { companiesOf, findCompany, findPerson, isNameTaken, siteQuota, type Company } from '../records/account/accounts'
import { certificateOf } from '../records/certification/certificates'
import { hasMenu } from '../records/personal/menus'
import { nextAccountNo } from './accounts'

const personFields = [
  'usrName',
  'sex',
  'age',
  'address',
  'mainBusiness',
  'remarks',
  'openid',
  'email',
  'contactNumber',
  'signature',
] as const
const companyFields = [
  'companyNameCn',
  'owner',
  'registDate',
  'remarks',
  'cityName',
  'addr',
  'factoryNature',
  'webAddr',
  'mainBusiness',
  'subBusiness',
  'industryTypeName',
  'linker',
  'phone',
  'email',
  'fax',
  'wxAppid',
] as const
/** They can't change while a review runs, nor after it was passed. */
const reviewed = ['companyNameCn', 'owner', 'registDate', 'cityName'] as const
/**
 * Publishing tests these on the form itself and refuses when one is missing or empty. The number
 * fields cityCode and industryTypeId must come along with the names they belong to.
 */
const needed = ['companyNameCn', 'cityName', 'cityCode', 'mainBusiness', 'industryTypeName', 'industryTypeId'] as const

/**
 * Picks by presence, not by value: an absent field leaves the stored one alone, while an empty
 * text is passed on and overwrites it. Names outside the list are dropped, so { age: '30',
 * craftsmanId: '1001' } with personFields gives { age: '30' } and the account number can't be
 * changed through an edit.
 */
const chosen = <Name extends string>(names: readonly Name[], form: Partial<Record<Name, string>>) =>
  Object.fromEntries(names.filter(name => name in form).map(name => [name, form[name]])) as Partial<
    Record<Name, string>
  >

/**
 * Fields without an entry here are accepted as they come.
 */
const checks: Record<string, (text: string) => boolean> = {
  age: verifyInteger,
  email: verifyEmail,
  phone: checkMobile,
  contactNumber: checkMobile,
  // Places and industries are stored as names joined by single spaces, and the split names must be
  // found in the picker's data.
  address: text => !!findByNames(chinaCityList, text.split(' ')),
  cityName: text => !!findByNames(chinaCityList, text.split(' ')),
  industryTypeName: text => !!findByNames(industryTypePicker, text.split(' ')),
}
/**
 * A field without a check gives undefined, which ?? turns into true, while a failed check stays
 * false. With || instead, each failure would pass.
 */
const isSound = (fields: object) =>
  Object.entries(fields).every(([name, text]) => checks[name]?.(text as string) ?? true)

/**
 * Two records carry a state: the company itself and its certificate's station. '0' or '1' on
 * either one is enough to lock the fields; a company without a certificate gives undefined there,
 * which doesn't lock.
 */
const isInReviewOrPassed = (db: Db, { companyId, auditState }: Company) =>
  [auditState, certificateOf(db, companyId)?.station.auditState].some(state => state === '0' || state === '1')

/** What persons and companies say of themselves. */
export const profiles = {
  calls: answering({
    '/y1012/editUsrCraftsman'({ form, db }) {
      const person = findPerson(db, form.craftsmanId)
      const fields = chosen(personFields, form)
      if (!person) return refuse('用户不存在')
      // Refuses a name that was sent empty; a form without usrName gives undefined and passes.
      if (!isSound(fields) || fields.usrName === '') return refuse('资料有误')
      Object.assign(person, fields)
      // The key alone counts, whatever its value: sending it withdraws the request that
      // applyDestroy stored.
      if ('destroyDate' in form) person.destroyDate = ''
      if ('shareState' in form) person.shareState = Number(form.shareState)
      return done()
    },
    '/y1012/editUsrCompany'({ form, db }) {
      const company = findCompany(db, form.companyId)
      const fields = chosen(companyFields, form)
      if (!company) return refuse('企业不存在')
      if (!isSound(fields) || fields.companyNameCn === '') return refuse('资料有误')
      if (fields.companyNameCn && isNameTaken(db, fields.companyNameCn, company)) return refuse('企业名称已存在')
      // Sending one of these names is enough for a refusal while the company is locked, even with
      // an unchanged value, so clients must leave them out.
      if (reviewed.some(name => name in fields) && isInReviewOrPassed(db, company)) return refuse('认证信息无法修改')
      Object.assign(company, fields)
      if ('shareState' in form) company.shareState = Number(form.shareState)
      return done()
    },
    '/y1012/editUsrCraftsmanLogo'({ form, db, uploads, platform }) {
      const person = findPerson(db, form.craftsmanId)
      const headImg = platform.files.save('durazad/usrCraftsman/image', uploads('upd_file_craftsman_logo'))
      // An empty result from saving counts as a failure, and the old picture stays.
      if (!person || !headImg) return refuse('上传失败')
      person.headImg = headImg
      return done({ headImg })
    },
    '/y1012/editUsrCompanyLogoNew'({ form, db, uploads, platform }) {
      const company = findCompany(db, form.companyId)
      const companyLogo = platform.files.save('durazad/usrCompany/image', uploads('upd_file_company_logo_new'))
      if (!company || !companyLogo) return refuse('上传失败')
      company.companyLogo = companyLogo
      return done({ companyLogo })
    },

    '/usrCompany/updateCompanyModuleNo'({ form, db }) {
      const company = findCompany(db, form.companyId)
      if (!company || !hasMenu(db, form.moduleNo)) return refuse('操作失败')
      company.moduleNo = form.moduleNo
      return done()
    },

    '/usrCompany/queryCompanyName': ({ form, db }) =>
      done({ data: isNameTaken(db, form.companyName) ? { companyNameCn: form.companyName } : null }),
    '/y1004/getIndustryTypeId'({ form }) {
      const industry = findByNames(industryTypePicker, form.industryName.split(' '))
      return done({ data: industry ? { industryId: industry.value } : null })
    },
    async '/y1004/fileBatchUploadPublish'({ form, db, uploads, platform }) {
      const logo = uploads('upd_file_logo')
      const fields = chosen([...companyFields, 'cityCode', 'industryTypeId'], form)
      // Blank optional fields are dropped here, so they are neither checked nor stored as empty
      // texts.
      const sent = Object.fromEntries(Object.entries(fields).filter(([, text]) => text))
      if (!findPerson(db, form.craftsmanId) || !logo.length || needed.some(name => !form[name]) || !isSound(sent)) {
        return refuse('企业信息不完整')
      }
      if (isNameTaken(db, form.companyNameCn)) return refuse('企业名称已存在')
      // Counts the companies the person already has, so the one that would exceed the quota is
      // refused.
      if (companiesOf(db, form.craftsmanId).length >= siteQuota) return refuse('官网数量已达上限')
      const companyId = nextAccountNo(
        db.companies.map(company => company.companyId),
        20_260_001,
      )
      // Nothing is awaited between the name check and this push, so no other call can take the
      // name or the number in between. An empty lat spreads nothing, and lng is then left out too.
      // The moduleNo stays empty until updateCompanyModuleNo sets it.
      db.companies.push({
        ...(sent as Pick<Company, 'companyNameCn' | 'industryTypeName'>),
        ...(form.lat && { lat: Number(form.lat), lng: Number(form.lng) }),
        companyId,
        companyNo: companyId,
        companyLogo: platform.files.save('durazad/usrCompany/image', logo),
        craftsmanId: form.craftsmanId,
        parentCompanyId: findPerson(db, form.craftsmanId)?.parentCompanyId,
        moduleNo: '',
      })
      // The company has to be in the list by now, since it is looked up again to receive its code.
      findCompany(db, companyId)!.qrCode = await drawAccountCode(platform, companyId, true)
      return done({ data: { companyId } })
    },
  }),
} satisfies Area
