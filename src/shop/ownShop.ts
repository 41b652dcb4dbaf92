import type { App } from '@/core/app'
import type { ImageFormat } from '@/ui/pickers/outputSize'

/** A company has a shop, a person a store. */
export const shopWord = ({ me }: App) => (me.isCompany ? '店铺' : '门店')

/** The own shop, as every write names it. */
export const ownShop = ({ me }: App) => ({ shopId: me.ownNo, typeId: me.isCompany ? (1 as const) : (0 as const) })

export const logoFormat: ImageFormat = {
  aspectRatio: 1,
  width: 1000,
  height: 750,
  minWidth: 1000,
  minHeight: 750,
  maxWidth: 1000,
  maxHeight: 750,
}
export const logoFile = 'shopImg.png'
