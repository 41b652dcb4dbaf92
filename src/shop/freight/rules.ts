/** How a region gets its goods, and what that costs; all texts, as the server keeps them. */
export interface FreightRule {
  /** Its full name; several are joined by "、". */
  region: string
  /** What the first pieces cost, and each further step. */
  firstPiece: string
  firstAmount: string
  secondPiece: string
  secondAmount: string
  /** 1 free, 2 by pieces, 4 not delivered */
  carryWay: string
  /** "T": free from a number of pieces (1) or from an amount (2) on; the other of the two is "0". */
  isInclPostageByif: string
  pieceNo: string
  amount: string
  isInclPostageByifType: string
  /** Why nothing is delivered: a value of `noSendList`. */
  cause: string
}

/** A rule as the server answers it. */
export type StoredRule = { region: string; pieceNo?: string | null } & {
  [Field in Exclude<keyof FreightRule, 'region' | 'pieceNo'>]?: string | number | null
}

export const carryWays = [
  { value: '1', text: '包邮' },
  { value: '2', text: '按件计费' },
  { value: '4', text: '不配送' },
]
export const carryWayText = (rule?: FreightRule) => carryWays.find(({ value }) => value === rule?.carryWay)?.text

/** Every merchant has this template, and nobody can change it; it is known by its name only. */
export const builtInTemplate = '包邮模板'

const remoteRegions: Record<string, string> = {
  青海省: '青海',
  新疆维吾尔自治区: '新疆',
  甘肃省: '甘肃',
  西藏自治区: '西藏',
  宁夏回族自治区: '宁夏',
  海南省: '海南',
  内蒙古自治区: '内蒙古',
  香港特别行政区: '香港',
  澳门特别行政区: '澳门',
  台湾省: '台湾',
}
/** One rule goes for all of them. */
export const mainland =
  '北京、安徽省、重庆、福建省、广东省、广西壮族自治区、贵州省、河北省、河南省、黑龙江省、湖北省、湖南省、' +
  '吉林省、江苏省、江西省、辽宁省、山东省、山西省、陕西省、上海、四川省、天津、云南省、浙江省'

export const shortName = ({ region }: Pick<FreightRule, 'region'>) => remoteRegions[region] ?? '经济区'

const notDelivered = {
  firstPiece: '1',
  firstAmount: '1',
  secondPiece: '1',
  secondAmount: '1',
  carryWay: '4',
  isInclPostageByif: 'F',
  pieceNo: '1',
  amount: '0',
  isInclPostageByifType: '1',
  cause: '7',
}

/** The rules that a template begins with, the mainland's last. */
export const newRules = (): FreightRule[] => [
  ...Object.keys(remoteRegions).map(region => ({ region, ...notDelivered })),
  { region: mainland, ...notDelivered, carryWay: '1', amount: '1' },
]

/** A threshold, and none of the other kind: it would count once the rules are read again. */
function storedCondition({ isInclPostageByif, pieceNo, amount }: StoredRule) {
  if (isInclPostageByif !== 'T') return { isInclPostageByif: 'F' }
  return Number(amount)
    ? { isInclPostageByif, isInclPostageByifType: '2', pieceNo: '0', amount: String(amount) }
    : { isInclPostageByif, isInclPostageByifType: '1', pieceNo: pieceNo ?? '0', amount: '0' }
}

function restore(rule: FreightRule, stored: StoredRule): FreightRule {
  const { firstPiece, firstAmount, secondPiece, secondAmount, cause } = stored
  const carryWay = String(stored.carryWay)
  if (carryWay === '4') return { ...rule, carryWay, cause: String(cause) }
  if (carryWay !== '2') return { ...rule, carryWay }
  return {
    ...rule,
    carryWay,
    firstPiece: String(firstPiece),
    firstAmount: String(firstAmount),
    secondPiece: String(secondPiece),
    secondAmount: String(secondAmount),
    ...storedCondition(stored),
  }
}

/** What is stored for the regions of the editor; others are left out. */
export const readRules = (stored: readonly StoredRule[]) =>
  newRules().map(rule => {
    const found = stored.find(({ region }) => region === rule.region)
    return found ? restore(rule, found) : rule
  })

export const isCount = (text: string) => /^\d{1,9}$/.test(text)
export const isAmount = (text: string) => /^\d{1,7}(\.\d{1,2})?$/.test(text)
