import { identityKeys, roles, type Role } from './demo'
import { done, refuse, type Area } from './platform'

/** Calls that no server has: they steer the platform in tests and demonstrations. */
export const steering: Area = {
  calls: {
    '/local/late': ({ form, platform }) => {
      platform.delays.push({
        path: form.path,
        ms: Number(form.ms) || 0,
        status: Number(form.status) || undefined,
        answer: form.answer ? JSON.parse(form.answer) : undefined,
        times: Number(form.times) || 1,
      })
      return done()
    },
    '/local/cut': ({ form, platform }) => {
      platform.cut((Number(form.seconds) || 60) * 1000)
      return done()
    },
    /** The texts that sign-in leaves in local storage for a demo account. */
    '/local/identity': ({ form, db }) => {
      if (!Object.hasOwn(roles, form.role)) return refuse(`Roles: ${Object.keys(roles).join(', ')}`)
      return done({ data: identityKeys(db, form.role as Role) })
    },
    '/local/reset': ({ platform }) => {
      platform.reset()
      return done()
    },
  },
}
