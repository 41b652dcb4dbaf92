import './native.css'

const duration = 2000

/** The phone's own notice stands above the page and belongs to no screen. */
export function showNativeToast(text: string) {
  document.querySelector('.native-toast')?.remove()
  const notice = document.createElement('div')
  notice.className = 'native-toast'
  notice.textContent = text
  document.body.append(notice)
  setTimeout(() => notice.remove(), duration)
}
