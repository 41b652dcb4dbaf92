const mark = Symbol('ahead')

/** Marks the failure of a file that was loaded before anybody needed it: the user isn't told of it. */
export const failedAhead = (error: unknown) => void Object.assign(error as Error, { [mark]: true })

export const wasAhead = (error: unknown) => mark in (error as Error)
