import type { App } from '@/core/app'
import type { ClassTree, HallClass } from './hallCalls'

export type HallName = 'pAndSMain' | 'pAndSMainTwo'

export interface Hall {
  purchaseType: '1' | '2'
  /** Its pictures on the platform. */
  moduleNo: 'app079' | 'app008'
  /** How many classes can be followed. */
  most: number
  /** The whole trade stands before the classes; without it the first class stands for those who follow none. */
  hasTrade: boolean
  /** Another tap on the kind that is shown loads it anew. */
  reloadsKind: boolean
  readTree: (app: App) => Promise<ClassTree>
  /** What narrows demands and supplies. */
  demands: (app: App) => { industryTypeName?: string }
  supplies: (app: App) => { industryNameRest?: string }
}

/** One holds all industries, the other the edition's own. */
export const halls: Record<HallName, Hall> = {
  pAndSMain: {
    purchaseType: '2',
    moduleNo: 'app079',
    most: 8,
    hasTrade: true,
    reloadsKind: true,
    readTree: app => app.post('/industryType/queryOrderChainType', { chainId: '' }),
    demands: () => ({}),
    supplies: () => ({}),
  },
  pAndSMainTwo: {
    purchaseType: '1',
    moduleNo: 'app008',
    most: 9,
    hasTrade: false,
    reloadsKind: false,
    readTree: app => app.post('/industryTypeFive/queryOrderChainType', { chainId: app.settings.chainTypeId }),
    demands: ({ settings }) => ({ industryTypeName: settings.chainType }),
    supplies: ({ settings }) => ({ industryNameRest: settings.chainType }),
  },
}

const mostTiles = 10
const mostFollowed = 9

/** The classes that a hall shows, and whether the entry that changes them has its place behind them. */
export function tilesOf({ hasTrade }: Hall, trade: HallClass, followed: HallClass[], first?: HallClass) {
  const instead = first && !hasTrade ? [first] : []
  const own = followed.length ? followed.slice(0, mostFollowed) : instead
  const tiles = hasTrade ? [trade, ...own] : own
  return { own, tiles, hasMore: tiles.length < mostTiles }
}
