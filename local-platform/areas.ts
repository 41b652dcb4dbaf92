import type { Area } from './platform'
import { accounts } from './accounts'
import { agreements } from './agreements'
import { chat } from './chat'
import { documents } from './documents'
import { goods } from './goods'
import { help } from './help'
import { mallTypes } from './mallTypes'
import { menus } from './menus'
import { orders } from './orders'
import { payments } from './payments'
import { shops } from './shops'
import { signIn } from './signIn'
import { steering } from './steering'
import { versions } from './versions'

export const areas: Area[] = [
  steering,
  accounts,
  signIn,
  menus,
  agreements,
  help,
  shops,
  goods,
  mallTypes,
  chat,
  orders,
  payments,
  versions,
  documents,
]
