import type { App } from '@/core/app'

/** The mall whose orders and after-sale cases are listed: One, unless its screens or a payment have named another. */
export const chosenMall = ({ storage, settings }: App) =>
  storage.get('mallCenterOnePlatformOrderMallType') || settings.mallTypeSix
