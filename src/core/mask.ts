import { watch } from 'vue'
import type { App } from './app'

/** The mask takes every touch, every key and the back key while it is shown. */
interface MaskServices {
  maskShow(caption?: string): void
  maskHide(): void
  /** Adds to its text how much of an upload has left the phone. */
  maskProgress(share: number): void
  /** Shows the mask while the work runs, but never over a question or a notice of its. */
  withMask<T>(caption: string, work: () => T | Promise<T>): Promise<T>
}

declare module './app' {
  interface App extends MaskServices {}
}

/** Quicker answers see nothing of the mask: it would only cost them time. */
const boxDelay = 400
/** Masks that follow each other within this time are painted as one; see .mask in base.css. */
const pause = 300
/** Closing the page to the keyboard costs a quick answer more than it takes to come. */
const keysDelay = 100

export function createMask(app: App, page: Document): MaskServices {
  let painting: ReturnType<typeof setTimeout> | undefined
  let dots: ReturnType<typeof setInterval> | undefined
  let removal: ReturnType<typeof setTimeout> | undefined
  let freezing: ReturnType<typeof setTimeout> | undefined
  let maskCount = 1
  let holders = 0
  let lower: (() => void) | undefined

  const layer = () => page.querySelector<HTMLElement>('.mask')

  function step() {
    const all = page.querySelectorAll<HTMLElement>('.mask .circleAll')
    all.forEach((dot, index) => dot.classList.toggle('lit', index + 1 === maskCount))
    maskCount = (maskCount % 5) + 1
  }

  function paint() {
    layer()?.classList.add('painted')
    dots = setInterval(step, 100)
  }

  /** Without it the keyboard could send a form twice. */
  const freeze = (isFrozen: boolean) => page.querySelector('#app')?.toggleAttribute('inert', isFrozen)

  function maskShow(caption?: string) {
    const mask = layer()!
    clearTimeout(removal)
    painting ??= setTimeout(paint, boxDelay)
    mask.querySelector('.maskTiele')!.textContent = caption && caption !== 'undefined' ? caption : '正在加载'
    mask.hidden = false
    mask.classList.remove('passing')
    freezing ??= setTimeout(freeze, keysDelay, true)
    lower ??= app.layers.raise('mask', () => {})
  }

  function fade() {
    layer()?.classList.add('passing')
    clearTimeout(removal)
    removal = setTimeout(() => {
      clearTimeout(painting)
      clearInterval(dots)
      painting = undefined
      layer()?.classList.remove('painted')
      layer()?.setAttribute('hidden', '')
    }, pause)
    clearTimeout(freezing)
    freezing = undefined
    freeze(false)
    lower?.()
    lower = undefined
  }

  function maskHide() {
    holders = 0
    fade()
  }

  function maskProgress(share: number) {
    const caption = layer()!.querySelector('.maskTiele')!
    caption.textContent = `${caption.textContent.replace(/ \d+%$/, '')} ${Math.floor(share * 100)}%`
  }

  async function withMask<T>(caption: string, work: () => T | Promise<T>) {
    holders++
    maskShow(caption)
    // A question takes the mask's place until it is answered, a notice for good.
    const at = { flush: 'sync' } as const
    let beneath = app.layers.countOthers()
    let isCovered = false
    const stops = [
      watch(
        app.layers.countOthers,
        count => {
          beneath = Math.min(beneath, count)
          isCovered = count > beneath
          if (isCovered) fade()
          else if (holders) maskShow(caption)
        },
        at,
      ),
      watch(app.$toast.text, text => text && maskHide(), at),
    ]
    try {
      return await work()
    } finally {
      stops.forEach(stop => stop())
      // A mask that was taken away meanwhile has forgotten its holders; over a layer another one may stand.
      if (holders > 0 && --holders === 0 && !isCovered) fade()
    }
  }

  return { maskShow, maskHide, maskProgress, withMask }
}
