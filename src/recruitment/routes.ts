/*
 * Maps six page names onto three screens, each used by two pages that differ only in the flag
 * handed over with it.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  resumesEditWorkHistory: ['resumeEntry', { isWork: true }],
  resumesEditEducationalHistory: ['resumeEntry', { isWork: false }],
  recruitCenterList: ['receivedResumes', { isCentre: true }],
  recruitResumesList: ['receivedResumes', { isCentre: false }],
  recruitInterviewInviteList: ['invitations', { isRecruiter: true }],
  jobhuntInterviewInviteList: ['invitations', { isRecruiter: false }],
}
