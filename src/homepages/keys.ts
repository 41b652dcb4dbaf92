/**
 * Adds three typed entries to the shared `Handovers`; the empty export makes this a module, so the
 * declaration extends the interface.
 */
declare module '@/core/handover' {
  interface Handovers {
    pFriendIndex: { Id: string }
    eFriendIndex: { Id: string }
    eFriendIndexTwo: { Id: string; Module: string }
  }
}

export {}
