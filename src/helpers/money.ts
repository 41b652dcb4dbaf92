type Amount = number | string | null | undefined

/** Amounts are summed and compared in whole thousandths; only what is shown, sent and stored is in yuan. */
export const toMills = (yuan: Amount) => Math.round(Number(yuan || 0) * 1000) || 0

export const toYuan = (mills: number) => mills / 1000

/** The exact sum of amounts in yuan. */
export const sumOf = (...amounts: Amount[]) => toYuan(amounts.reduce<number>((sum, amount) => sum + toMills(amount), 0))

/** What a quantity costs. */
export const amountOf = (price: Amount, quantity: number) => toYuan(toMills(price) * quantity)
