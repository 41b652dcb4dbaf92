import type { Area } from './platform'
import { accounts } from './accounts'
import { steering } from './steering'

export const areas: Area[] = [steering, accounts]
