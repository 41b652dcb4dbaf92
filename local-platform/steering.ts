import { done, type Area } from './platform'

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
    '/local/reset': ({ platform }) => {
      platform.reset()
      return done()
    },
  },
}
