import { onActivated, onDeactivated, onScopeDispose, shallowReactive, watch, type Ref } from 'vue'
import { useApp } from './app'
import type { AppStorage } from './storage'

/** What the back key closes before it leaves a screen, topmost first. */
export const layerOrder = [
  'setPayPassword',
  'inputPayPassword',
  'imageEditor',
  'dataPicker',
  'datePicker',
  'audioPlayPage',
  'openVideoWDPage',
  'videoWebView1',
  'openImgBox',
  'wordPage',
  'barcodeClose',
  'mapClose',
  'selectMapClose',
  'openMapClose',
  'zarnHint',
  'zarnAlert',
  'zarnTextarea',
  'textareaDialog',
  'confirmDialog',
  'inputDialog',
  'zarnInput',
  'tmepZheZhao',
  'videoPage',
  'zarnKey',
  'zarnPublicKey',
  'mask',
  'startGameActivitieIndex',
  'buttonListWindow',
  'publicHide',
  'getRedPackageHide',
  'imageOverlay',
  'publicShare',
  'qrCodePage',
  'mallListPopover',
  'inputS',
  'popoverAll',
  'popoverSwitchIdentity',
  'pageEmployeeAll',
  'pageAll',
] as const

export type LayerFlag = (typeof layerOrder)[number]

export interface Layers {
  /** Puts a layer up and gives the function that takes it down again. */
  raise(flag: LayerFlag, close: () => void): () => void
  isOpen(flag: LayerFlag): boolean
  /** How many are up beside the mask. */
  countOthers(): number
  /** The layer that the back key closes next. */
  top(): LayerFlag | undefined
  close(flag: LayerFlag): void
}

export function createLayers(storage: AppStorage): Layers {
  const open = shallowReactive<{ flag: LayerFlag; close: () => void }[]>([])
  const isOpen = (flag: LayerFlag) => open.some(layer => layer.flag === flag)

  return {
    isOpen,
    countOthers: () => open.filter(({ flag }) => flag !== 'mask').length,
    raise(flag, close) {
      const layer = { flag, close }
      open.push(layer)
      storage.set(flag, 1)
      return () => {
        const at = open.indexOf(layer)
        if (at >= 0) open.splice(at, 1)
        if (!isOpen(flag)) storage.set(flag, 0)
      }
    },
    top: () => layerOrder.find(isOpen),
    close: flag => open.findLast(layer => layer.flag === flag)?.close(),
  }
}

/**
 * A layer that the back key closes before it leaves the screen. It closes with its screen, or does what `leave` says:
 * one that stays open is up again when its screen is.
 */
export function useLayer(
  flag: LayerFlag,
  open: Ref<boolean>,
  close: () => void = () => (open.value = false),
  leave = close,
) {
  const { layers } = useApp()
  let lower: (() => void) | undefined

  function follow(isOpen: boolean) {
    lower?.()
    lower = isOpen ? layers.raise(flag, close) : undefined
  }

  watch(open, follow, { immediate: true, flush: 'sync' })
  onDeactivated(() => {
    if (open.value) leave()
    follow(false)
  })
  onActivated(() => follow(open.value))
  onScopeDispose(() => follow(false))
}
