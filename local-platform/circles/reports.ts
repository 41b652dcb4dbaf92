/*
 * Takes in abuse reports, checks them and stores each one once per reporter and subject, with its
 * pictures kept as files.
 */
import { answering, done, refuse, type Area } from '../platform'

interface Report {
  reportType: string
  detailed: string
  /** The picture's names, joined by commas. */
  images: string
  reportUsrNo: string
  /** What is reported, and its kind. */
  reportId: string
  entityType: string
}

declare module '../platform' {
  interface Db {
    reports: Report[]
  }
}

/**
 * The reportType that can't go without a written reason; '1' to '6' may leave it empty.
 */
const needsWords = '7'

/** What users report as abuse. */
export const reports = {
  calls: answering({
    '/sysReport/insertSysReport'({ form, uploads, db, platform, caller }) {
      const { reportType, detailed, reportUsrNo, reportId, entityType } = form
      if (!caller.owns(reportUsrNo) || !reportId || !/^[1-7]$/.test(reportType)) return refuse('举报失败')
      if (reportType === needsWords && !detailed) return refuse('请填写举报原因')
      // The kind is compared as well as the id, so the same id under another entityType is a new
      // report.
      const isKnown = db.reports.some(
        report =>
          report.reportUsrNo === reportUsrNo && report.reportId === reportId && report.entityType === entityType,
      )
      if (isKnown) return refuse('你已举报过，请等待处理', 2)
      // Saved only after all checks, so a refused or repeated report leaves no files behind.
      const images = platform.files.save('durazad/sysReport/image', uploads('report_image'))
      db.reports.push({ reportType, detailed, images, reportUsrNo, reportId, entityType })
      return done()
    },
  }),
} satisfies Area
