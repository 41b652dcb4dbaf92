import type { App } from '@/core/app'

/** Of a page that others open with the user's invitation; a guest's has two quotes in its place. */
export const invitationLink = ({ settings, me }: App, page: string) =>
  `${settings.serverIpAndPort}/usrCenter/${page}?invitationCode=${me.isSignedIn ? me.ownNo : '""'}`
