import type { Platform } from '../../platform'
import { nameOf } from '../account/accounts'

/** Tells an account that another one did something that concerns it. */
export function sendNotice(platform: Platform, to: string, mType: string, from: string) {
  platform.notify(to, { mType, content: '', friendNo: to, sendUserName: nameOf(platform.db, from) })
}
