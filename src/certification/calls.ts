import type { Page, Reply } from '@/core/reply'
import type { Publisher } from '@/projects/calls'

/** An investment that was made earlier. */
interface CaseRecord {
  id: string
  project: string
  /** The round, by its value in `financingCount`. */
  stockNum: string | number
  speciality: string
  investTime: number | string
}

/** Somebody who works for an investment institution. */
interface MemberRecord {
  id: string
  usrName: string
  position: string
  profile: string
  usrImage: string
}

/** What persons and institutions tell about themselves as investors. */
export interface InvestorProfile {
  id: string
  /** 5 in review, 10 passed, 0 refused. */
  authenticationState: number | string
  companyName?: string | null
  address?: string | null
  speciality?: string | null
  /** File name of the business card, or of the institution's certificate. */
  cardImage?: string | null
  listCase?: CaseRecord[] | null

  // persons
  usrName?: string | null
  position?: string | null

  // institutions
  cardType?: number | string | null
  cardMunber?: string | null
  /** The legal representative, with the identity card and its number. */
  owner?: string | null
  userCardid?: string | null
  telephone?: string | null
  idImagesFront?: string | null
  idImagesVerso?: string | null
  listTeam?: MemberRecord[] | null
}

/** An investor as others see him. */
interface InvestorRecord extends InvestorProfile, Publisher {
  /** 1: an institution. */
  organType: number | string
  companyNo?: string | null
  craftsmanId?: string | null
}

interface InvestorForm {
  id?: string
  /** As it was read. */
  authenticationState?: number | string
  input_image?: File
  companyName: string
  address: string
  speciality: string
  /** JSON of the new rows. */
  usrCaseStr?: string
}

interface PersonInvestorForm extends InvestorForm {
  organType: 0
  craftsmanId: string
  usrName: string
  position: string
}

interface InstitutionForm extends InvestorForm {
  organType: 1
  companyNo: string
  /** 1: what the authorities know has changed. */
  reCheck: 1 | ''
  cardType: string | number
  cardMunber: string
  id_images_front?: File
  id_images_verso?: File
  owner: string
  userCardid: string
  telephone: string
  /** Pictures of the new members, in their order. */
  headImage?: File[]
  teamStr?: string
}

declare module '@/core/calls' {
  interface Calls {
    /** Puts a person's identity card into review. */
    '/y1022/fileBatchUploadPublish'(form: {
      userCardid: string
      realName: string
      upd_file_IDCard_front?: File
      upd_file_IDCard_verso?: File
      craftsmanId: string
    }): 'success' | 'fail'
    /** Puts a company's certificate into review. */
    '/y1023/fileBatchUploadPublish'(form: {
      upd_file_businessLicense?: File
      cityName: string
      addr: string
      companyNameCn: string
      papers_type: string | number
      papers_num: string
      companyId: string
      id_images_front?: File
      id_images_varso?: File
      owner: string
      ownerTelphone: string
      papersNum: string
      auditState: 0
      stationType: 11
      registDate: string
    }): Reply

    '/usrInvestType/queryAuditState'(form: { craftsmanId?: string; companyNo?: string }): Reply<{
      data: Pick<InvestorProfile, 'authenticationState'> | null
    }>
    '/usrInvestType/queryIncestDetails'(form: {
      craftsmanId?: string
      companyNo?: string
      organType: 0 | 1
    }): Reply<{ data: InvestorRecord | null }>
    '/usrInvestType/query'(form: {
      searchText: string
      organType: 0 | 1
      page: number
      authenticationState: 10
    }): Page<InvestorRecord>
    '/usrInvestType/insert'(form: PersonInvestorForm | InstitutionForm): Reply
    '/usrCase/delete'(form: { id: string }): Reply
    '/usrInvestTeam/delete'(form: { id: string }): Reply
  }
}
