/*
 * Gathers what differs between the malls into one plan: the types are looked up in the settings,
 * and most page names are built from the mall's name.
 */
import type { Settings } from '@/core/settings'

export type MallName = 'One' | 'Two' | 'Three' | 'Four' | 'Five' | 'Six'
export type MallMode = 'home' | 'local'

/** The settings with the type of a mall's goods and of its listing of local merchants. */
const typeSettings = {
  One: ['mallTypeSix', 'mallTypeLocationSix'],
  Two: ['mallTypeClass', 'mallTypeLocation'],
  Three: ['mallTypeThree', 'mallTypeLocationThree'],
  Four: ['mallTypeFour', 'mallTypeLocationFour'],
  Five: ['mallTypeFive', 'mallTypeLocationFive'],
  Six: ['mallTypeNine', 'mallTypeLocationNine'],
} as const

/** What the mall bar opens beside the home. */
const barRoutes = {
  One: ['mallOneGoodsCar', 'mallOneMy'],
  Two: ['shopCar', 'mallTwoService'],
  Three: ['shopCar', 'mallThreeService'],
  Four: ['shopCar', 'mallFourService'],
  Five: ['shopCar', 'mallFiveService'],
  Six: ['mallSixGoodsCar', 'mallSixMy'],
} as const

/**
 * Derived from the function, so a property added there belongs to the type at once.
 */
export type MallPlan = ReturnType<typeof mallOf>

/**
 * For Six, `type` comes from `settings.mallTypeNine` and `home` becomes mallCenterSixMain. The
 * settings are read during the call, and `as const` keeps the built names as literal types.
 */
export function mallOf(name: MallName, settings: Settings) {
  const [type, localType] = typeSettings[name]
  const [cart, personal] = barRoutes[name]
  return {
    name,
    type: settings[type],
    localType: settings[localType],
    home: `mallCenter${name}Main`,
    local: `mallCenter${name}Location`,
    classList: `mall${name}ClassList`,
    goodsList: `mall${name}GoodsList`,
    searchList: `mall${name}SearchGoodsList`,
    detail: `mall${name}GoodsDetail`,
    cart,
    personal,
  } as const
}
