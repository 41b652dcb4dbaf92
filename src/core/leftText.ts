interface Question {
  title: string
  value?: string
}

/** A text over which the back key has closed a panel: it stands there again when the same is asked next. */
export function createLeftText() {
  let left: { title: string; value: string; text: string } | undefined

  return {
    keep({ title, value = '' }: Question, text: string): undefined {
      left = { title, value, text }
    },
    /** What a question begins with. */
    take({ title, value = '' }: Question) {
      const text = left?.title === title && left.value === value ? left.text : value
      left = undefined
      return text
    },
  }
}
