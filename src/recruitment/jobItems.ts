/*
 * Brings posts and ads into one shape, so that a feed can show both alike. jobOf supplies what
 * they share, postItem and wantedItem add the rest, and open takes the record's id to its detail
 * page.
 */
import { jobAge, regionText } from '@/chain/texts'
import type { App } from '@/core/app'
import type { JobPost, JobWanted } from './calls'
import { experienceOffered, experienceSince, isPartTime, payText, schoolingText } from './texts'

/** A post or an ad in the industry home's feeds. */
export interface JobItem {
  id: string
  title: string
  pay: string
  isPartTime: boolean
  company?: string
  tags: string[]
  age: string
  open: () => Promise<void>
}

const jobOf = (job: JobPost | JobWanted) => ({ id: job.id, pay: payText(job), isPartTime: isPartTime(job) })

export const postItem = (app: App, post: JobPost): JobItem => ({
  ...jobOf(post),
  title: post.posiName,
  company: post.usrCompany?.companyNameCn ?? '',
  tags: [regionText(post.city), schoolingText(app, post.education), experienceOffered(post)].filter(Boolean),
  age: jobAge(post.createDate),
  open: () => app.open('recruitDetail', { Id: post.id }),
})

/**
 * An ad may lack its resume; ?. then passes undefined on, and filter(Boolean) drops tags that come
 * back empty. Ads leave company unset.
 */
export const wantedItem = (app: App, { usrResume: resume, ...ad }: JobWanted): JobItem => ({
  ...jobOf(ad),
  title: ad.jobWantedTitle,
  tags: [regionText(ad.workArea), schoolingText(app, resume?.education), experienceSince(resume?.startWorkDate)].filter(
    Boolean,
  ),
  age: jobAge(ad.publishDate),
  open: () => app.open('jobhuntDetail', { Id: ad.id }),
})
