import type { ReturnTag } from './returnTags'

declare module '@/core/storage' {
  interface StorageKeys {
    /** Where the payment under way leads. */
    fromUrl: ReturnTag
    /** JSON text of the order that was created for it. */
    pagePayDataList: string
    /** What a cash-out asks the pay password for. */
    verifyPayPasswordPrice: string | number
  }
}
