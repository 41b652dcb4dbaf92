import type { App } from '@/core/app'

/** Opens a course of a person (0) or a company (1). */
export const openCourse = (app: App, courseId: string, publisherNo: string, publisherType: 0 | 1) =>
  app.open('userCoursesDetail', { Id: courseId, UserId: publisherNo, UserType: publisherType })
