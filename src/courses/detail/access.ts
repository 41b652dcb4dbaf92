/** What was asked for by somebody who may not open the lesson yet: its purchase, its main file, its other files, a copy. */
export type Wish = 'buy' | 'start' | 'extra' | 'download'

interface Purpose {
  /** Once a package has opened the lesson. */
  then?: 'start' | 'download'
  /** When none does. */
  otherwise: 'preview' | 'offer'
}

const purposes: Record<Wish, Purpose> = {
  buy: { otherwise: 'offer' },
  start: { then: 'start', otherwise: 'preview' },
  extra: { then: 'start', otherwise: 'offer' },
  download: { then: 'download', otherwise: 'offer' },
}

export const purposeOf = (wish: Wish, hasPreview: boolean) => purposes[wish === 'start' && !hasPreview ? 'extra' : wish]

interface Standing {
  /** Bought, or opened by a package or a card; undefined while nobody knows. */
  isOpen: boolean | undefined
  isFree: boolean
  isOwn: boolean
}

export const mayUse = ({ isOpen, isFree, isOwn }: Standing) => isOpen || isFree || isOwn

/** Why a lesson or a directory isn't sold; nothing when it is. */
export function refusalToSell({ isFree, isOwn }: Pick<Standing, 'isFree' | 'isOwn'>, ofFree: string) {
  if (isOwn) return '自己发布的无需购买'
  return isFree ? ofFree : undefined
}
