import type { App } from '@/core/app'
import type { Owned } from '@/core/reply'

/** Whoever stands behind a record. */
export interface Party {
  no: string
  name: string
  /** Address of the logo or the head picture; empty without one. */
  picture: string
  /** 1 a company, 0 a person */
  kind: 0 | 1
}

type Text = string | null | undefined

/** The address of an account's picture; empty when it has none. */
export const pictureOf = ({ _const }: App, isCompany: boolean, file: Text) =>
  file && file !== 'null' ? (isCompany ? _const.img_url_126 : _const.img_url_130) + file : ''

export const partyName = ({ usrCompany: company, usrCraftsman: person }: Owned) =>
  company?.companyNameCn || person?.usrName || ''

/** Nobody, with empty fields, where the account is gone that a record was asked for. */
export function partyOf(app: App, record: Owned = {}): Party {
  const { usrCompany: company, usrCraftsman: person } = record
  const [no, file] = company ? [company.companyId, company.companyLogo] : [person?.craftsmanId, person?.headImg]
  return {
    no: no ?? '',
    name: partyName(record),
    picture: pictureOf(app, Boolean(company), file),
    kind: company ? 1 : 0,
  }
}

/** Of two accounts that stand behind a record, the one of the viewer's kind. */
export const kindredPartyOf = (app: App, { usrCompany, usrCraftsman }: Owned) =>
  partyOf(app, usrCraftsman && !app.me.isCompany ? { usrCraftsman } : { usrCompany, usrCraftsman })

/** The user, as others see him. */
export function ownParty(app: App): Party {
  const { ownNo: no, name, image, isCompany } = app.me
  return { no, name, picture: pictureOf(app, isCompany, image), kind: isCompany ? 1 : 0 }
}
