/*
 * Holds the platform's one version record, which one call hands out and another replaces, and
 * answers a long text as the app's package.
 */
import { done, type Area } from './platform'

declare module './platform' {
  interface Db {
    version: { childVersions: string; cacheState: 'T' | 'F' }
  }
}

export const versions: Area = {
  seed(db) {
    db.version = { childVersions: '1.0.0', cacheState: 'F' }
  },
  calls: {
    '/sysDownload/versionsUpdate': ({ db }) => done({ data: db.version }),
    '/usrCenter/download/app/android': () => 'the new package '.repeat(100_000),
    /** Publishes a version: childVersions, and cacheState "T" to sign everybody out. */
    '/local/version': ({ form, db }) => {
      // Any cacheState but 'T' is stored as 'F', also when it is left out.
      db.version = { childVersions: form.childVersions, cacheState: form.cacheState === 'T' ? 'T' : 'F' }
      return done()
    },
  },
}
