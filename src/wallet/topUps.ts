/** Points on sale, by their price in yuan. */
export const topUps = [10, 20, 30, 50, 100]
export const pointsFor = (yuan: number) => yuan * 100
