/**
 * The server's calls: path, form and answer together. Each area declares its own in its calls.ts, and the local
 * platform answers all of them.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Calls {}

export type Path = keyof Calls
export type FormOf<P extends Path> = P extends Path
  ? Parameters<Calls[P]> extends [infer Form, ...unknown[]]
    ? Form
    : Record<never, never>
  : never
export type AnswerOf<P extends Path> = ReturnType<Calls[P]>

/** All names that the members of a union know. */
export type KeysOf<T> = T extends unknown ? keyof T : never
/** What is given for a known type; names that it doesn't know are refused, also in an object put together from parts. */
export type Only<Known, Given> = Known & Given & Record<Exclude<keyof Given, KeysOf<Known>>, never>

/** Calls that may be made without a form. */
export type PlainPath = { [P in Path]: Record<never, never> extends FormOf<P> ? P : never }[Path]
