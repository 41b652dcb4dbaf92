import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  resumesEditWorkHistory: ['resumeEntry', { isWork: true }],
  resumesEditEducationalHistory: ['resumeEntry', { isWork: false }],
}
