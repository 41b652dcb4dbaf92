/**
 * How long to wait once a try has failed again: longer and longer, as each may use up the user's data, and differently
 * from phone to phone, as all of them fail together when a server starts again.
 */
export const longerPause = (pause: number, longest: number) => Math.min(pause * (1.5 + Math.random()), longest)
