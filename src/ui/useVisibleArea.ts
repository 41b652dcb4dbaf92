import { onScopeDispose, shallowRef, type StyleValue } from 'vue'

const filled = ({ height, offsetTop }: VisualViewport): StyleValue => ({
  height: `${height}px`,
  transform: `translateY(${offsetTop}px)`,
})

/**
 * A style that keeps a screen, or what `styleFor` is for, within what the keyboard leaves free: some web views lay the
 * keyboard over the page and push the page up instead of making it smaller.
 */
export function useVisibleArea(styleFor = filled) {
  const style = shallowRef<StyleValue>()
  const area = window.visualViewport
  if (!area) return style

  function follow() {
    // While the user has magnified the page it is larger than what can be seen, too.
    const isCovered = area!.scale === 1 && window.innerHeight - area!.height > 1
    style.value = isCovered ? styleFor(area!) : undefined
  }

  const end = new AbortController()
  for (const event of ['resize', 'scroll']) area.addEventListener(event, follow, { signal: end.signal })
  onScopeDispose(() => end.abort())
  follow()
  return style
}
