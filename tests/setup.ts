import { beforeEach } from 'vitest'
import { watchConsole } from './console'
import './dom'

// Vue's devtools hook keeps every app it is told of.
Object.assign(globalThis, { __VUE_DEVTOOLS_GLOBAL_HOOK__: { emit() {} } })

beforeEach(watchConsole)
