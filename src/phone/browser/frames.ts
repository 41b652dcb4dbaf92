import type { PageWindowOptions } from '../phone'

/** Pages of another origin keep their address and their links to themselves. */
function documentOf(frame: HTMLIFrameElement) {
  try {
    return frame.contentDocument
  } catch {
    return null
  }
}

/**
 * Pages one over the other. Each page opened by a link gets a frame of its own, since a frame that moves on
 * leaves its steps in the history of the client.
 */
export function createFrames({ id, address, intercept, onLoad }: PageWindowOptions) {
  const element = document.createElement('div')
  element.className = 'frames'

  function add(): HTMLIFrameElement {
    const frame = document.createElement('iframe')
    frame.name = `${id}-${element.childElementCount}`
    frame.title = id
    frame.allowFullscreen = true
    frame.addEventListener('load', () => {
      const page = documentOf(frame)
      if (page?.URL === 'about:blank') return
      page?.addEventListener('click', followLink)
      page?.addEventListener('submit', event => ((event.target as HTMLFormElement).target = add().name))
      onLoad?.(page?.URL ?? '')
    })
    element.append(frame)
    return frame
  }

  function followLink(event: MouseEvent) {
    const link = (event.target as Element).closest('a')
    if (!link?.href || event.defaultPrevented) return
    if (!intercept) link.target = add().name
    else {
      event.preventDefault()
      intercept(link.href)
    }
  }

  add().src = address
  return {
    element,
    back() {
      if (element.childElementCount < 2) return false
      element.lastElementChild!.remove()
      return true
    },
  }
}
