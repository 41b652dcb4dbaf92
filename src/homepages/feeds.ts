/** Whose posts are seen: 1 both see each other's, 2 only the owner, 3 only the viewer, 0 neither. */
export type FeedState = 0 | 1 | 2 | 3

const states: [seesOwner: boolean, isSeen: boolean][] = [
  [false, false],
  [true, true],
  [false, true],
  [true, false],
]

/** As the server has it: without a record both see each other's posts. */
export const readFeedState = (state: number | string = '') => (state === '' ? 1 : Number(state)) as FeedState

const stateOf = (seesOwner: boolean, isSeen: boolean) =>
  states.findIndex(([sees, seen]) => sees === seesOwner && seen === isSeen) as FeedState

export const seesOwner = (state: FeedState) => states[state]![0]
export const isSeenByOwner = (state: FeedState) => states[state]![1]

/** The state after the viewer has hidden the owner's posts. */
export const withoutOwner = (state: FeedState) => stateOf(false, isSeenByOwner(state))

/** What the viewer may change, with the state that follows. */
export function feedChoices(state: FeedState): { text: string; next: FeedState }[] {
  const [seesOwner, isSeen] = states[state]!
  return [
    { text: seesOwner ? '不看他/她的动态' : '看他/她的动态', next: stateOf(!seesOwner, isSeen) },
    { text: isSeen ? '不允许看我的动态' : '允许看我的动态', next: stateOf(seesOwner, !isSeen) },
  ]
}
