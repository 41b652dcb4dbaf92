/*
 * Copies text to the phone's clipboard and tells the outcome in a toast, as a failed write is
 * turned into false instead of rejecting.
 */
import type { App } from './app'

interface ClipboardServices {
  copyContent(text: string): void
}

declare module './app' {
  interface App extends ClipboardServices {}
}

export const createClipboard = (app: App): ClipboardServices => ({
  async copyContent(text) {
    const isCopied = await app.phone.clipboard.write(text).then(
      () => true,
      () => false,
    )
    app.$toast.show(isCopied ? '复制成功' : '复制失败')
  },
})
