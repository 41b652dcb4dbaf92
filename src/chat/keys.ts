declare module '@/core/storage' {
  interface StorageKeys {
    /** JSON text of an account's frames that wait for a connection. */
    [outbox: `chatOutbox${string}`]: string
    /** JSON text of what an account has begun to write, by conversation. */
    [drafts: `chatDrafts${string}`]: string
  }
}

export {}
