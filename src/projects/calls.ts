import type { Owned, Page, Reply } from '@/core/reply'

type Text = string | null | undefined

/** The company or the person that publishes; the contact only comes for those who may know it. */
export type Publisher = Owned<
  { createDate?: number | string | null; remarks?: Text; linker?: Text; phone?: Text; email?: Text },
  { mainBusiness?: Text; remarks?: Text; realName?: Text; usrTel?: Text; email?: Text }
>

/** What the reader has left on a record; missing when he hasn't. */
interface Marked {
  usrThumbsRecord?: { recordId: string } | null
  usrCollection?: object | null
}

/** A round of financing that is over. */
export interface RoundRecord {
  id: string
  financingDate: number | string
  /** Its place in `financingCount`. */
  stockNum: number | string
  /** Whole ten thousands: "500万". */
  amt?: string
  investor: string
}

export interface MemberRecord {
  id: string
  teamName: string
  teamPosition: string
  teamIntroduction: string
  teamImage: string
}

/** A project that seeks money, in a list. */
export interface ProjectRecord extends Publisher {
  id: string
  projectName: string
  /** File name of the cover. */
  projectImg: Text
  /** Class and sub-class, joined by a blank. */
  industryTypeName: string
  createTime: number | string
  /** 1: everybody sees it. */
  state: number | string
}

export interface ProjectDetail extends ProjectRecord, Marked {
  industryTypeId: string
  /** Markup. */
  remarks: string
  evolve: string
  stockNum: number | string
  fiAmt: string
  /** 1: the public board lists it. */
  isChain: number | string
  /** File names, joined by commas. */
  image: Text
  projectVideo: Text
  /** The business plan: "size_token_name". */
  proposal: Text
  browerQty: number
  userProjectInvestorList?: RoundRecord[] | null
  userProjectTeamList?: MemberRecord[] | null
}

/** An R&D demand in a list. */
export interface InnovationRecord extends Publisher {
  innovateId: string
  innovateTitle: string
  innovateCoverImg: Text
  patentTypeName: string
  /** YYYY-MM-DD hh:mm:ss */
  createTime: string
  /** 1: everybody sees it. */
  isOpen: number | string
}

export interface InnovationDetail extends InnovationRecord, Marked {
  patentTypeId: string
  /** Markup. */
  innovateContent: string
  /** What the publisher says of himself. */
  remarks: Text
  isChain: number | string
  innovateImg: Text
  innovateVideo: Text
  browerQty: number
  /** How many offer money, and how many want to do the work. */
  investNum: number
  developmentNum: number
  /** Whether the reader is one of them. */
  invest: number | string
  development: number | string
}

/** Somebody offers money for an R&D demand (state 0), or to do the work. */
interface ApplicationRecord extends Publisher {
  id: string
  state: number | string
  investor: string
  inIphone: string
  email: Text
  createDat: string
}

interface Account {
  companyNo?: string
  craftsmanId?: string
}

interface ProjectForm extends Account {
  upd_file_Bp?: File | File[]
  upd_file_video?: File | File[]
  /** A project that is changed: names of its video and its plan, kept, new or empty. */
  id?: string
  videoStr?: string
  bpStr?: string
  upd_file_image?: File | File[]
  /** Names of the pictures that stay. */
  imgName: string
  upd_file_logo?: File
  projectName: string
  remarks: string
  evolve: string
  stockNum: string | number
  fiAmt: string
  industryTypeId: string
  industryTypeName: string
  isChain: 0 | 1
  /** JSON of the new rounds and members, whose pictures go in the same order. */
  investorStrList?: string
  teamHeadImage?: File[]
  teamStrList?: string
}

interface InnovationForm {
  innovate_video?: File | File[]
  companyNo?: string
  usrNo?: string
  innovateId?: string
  strVideo?: string
  innovate_img?: File | File[]
  strImage: string
  innovate_cover_img?: File
  innovateTitle: string
  innovateContent: string
  patentTypeId: string
  patentTypeName: string
  remarks: string
  isChain: 0 | 1
}

declare module '@/core/calls' {
  interface Calls {
    /** The number of a class by its name. */
    '/y1004/getPatentTypeId'(form: { patentName: string }): { id?: string | null } | null

    '/userProject/queryNew'(
      form: { searchText1: string; page: number } & (
        Account | { addr: string; state: 1; is_chain: 1; industryTypeId: string }
      ),
    ): Page<ProjectRecord>
    '/userProject/queryUserProject'(form: Account & { id: string }): Reply<{ data: ProjectDetail }>
    '/userProject/insert'(form: ProjectForm): Reply
    '/userProject/updateState'(form: { state: 0 | 1; id: string }): Reply
    '/userProject/delete'(form: { id: string }): Reply
    '/userProject/deleteProjectTeam'(form: { id: string }): Reply
    '/userProject/deleteProjectInvestor'(form: { id: string }): Reply

    '/usrInnovate/query'(
      form: { searchText: string; page: number } & (
        { companyNo?: string; usrNo?: string } | { usrAddress: string; isOpen: 1; isChain: 1; patentTypeId: string }
      ),
    ): Page<InnovationRecord>
    '/usrInnovate/queryUsrInnovate'(form: Account & { id: string }): Reply<{ data: InnovationDetail }>
    '/usrInnovate/insert'(form: InnovationForm): Reply
    '/usrInnovate/updateIsOpen'(form: { isOpen: 0 | 1; id: string }): Reply
    '/usrInnovate/delete'(form: { id: string }): Reply
    /** The own ones that have got applications. */
    '/usrInnovate/querySend'(form: {
      searchText: string
      companyNo?: string
      usrNo?: string
      page: number
    }): Page<InnovationRecord>

    '/userProjectItem/insert'(
      form: Account & {
        id: string
        inIphone: string
        investor: string
        email: string
        state: 0 | 1
        /** 1 a person, 2 a company */
        investorClassify: 1 | 2
      },
    ): Reply
    '/userProjectItem/query'(form: { id: string; page: number }): Page<ApplicationRecord>
    /** Marks the applications to a demand as read; `size` is how many were new. */
    '/userProjectItem/updateUserProject'(form: { id: string }): Reply<{ size: number }>

    /** A business plan for an investor. */
    '/usrInvestItem/insert'(
      form: Account & { incestId: string; upd_file_Bp: File; telephone: string; contacts: string },
    ): Reply
  }
}
