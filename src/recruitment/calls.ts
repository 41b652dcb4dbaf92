import type { Page, Reply } from '@/core/reply'

type Text = string | null | undefined
/** Milliseconds, or the text of a day. */
type Time = number | string | null | undefined

/** What work brings. */
export interface Pay {
  /** Two bounds joined by a comma; one sum for part-time work. 0: to be agreed. */
  expectedSalary: string | number
  salaryUnit: string
  /** 1 full-time, 2 part-time */
  fullPartTime: string | number
}

/** A company as its posts and invitations name it. */
interface Employer {
  companyId: string
  companyNameCn: string
  /** A file in `img_url_126`. */
  companyLogo: Text
}

export interface JobPost extends Pay {
  id: string
  companyId: string
  posiName: string
  /** A job title, or "不限". */
  intention: string
  /** Years; 0 and 0 ask for none. */
  experienceMin?: string | number
  experienceMax?: string | number
  /** A value of `educationalLevelList`. */
  education: string | number
  fullPartTimeName: Text
  /** JSON: a list of {title}. */
  welfare: Text
  /** Plain text. */
  posiDesc: Text
  /** Region names from the top, joined by blanks. */
  city: Text
  address: Text
  toDate: Time
  /** 1: the chain lists it. */
  isChain: string | number
  industryTypeName: Text
  /** 1 public, 0 closed */
  state: string | number
  createDate: number
  /** Gone when the company is. */
  usrCompany?: Employer | null
}

/** A time at work (`itemType` 1), or at school. Months are "YYYY-MM", the last one may be "至今". */
export interface ResumeItem {
  id: string
  resumeId: string
  craftsmanId: string
  itemType: string | number
  companyName?: Text
  positionName?: Text
  workContent?: Text
  industryType?: Text
  workBegin?: Text
  workEnd?: Text
  schoolName?: Text
  education?: string | number | null
  educationName?: Text
  specialty?: Text
  studyBegin?: Text
  studyEnd?: Text
}

/** What isn't filled in yet is empty. */
export interface Resume {
  id: string
  craftsmanId: string
  resumeName: string
  usrName: Text
  /** 0 male */
  sex?: string | number | null
  birthdate?: Time
  age?: string | number | null
  education?: string | number | null
  startWorkDate?: Time
  phone?: Text
  email?: Text
  /** A file in `img_url_147`. */
  headImg?: Text
  /** The strengths, plain text. */
  skill?: Text
  /** JSON: a list of {text, isOption}. */
  jobTitle?: Text
  /** Two bounds joined by a comma; "0,0": to be agreed. */
  salary?: Text
  unit?: Text
  createDate: number | string
  usrResumeItemList?: ResumeItem[] | null
}

/** An ad of somebody who looks for work. */
export interface JobWanted extends Pay {
  id: string
  craftsmanId: string
  jobWantedTitle: string
  /** A job title, or "不限". */
  intention: string
  resumeId: string
  fullPartTimeName?: Text
  /** Region names from the top, joined by blanks. */
  workArea: Text
  /** Only for those entitled to it. */
  telephone?: Text
  isChain: string | number
  industryTypeName: Text
  /** 1 public, 0 closed */
  state: string | number
  publishDate: number
  /** Gone when the resume was deleted. */
  usrResume?: Resume | null
}

/** An ad as public lists have it; what its top lacks of the resume stands in that. */
interface JobWantedRecord extends JobWanted {
  education?: string | number | null
  startWorkDate?: Time
  skill?: Text
  /** Markup. */
  workHistory?: Text
  usrCraftsman?: { craftsmanId: string; usrName: string; headImg: Text } | null
}

/** An ad as its owner manages it, with the portrait of its resume. */
export interface OwnJobWanted extends Omit<JobWanted, 'usrResume'> {
  headImg?: Text
}

interface JobWantedForm {
  /** An existing ad that is changed. */
  id?: string
  craftsmanId: string
  jobWantedTitle: string
  intention: string
  resumeId: string | number
  fullPartTime: 1 | 2
  expectedSalary: string
  salaryUnit: string
  workArea: string
  telephone: string
  isChain: string | number
  /** Of a new ad. */
  state?: 0
  industryTypeName?: string
}

/** A resume sent to a post; the company's invitation to an interview and its answer stand on it. */
export interface CvDelivery {
  id: string
  craftsmanId: string
  companyId: string
  recruitId: string
  resumeId: string
  /** The post's name when the resume was sent. */
  posiName: string
  /** 0 sent, 1 seen, 2 invited, 3 invitation cancelled */
  state: string | number
  /** 0 not invited, 1 or 2 unanswered, 3 accepted, 4 declined */
  selfState: string | number
  deliveryDate: number
  interviewDate?: Time
  interviewAddress?: Text
  person?: Text
  interviewPhone?: Text
  interviewDetails?: Text
  /** Gone when the post, the resume or the company is. */
  usrCompanyRecruit?: JobPost | null
  usrResume?: Resume | null
  usrCompany?: Employer | null
}

/** An invitation in the shape of earlier days. */
export interface OldInvitation extends Omit<CvDelivery, 'usrCompany'> {
  usrCompanyPosi?: { posiName: string } | null
  usrRecruitItem?: { salaryMin: number; salaryMax: number; experienceMax?: number | null } | null
  usrCompany?: (Employer & { cityName?: Text }) | null
  usrCraftsman?: { educationName?: Text } | null
}

/** Only what is sent is changed. */
export interface ResumeForm {
  /** An existing resume that is changed. */
  id?: string
  craftsmanId?: string
  resumeName?: string
  usrName?: string
  sex?: string | number
  birthdate?: string
  age?: string | number
  education?: string | number
  startWorkDate?: string
  phone?: string
  email?: string
  headImage?: File
  skill?: string
  jobTitle?: string
  salary?: string
  unit?: string
}

type ResumeItemForm = Partial<Omit<ResumeItem, 'id' | 'resumeId' | 'itemType'>> & {
  /** An existing entry that is changed. */
  id?: string
  resumeId?: string
  itemType: '1' | '2'
}

interface JobPostForm extends Pay {
  /** An existing post that is changed. */
  id?: string
  /** A new one isn't public yet. */
  state?: 0
  /** Only while the post has none. */
  industryTypeName?: string
  posiName: string
  intention: string
  experienceMin: string | number
  experienceMax: string | number
  education: string | number
  welfare: string
  posiDesc: string
  city: string
  address: string
  /** YYYY-MM-DD */
  toDate: string
  isChain: string | number
  companyId: string
}

interface InvitationForm {
  /** YYYY-MM-DD hh:mm */
  interviewDate: string
  interviewAddress: string
  person: string
  interviewPhone: string
  interviewDetails: string
  id: string
  state: 2
  selfState: 1
}

interface JobFilter {
  industryTypeName: string
  intention: string
  fullPartTime: string
  page: number
  state: 1
  isChain: 1
}

declare module '@/core/calls' {
  interface Calls {
    '/usrJobTitle/queryList'(form: { industryName: string; state: 1 }): Reply<{ listData: { titleName: string }[] }>

    // job posts
    '/compRecruit/querySearch'(form: JobFilter & { address: string }): Page<JobPost>
    /** The company's own, the latest first. */
    '/compRecruit/query'(form: { page: number; searchText: string; companyId: string }): Page<JobPost>
    '/compRecruit/queryOne'(form: { id: string }): Reply<{ data: JobPost }>
    '/compRecruit/insertData'(form: JobPostForm): Reply
    '/compRecruit/updateState'(form: { state: 0 | 1; id: string }): Reply
    '/compRecruit/delete'(form: { id: string }): Reply
    '/usrJobWelfare/queryData'(form: { state: 1; sidx: 'isCommon' }): Reply<{ listData: { welfareName: string }[] }>
    '/usrJobWelfare/insert'(form: { state: 1; companyId: string; welfareName: string; isCommon: 1 }): Reply

    // resumes sent to posts, and the invitations that follow; some answer the bare record, or whether it is done
    '/usrCvDelivery/isCV'(form: { recruitId: string; craftsmanId: string }): boolean | Reply
    '/usrCvDelivery/sendCV'(form: {
      craftsmanId: string
      companyId: string
      posiName: string
      state: 0
      selfState: 0
      recruitId: string
      resumeId: string
    }): boolean
    /** Those received by a company, or sent by a person; the latest first. */
    '/usrCvDelivery/query'(form: {
      craftsmanId?: string
      companyId?: string
      state?: 0 | 2
      page: number
      sidx?: 'delivery_date'
      sord?: 'desc'
    }): Page<CvDelivery>
    /** The invitations of either side, the last touched first. */
    '/usrCvDelivery/queryUsrCvDelivery'(form: {
      craftsmanId?: string
      companyId?: string
      page: number
      sidx: 'update_date'
      sord: 'desc'
      state: 3
    }): Page<CvDelivery>
    '/usrCvDelivery/queryDetails'(form: { id: string }): CvDelivery | null
    '/usrCvDelivery/queryDetailsById'(form: { id: string }): CvDelivery | null
    '/usrCvDelivery/updateState'(form: { id: string; state: 1 }): Reply
    '/usrCvDelivery/sendJob'(form: InvitationForm | { id: string; state: 3 }): boolean
    '/usrCvDelivery/updateSelfState'(form: { id: string; selfState: 3 | 4 }): Reply

    // ads of those who look for work
    '/usrJobWanted/querySearch'(form: (JobFilter & { workArea: string }) | { id: string }): Page<JobWantedRecord>
    /** The own ones, all at once. */
    '/usrJobWanted/query'(form: { searchText: string; craftsmanId: string }): Page<OwnJobWanted>
    '/usrJobWanted/queryUsrJobWantedById'(form: {
      id: string
      companyNo?: string
      craftsmanId?: string
    }): JobWanted | null
    '/usrJobWanted/insertData'(form: JobWantedForm): Reply
    '/usrJobWanted/updateState'(form: { id: string; state: 0 | 1 }): Reply
    '/usrJobWanted/delete'(form: { id: string }): Reply

    // resumes
    '/usrResume/query'(form: { page: number; craftsmanId: string }): Page<Resume>
    /** All that a person can choose from. */
    '/usrResume/queryList'(form: { craftsmanId: string; state: 5 }): Reply<{ listData: Resume[] }>
    '/usrResume/queryOne'(form: { id: string }): Reply<{ data: Resume }>
    /** Gives the resume's number. */
    '/usrResume/insert'(form: ResumeForm): Reply<{ data: number | string }>
    '/usrResume/delete'(form: { id: string }): Reply
    '/usrResumeItem/queryOne'(form: { id: string }): Reply<{ data: ResumeItem }>
    '/usrResumeItem/insert'(form: ResumeItemForm): Reply
    '/usrResumeItem/delete'(form: { id: string }): Reply
    /** Steps of pay, the lowest first; `type` as `fullPartTime`. */
    '/usrJobSalary/queryList'(form: { type: 1 | 2; state: 1 }): Reply<{
      listData: { salary: number | string; unit: string }[]
    }>
  }
}
