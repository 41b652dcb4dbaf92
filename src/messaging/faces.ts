import type { App } from '@/core/app'

/** The address of an account's picture; empty when it has none. */
export const pictureOf = ({ _const }: App, isCompany: boolean, file?: string | null) =>
  file ? (isCompany ? _const.img_url_126 : _const.img_url_130) + file : ''

export const ownPicture = (app: App) => pictureOf(app, app.me.isCompany, app.me.image)
