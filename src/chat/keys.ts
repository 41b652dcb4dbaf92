declare module '@/core/storage' {
  interface StorageKeys {
    /** JSON text of an account's frames that wait for a connection. */
    [outbox: `chatOutbox${string}`]: string
  }
}

export {}
