import type { Check } from './checks'
import type { Keyboard } from './rows'

/** A short text that is asked for beside others. */
export interface TextField<Name extends string = string> {
  name: Name
  label: string
  /** "请输入" and the label, when it isn't given. */
  placeholder?: string
  keyboard?: Keyboard
  /** Grows with a long text. */
  lines?: boolean
  /** What an empty field is answered with, its prompt by default; false accepts it. */
  missing?: string | false
  checks?: readonly Check[]
}
