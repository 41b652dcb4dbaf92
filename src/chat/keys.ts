declare module '@/core/storage' {
  interface StorageKeys {
    /** JSON text of an account's frames that wait for a connection. */
    [outbox: `chatOutbox${string}`]: string
    /** JSON text of what an account has begun to write, by conversation. */
    [drafts: `chatDrafts${string}`]: string
    /** JSON text of how many messages an account hasn't seen that the server takes for read, by conversation. */
    [unseen: `chatUnseen${string}`]: string
    /** 1 while a guest hasn't signed in for what the app was started for. */
    launchWaits: 0 | 1
  }
}

export {}
