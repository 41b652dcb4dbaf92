import { isRefused } from '@/core/reply'

/** Calls about a team answer a bare word; nothing and 0 refuse, too. */
export const isAgreed = (answer: unknown) => Boolean(answer) && !isRefused(answer)
