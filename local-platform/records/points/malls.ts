/** The malls of points and of members' gifts; the shops don't sell what they offer. */
export const pointsMall = '11'
export const giftsMall = '13'
export const isGivenIn = (mallType: unknown) => [pointsMall, giftsMall].includes(String(mallType))
