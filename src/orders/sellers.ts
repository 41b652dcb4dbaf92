/** Who sold the goods: a person in a store of its own, or a company in whatever mall. */
export const sellers = [
  { value: 0, text: '个人' },
  { value: 1, text: '企业' },
]

export const soldBy = (seller: number) => (seller ? { isType: 1 as const } : { isType: 0 as const, shopType: 0 })
