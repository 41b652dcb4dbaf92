import type { App } from '@/shell/app'
import type { Reply } from '@/shell/reply'

export interface Feedback {
  id: string
  title: string
  feedback: string
  /** Only tells whether there are pictures. */
  images: string
  /** The platform's answer, once it is processed. */
  reply: string
  feedbackDate: number
}

/** 0 pending, 1 processed */
export type FeedbackState = 0 | 1

export const queryFeedback = (
  app: App,
  form: { userId: string; state: FeedbackState; page: number } | { id: string },
) => app.post<Reply<Feedback>>('/sysFeedback/query', form)
