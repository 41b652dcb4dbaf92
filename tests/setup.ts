import { beforeEach, vi } from 'vitest'
import { watchConsole } from './console'
import './dom'

// Vue's devtools hook keeps every app it is told of.
Object.assign(globalThis, { __VUE_DEVTOOLS_GLOBAL_HOOK__: { emit() {} } })

// Vue keeps an event from handlers of the same millisecond. No finger is that quick, but a test is.
Object.assign(Event.prototype, { _vts: Infinity })

// Nothing is painted here, so nothing waits for it.
vi.mock('@/helpers/painted', () => ({ painted: async () => {} }))

beforeEach(watchConsole)
