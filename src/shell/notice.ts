import { ref, type Ref } from 'vue'

export interface NoticeServices {
  /** Shows a plain text with one button that closes it. */
  noticeShow(text: string): void
  noticeHide(): void
  notice: Ref<string>
}

export function createNotice(): NoticeServices {
  const notice = ref('')
  return {
    notice,
    noticeShow: text => (notice.value = text),
    noticeHide: () => (notice.value = ''),
  }
}
