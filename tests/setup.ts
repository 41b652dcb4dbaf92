import { beforeEach, vi } from 'vitest'
import { watchConsole } from './console'
import './dom'

// Vue's devtools hook keeps every app it is told of.
Object.assign(globalThis, { __VUE_DEVTOOLS_GLOBAL_HOOK__: { emit() {} } })

// Nothing is painted here, so nothing waits for it.
vi.mock('@/helpers/painted', () => ({ painted: async () => {} }))

beforeEach(watchConsole)
