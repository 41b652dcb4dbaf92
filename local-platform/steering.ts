import type { Path } from '@/core/calls'
import { identityKeys, roles, type Role } from './demo'
import { moveAlong } from './orders/orderSteps'
import { done, refuse, type Area } from './platform'
import { shipPrizes } from './points/prizes'

/** They steer the platform in tests and demonstrations. */
export const steering = {
  pages: {
    '/local/late'({ form, platform }) {
      const { path = '', ms, status, answer, times } = form
      if (!platform.owns('GET', path)) return refuse(`No call is named ${path}`)
      platform.delays.push({
        path: path as Path,
        ms: Number(ms) || 0,
        status: Number(status) || undefined,
        answer: answer ? JSON.parse(answer) : undefined,
        times: Number(times) || 1,
      })
      return done()
    },
    '/local/cut'({ form, platform }) {
      platform.cut((Number(form.seconds) || 60) * 1000)
      return done()
    },
    /** Signs a demo account in; the answer is what that leaves in local storage. */
    '/local/identity'({ form, db, caller }) {
      const { role = '' } = form
      if (!Object.hasOwn(roles, role)) return refuse(`Roles: ${Object.keys(roles).join(', ')}`)
      caller.signIn(roles[role as Role].person)
      return done({ data: identityKeys(db, role as Role) })
    },
    '/local/signOut'({ caller }) {
      caller.endSession()
      return done()
    },
    /** For a phone that drops its cookies: its user has signed out. */
    '/local/forgetSession'({ caller }) {
      caller.signIn('')
      return done()
    },
    /** Without a number, won goods that wait for their parcel get it. */
    '/local/ship': ({ form: { orderNo }, platform }) => (orderNo ? moveAlong(platform, orderNo) : shipPrizes(platform)),
    '/local/reset'({ platform }) {
      platform.reset()
      return done()
    },
  },
} satisfies Area
