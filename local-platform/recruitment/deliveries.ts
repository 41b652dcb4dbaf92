import type { CvDelivery } from '@/recruitment/calls'
import type { Area } from '../platform'
import { jobPosts } from './jobPosts'
import { resumes } from './resumes'

type OwnDelivery = Omit<CvDelivery, 'usrCompanyRecruit' | 'usrResume' | 'usrCompany'> & {
  /** When either side touched it last. */
  updateDate: number
}

declare module '../platform' {
  interface Db {
    cvDeliveries: OwnDelivery[]
  }
}

/** Resumes sent to posts, and the invitations that follow. */
export const deliveries = {
  needs: [jobPosts, resumes],
  seed(db) {
    db.cvDeliveries = []
  },
} satisfies Area
