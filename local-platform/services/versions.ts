/*
 * Tells clients which version is current, offers a package to download and lets a developer
 * publish another version through a local page. All of it rests on the one version record in the
 * database.
 */
import { answering, done, refuse, type Area } from '../platform'

declare module '../platform' {
  interface Db {
    version: { childVersions: string; cacheState: 'T' | 'F' }
  }
}

/**
 * 16 characters repeated 100,000 times make 1.6 MB.
 */
const newPackage = new Blob(['the new package '.repeat(100_000)], { type: 'application/vnd.android.package-archive' })

export const versions = {
  calls: answering({
    '/sysDownload/versionsUpdate': ({ db }) => done({ data: db.version }),
  }),

  pages: {
    '/usrCenter/download/app/android': () => newPackage,
    /** Publishes a version: childVersions, and cacheState "T" to sign everybody out. */
    '/local/version'({ form: { childVersions, cacheState }, db }) {
      if (!childVersions) return refuse('A version has childVersions')
      // Any cacheState but "T" becomes "F", also when it is left out.
      db.version = { childVersions, cacheState: cacheState === 'T' ? 'T' : 'F' }
      return done()
    },
  },
} satisfies Area
