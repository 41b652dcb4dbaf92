import type { App } from '@/core/app'
import { fitting } from '@/ui/pickers/outputSize'

/** A company has a shop, a person a store. */
export const shopWord = ({ me }: App) => (me.isCompany ? '店铺' : '门店')

/** The own shop, as every write names it. */
export const ownShop = ({ me }: App) => ({ shopId: me.ownNo, typeId: me.isCompany ? (1 as const) : (0 as const) })

export const logoFormat = fitting(1000, 750, 1)
export const logoFile = 'shopImg.png'
