/*
 * Builds the button list of the merchant console by joining the titles from the app's constants
 * with an icon, an action and optional conditions kept here by value. The constants decide the
 * order, so the table below serves only for lookup. Conditions depend on the kind of merchant or
 * on the state of the pick-up point.
 */
import {
  IconBox,
  IconBuildingFactory2,
  IconBuildingWarehouse,
  IconChartHistogram,
  IconClipboardList,
  IconFileInvoice,
  IconHeadset,
  IconReceipt,
  IconScan,
  IconSettings,
  IconTruckDelivery,
} from '@tabler/icons-vue'
import type { App } from '@/core/app'
import type { Caches } from '@/core/caches'
import type { PickupState } from './calls'
import { approved } from './openPickupPoint'

interface ConsoleButton {
  icon: typeof IconBox
  open: (app: App, pointNo: string) => unknown
  /** Their sum is the button's badge. */
  counters?: readonly (keyof Caches['mNum'])[]
  /**
   * A button without this is shown to everyone.
   */
  visible?: (app: App, point?: PickupState | null) => boolean
}

/**
 * The state may come as a number or a string, hence the conversion. Without a point it becomes
 * NaN, which equals nothing, so the answer is false.
 */
const isApproved = (point?: PickupState | null) => Number(point?.authenticationState) === approved

/** What the buttons of the console do, by their values. */
const buttons: Record<string, ConsoleButton> = {
  0: { icon: IconSettings, open: app => app.push('shopsManagement') },
  1: { icon: IconBox, open: app => app.push(app.me.isCompany ? 'eShopGoodsList' : 'shopGoodsList') },
  2: {
    icon: IconClipboardList,
    open: app => app.push('shopsOrderList'),
    counters: ['num18', 'num19', 'num20', 'num21'],
  },
  8: { icon: IconScan, open: app => app.searchBarcode(), visible: (_, point) => isApproved(point) },
  10: {
    icon: IconBuildingWarehouse,
    open: (app, ShopPointNo) => app.open('depositPoint', { ShopPointNo }),
    // Approval is not enough here; the point must also be open.
    visible: (_, point) => isApproved(point) && point?.state === 'T',
  },
  3: {
    icon: IconBuildingFactory2,
    open: app => app.push('shopsFactoriesOrderList'),
    counters: ['num13'],
    visible: app => app.me.isCompany,
  },
  4: {
    icon: IconHeadset,
    open: app => app.push('postSaleServiceList'),
    counters: ['num14', 'num15', 'num16'],
  },
  5: { icon: IconChartHistogram, open: app => app.push('shopDataCenter') },
  6: { icon: IconReceipt, open: app => app.push('shopBillList') },
  7: { icon: IconFileInvoice, open: app => app.push('shopPrintBillList') },
  9: {
    icon: IconTruckDelivery,
    open(app) {
      // Set before the page opens, so that the page finds the value in place.
      app.storage.set('expressMainUpdate', 0)
      return app.push('expressMain')
    },
  },
}

/**
 * The buttons that a merchant has, with or without a pick-up point; while that is asked, those whose places don't depend
 * on it.
 */
export function consoleButtons(app: App, point: PickupState | undefined, isPointAsked: boolean) {
  // Each value in the constants needs an entry in `buttons`, or the result lacks its icon and
  // action.
  const all = app._const.consoleButtonList.map(({ title, value }) => ({
    title: value === '0' && !app.me.isCompany ? '门店设置' : title,
    ...buttons[value]!,
  }))
  // Cuts the list before the first button with a condition: for values 0, 1, 2, 8, 3 that leaves
  // 0, 1 and 2.
  const sure = isPointAsked
    ? all.slice(
        0,
        all.findIndex(({ visible }) => visible),
      )
    : all
  return sure.filter(({ visible }) => visible?.(app, point) ?? true)
}
