/*
 * Checks which canvas a PDF page shows while drawings start, end and get cancelled. `openPage`
 * mounts the page with a fake observer and a fake document, so a test decides when the page is
 * near the screen (`move`) and when a drawing is done (`finish`). Each call of `render` adds to
 * `drawings` in order, and `finish` ends the latest one only.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { h, ref } from 'vue'
import { mountScreen } from '../../../tests/mountScreen'
import PdfPage from './PdfPage.vue'
import type { PdfDocument } from './pdfReader'

interface Drawing {
  canvas: HTMLCanvasElement
  cancel: () => void
  finish: () => void
  isCancelled: boolean
}

function openPage() {
  let look = (_: { isIntersecting: boolean }[]) => {}
  class Watcher {
    constructor(seen: typeof look) {
      look = seen
    }
    observe() {}
    disconnect() {}
  }
  onTestFinished(() => void vi.unstubAllGlobals())
  // Has to stand before the page is mounted: `look` does nothing until a `Watcher` is constructed
  // with the component's callback.
  vi.stubGlobal('IntersectionObserver', Watcher)

  const drawings: Drawing[] = []
  const page = {
    getViewport: ({ scale }: { scale: number }) => ({ width: 100 * scale, height: 141 * scale }),
    render({ canvas }: Pick<Drawing, 'canvas'>) {
      const drawing = { canvas, isCancelled: false } as Drawing
      const promise = new Promise<void>((resolve, reject) => {
        drawing.finish = resolve
        // Like a cancelled task of pdf.js, this rejects the promise, so the component has to cope
        // with the failure.
        drawing.cancel = () => {
          drawing.isCancelled = true
          reject(new Error('Cancelled'))
        }
      })
      drawings.push(drawing)
      return { promise, cancel: drawing.cancel }
    },
  }
  const document = { getPage: async () => page } as unknown as PdfDocument
  const large = ref(false)
  const { settle } = mountScreen(() => () => h(PdfPage, { document, number: 1, large: large.value }))
  return {
    drawings,
    async move(...isNear: boolean[]) {
      look(isNear.map(isIntersecting => ({ isIntersecting })))
      await settle()
    },
    async zoom() {
      large.value = !large.value
      await settle()
    },
    async finish() {
      drawings.at(-1)!.finish()
      await settle()
    },
  }
}

const shown = () => document.querySelector('.pdf-page canvas')

it('shows a page that is made larger and small again while it is drawn', async () => {
  const { drawings, move, zoom, finish } = openPage()
  await move(true)
  await finish()
  const first = shown()
  await zoom()
  await zoom()
  // The first zoom starts drawing 1, the second cancels it and starts drawing 2. Until that is
  // finished, the canvas of drawing 0 stays.
  expect([drawings.length, drawings[1]!.isCancelled]).toEqual([3, true])
  expect(shown()).toBe(first)
  await finish()
  expect(shown()).toBe(drawings.at(-1)!.canvas)
})

it('shows a page that has left the screen and come back at once', async () => {
  const { drawings, move, finish } = openPage()
  await move(true)
  await finish()
  // Both entries come in one call, and the last one counts. Nothing is finished afterwards, so the
  // canvas must be there already.
  await move(false, true)
  expect(shown()).toBe(drawings.at(-1)!.canvas)
  await move(false)
  expect(shown()).toBeNull()
})

it('draws a page that is large on a turned phone no larger than iPhones can', async () => {
  const width = vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(430)
  onTestFinished(() => width.mockRestore())
  const { drawings, move, finish } = openPage()
  await move(true)
  await finish()
  // 1864 wide at 1:1.41 is about 2628 high, or 4.9 million pixels. Three device pixels each way
  // would make that 44 million, beyond the limit of 16,777,216.
  width.mockReturnValue(2 * 932)
  dispatchEvent(new Event('resize'))
  await finish()
  const sizes = drawings.map(({ canvas }) => canvas.width * canvas.height)
  expect(sizes[1]).toBeGreaterThan(sizes[0]!)
  expect(sizes[1]).toBeLessThanOrEqual(4096 ** 2)
})
