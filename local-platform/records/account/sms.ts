/*
 * Puts each text at the head of the stored list and prints it; only the stored copy bears the
 * bracketed prefix.
 */
import type { Platform } from '../../platform'

interface Sms {
  mobileNo: string
  text: string
  time: number
}

declare module '../../platform' {
  interface Db {
    /** Texts sent, newest first. */
    sms: Sms[]
  }
}

export function sendSms(platform: Platform, mobileNo: string, text: string) {
  platform.db.sms.unshift({ mobileNo, text: `【Talvique】${text}`, time: platform.now() })
  platform.print(`SMS to ${mobileNo}: ${text}`)
}
