/*
 * Opens an input panel for a name and hands the text to `store`, passing on the server's answer
 * together with the name.
 */
import { useApp } from '@/core/app'
import { isDone, type Reply } from '@/core/reply'
import { atMost } from '@/ui/forms/checks'
import { useInputPanel } from '@/ui/forms/useInputPanel'
import type { NameBook } from './book'

/** Asks for a name until the server has stored it, or the panel is left. */
export function useNameQuestion({ longest, words }: NameBook, tooLong = words.tooLong) {
  const app = useApp()
  const askText = useInputPanel()

  return async function askName<Answer extends Reply>(
    title: string,
    value: string,
    store: (name: string) => Promise<Answer>,
    called = words.entry,
  ) {
    // Set inside the panel's `store`, so it holds the answer of the last try by the time a name
    // comes back.
    let answer!: Answer
    const name = await askText({
      title,
      value,
      placeholder: `请输入${called}名称`,
      checks: [atMost(longest, `${tooLong},最多${longest}字`)],
      async store(text) {
        answer = await store(text)
        if (!isDone(answer)) app.$toast.show(answer.msg)
        // False keeps the panel open for another try, after the server's message was shown.
        return isDone(answer)
      },
    })
    return name ? { name, answer } : undefined
  }
}
