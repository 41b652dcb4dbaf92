import type { Layers } from './layers'

/** The mask takes every touch, every key and the back key while it is shown. */
export interface MaskServices {
  maskShow(caption?: string): void
  maskHide(): void
  /** Shows the mask while the work runs, whatever its outcome. */
  withMask<T>(caption: string, work: () => Promise<T>): Promise<T>
}

declare module './app' {
  interface App extends MaskServices {}
}

export function createMask(page: Document, layers: Layers): MaskServices {
  let timer: ReturnType<typeof setInterval> | undefined
  let maskCount = 1
  let lower: (() => void) | undefined

  function step() {
    const dots = page.querySelectorAll<HTMLElement>('.mask .circleAll')
    dots.forEach((dot, index) => dot.classList.toggle('lit', index + 1 === maskCount))
    maskCount = (maskCount % 5) + 1
  }

  /** Without it the keyboard could send a form twice. */
  const freeze = (isFrozen: boolean) => page.querySelector('#app')?.toggleAttribute('inert', isFrozen)

  function maskShow(caption?: string) {
    const layer = page.querySelector<HTMLElement>('.mask')!
    timer ??= setInterval(step, 100)
    layer.querySelector('.maskTiele')!.textContent = caption && caption !== 'undefined' ? caption : '正在加载'
    layer.hidden = false
    freeze(true)
    lower ??= layers.raise('mask', () => {})
  }

  function maskHide() {
    clearInterval(timer)
    timer = undefined
    page.querySelector<HTMLElement>('.mask')?.setAttribute('hidden', '')
    freeze(false)
    lower?.()
    lower = undefined
  }

  async function withMask<T>(caption: string, work: () => Promise<T>) {
    maskShow(caption)
    try {
      return await work()
    } finally {
      maskHide()
    }
  }

  return { maskShow, maskHide, withMask }
}
