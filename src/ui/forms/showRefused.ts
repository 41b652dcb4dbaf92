/** Brings what a refusal is about into view, where it glows for a moment; toasts keep off it meanwhile. */
export function showRefused(element?: HTMLElement) {
  if (!element) return
  element.scrollIntoView?.({ behavior: 'smooth', block: 'start' })
  element.classList.remove('refused')
  void element.offsetWidth
  element.classList.add('refused')
  // Else it would glow again whenever the form comes back into view.
  const calmDown = () => element.classList.remove('refused')
  element.addEventListener('animationend', calmDown, { once: true })
  element.addEventListener('animationcancel', calmDown, { once: true })
}
