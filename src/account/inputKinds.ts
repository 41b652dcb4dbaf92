/** What a phone is told of an input: which keyboard suits it, and what it may fill in or keep. */
export const inputKinds = {
  /** The phone number that passwords are kept under. */
  account: { inputmode: 'numeric', autocomplete: 'username' },
  /** Without the country's code. */
  phone: { inputmode: 'numeric', autocomplete: 'tel-national' },
  /** Mostly a phone number, too, but not always. */
  alipay: { autocomplete: 'tel-national' },
  smsCode: { inputmode: 'numeric', autocomplete: 'one-time-code' },
  password: { type: 'password', autocomplete: 'current-password' },
  newPassword: { type: 'password', autocomplete: 'new-password' },
} as const

export type InputKind = keyof typeof inputKinds
