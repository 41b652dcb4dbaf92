const mark = Symbol('ahead')

/** Takes the failure of what is loaded before anybody wants it: nobody need hear of it. */
export const failedAhead = (error: unknown) => void Object.assign(error as Error, { [mark]: true })

export const wasAhead = (error: unknown) => mark in (error as Error)
