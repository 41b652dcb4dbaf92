import type { JobPost, JobWanted } from '@/recruitment/calls'
import type { Written } from '../../platform'

export interface OwnPost extends Omit<Written<JobPost>, 'usrCompany'> {
  companyId: string
}

declare module '../../platform' {
  interface Db {
    jobPosts: OwnPost[]
    jobAds: OwnAd[]
  }
}

export interface OwnAd extends Omit<Written<JobWanted>, 'usrResume'> {
  craftsmanId: string
}
