/*
 * Opens the course screens through app.open with fixed parameter names; openLesson takes the
 * publisher's number and type from teacherOf and hands them to openCourse, so both lead to the
 * same screen.
 */
import type { App } from '@/core/app'
import type { Taught } from './calls'
import { teacherOf } from './lesson'

/** Opens a course of a person (0) or a company (1). */
export const openCourse = (app: App, courseId: string, publisherNo: string, publisherType: 0 | 1) =>
  app.open('userCoursesDetail', { Id: courseId, UserId: publisherNo, UserType: publisherType })

export function openLesson(app: App, lesson: Taught & { courseId: string }) {
  const { no, kind } = teacherOf(lesson)
  return openCourse(app, lesson.courseId, no, kind)
}

export const createLesson = (app: App) => app.open('coursesCreate', { Id: 0 })
