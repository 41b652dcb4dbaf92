/** Amounts of orders are summed in whole thousandths; only what is shown and sent is in yuan. */
const toMills = (yuan: number | string | null | undefined) => Math.round(Number(yuan || 0) * 1000) || 0

export const toYuan = (mills: number) => mills / 1000

/** The exact sum of amounts in yuan. */
export const sumOf = (...amounts: (number | string | null | undefined)[]) =>
  toYuan(amounts.reduce<number>((sum, amount) => sum + toMills(amount), 0))

/** What a quantity costs. */
export const amountOf = (price: number | string | null | undefined, quantity: number) =>
  toYuan(toMills(price) * quantity)

interface PaidLine {
  amt?: number | string
  postage?: number | string
}

/** What an order costs: the amounts of its lines, and the freight, which stands on the first one. */
export const orderTotal = (lines: PaidLine[]) => sumOf(lines[0]?.postage, ...lines.map(({ amt }) => amt))
