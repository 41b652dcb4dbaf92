/*
 * Reads feedback: a page of one user's entries by state, or a single one by id.
 */
import type { App } from '@/core/app'
import type { FeedbackState } from './calls'

export const queryFeedback = (
  app: App,
  form: { userId: string; state: FeedbackState; page: number } | { id: string },
) => app.post('/sysFeedback/query', form)
