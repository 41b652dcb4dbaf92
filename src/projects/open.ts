import type { App } from '@/core/app'

/** Opens a project of a person (0) or a company (1). */
export const openProject = (app: App, projectId: string, publisherNo: string, publisherType: 0 | 1) =>
  app.open('chainProjectDetail', { Id: projectId, UId: publisherNo, UType: publisherType })

/** The same for an R&D demand. */
export const openInnovation = (app: App, innovateId: string, publisherNo: string, publisherType: 0 | 1) =>
  app.open('chainInnovateDetail', { Id: innovateId, UId: publisherNo, UType: publisherType })
