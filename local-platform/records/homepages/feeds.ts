import type { FeedState } from '@/homepages/feeds'

declare module '../../platform' {
  interface Db {
    /** Who sees whose posts, by viewer and owner. */
    feedStates: Record<string, FeedState>
  }
}
