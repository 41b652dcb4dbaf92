/** Amounts are summed and compared in whole hundredths. */
export const toCents = (yuan: number | string | null | undefined) => Math.round(Number(yuan || 0) * 100)

export const toYuan = (cents: number) => cents / 100
