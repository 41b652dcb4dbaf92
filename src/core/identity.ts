import type { AppStorage } from './storage'

export interface Identity {
  readonly isSignedIn: boolean
  /** True while the user acts for a company. */
  readonly isCompany: boolean
  readonly craftsmanId: string
  readonly companyNo: string
  /** The company's number for a company, else the person's. */
  readonly ownNo: string
  readonly name: string
  /** File name of the logo or the head picture. */
  readonly image: string
  /** The own number under the field name that a call wants for each kind of account. */
  owner<C extends string, P extends string>(companyField: C, personField: P): { [Field in C | P]?: string }
}

export const createIdentity = (storage: AppStorage): Identity => ({
  get isSignedIn() {
    return this.craftsmanId !== ''
  },
  get isCompany() {
    return storage.is('Version')
  },
  get craftsmanId() {
    return storage.get('craftsmanId')
  },
  get companyNo() {
    return storage.get('companyNo')
  },
  get ownNo() {
    return this.isCompany ? this.companyNo : this.craftsmanId
  },
  get name() {
    return storage.get(this.isCompany ? 'companyNameCn' : 'usrName')
  },
  get image() {
    return storage.get(this.isCompany ? 'companyLogo' : 'headImg')
  },
  owner(companyField, personField) {
    return { [this.isCompany ? companyField : personField]: this.ownNo } as never
  },
})
