/*
 * Gives a package's name and its length in days from one lookup by kind.
 */
import type { PackageRecord } from './calls'

type Kind = PackageRecord['vipType']

const kinds: Record<Kind, [name: string, days: number]> = { 1: ['月度套餐', 30], 2: ['季度套餐', 90] }
const longest: (typeof kinds)[Kind] = ['年度套餐', 365]
/**
 * Number(undefined) is NaN, which is no key of kinds, so a missing kind gives the 365-day entry.
 */
const kindOf = (kind?: Kind) => kinds[Number(kind)] ?? longest

/** A teacher's package, by its kind. */
export const packageName = (kind?: Kind) => kindOf(kind)[0]
export const packageDays = (kind?: Kind) => kindOf(kind)[1]
