import type { App } from '@/core/app'

/** Who reads a record, so that it tells of his own marks. */
export const viewerOf = ({ me }: App) =>
  me.isSignedIn ? me.owner('companyNo', 'craftsmanId') : { craftsmanId: 'null' }
