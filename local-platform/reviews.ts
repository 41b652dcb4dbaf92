/** Of what is looked at before others see it: goods, lessons, articles. Persons and companies have the same as texts. */
export const auditStates = { inReview: 0, passed: 1, refused: 2 } as const
export type AuditState = (typeof auditStates)[keyof typeof auditStates]

/** Of who applies to invest, to teach, or to keep a pick-up point. */
export const applicationStates = { refused: 0, inReview: 5, passed: 10 } as const
export type ApplicationState = (typeof applicationStates)[keyof typeof applicationStates]
