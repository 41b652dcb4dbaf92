import type { App } from '@/shell/app'

/** Opens a course of a person (0) or a company (1). */
export function openCourse(app: App, courseId: string, publisherNo: string, publisherType: 0 | 1) {
  app.storage.set('userCoursesDetailId', courseId)
  app.storage.set('userCoursesDetailUserId', publisherNo)
  app.storage.set('userCoursesDetailUserType', publisherType)
  void app.push('userCoursesDetail')
}
