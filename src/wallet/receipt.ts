/** What the detail of a movement shows. */
export interface Receipt {
  title: string
  amount: string
  lines: Record<string, string>
}
