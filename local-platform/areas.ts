import type { Area } from './platform'
import { accounts } from './accounts'
import { addresses } from './addresses'
import { agreements } from './agreements'
import { bills } from './bills'
import { carts } from './carts'
import { chat } from './chat'
import { checkIns } from './checkIns'
import { comments } from './comments'
import { delivery } from './delivery'
import { documents } from './documents'
import { goods } from './goods'
import { help } from './help'
import { homes } from './homes'
import { mallTypes } from './mallTypes'
import { invoices } from './invoices'
import { menus } from './menus'
import { orders } from './orders'
import { payments } from './payments'
import { sales } from './sales'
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
  homes,
  chat,
  addresses,
  delivery,
  invoices,
  sales,
  orders,
  carts,
  comments,
  bills,
  checkIns,
  payments,
  versions,
  documents,
]
