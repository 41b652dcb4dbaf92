/*
 * Words a package's length and price in Chinese by its unit; an unknown unit adds nothing, so 6
 * stays "6" and 38 "38元".
 */
import type { VipPackage } from './calls'

const terms: Record<number, string> = { 1: '年', 2: '季度', 3: '个月', 4: '周', 5: '天' }
const perTerm: Record<number, string> = { 1: '/年', 2: '/季度', 3: '/月', 4: '/周', 5: '/天' }

/** "6个月" */
export const termText = ({ unitNumber, setMealUnit }: VipPackage) => `${unitNumber}${terms[Number(setMealUnit)] ?? ''}`

/** "38元/月" */
export const priceText = ({ price, setMealUnit }: VipPackage) => `${price}元${perTerm[Number(setMealUnit)] ?? ''}`
