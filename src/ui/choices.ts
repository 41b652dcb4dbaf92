interface Choice<Value> {
  value: Value
  text?: string
  disabled?: boolean
  badge?: number
}

/** What can be chosen: a plain text stands for itself. */
export type Choices<Value> = readonly (Choice<Value> | (Value & string))[]

export const listChoices = <Value>(choices: Choices<Value>): Choice<Value>[] =>
  choices.map(choice => (typeof choice === 'string' ? { value: choice, text: choice } : choice))
