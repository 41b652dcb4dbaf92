/*
 * Builds the signed-in user's part of the shared caches, whose update methods write through `this`
 * and so have to be called on the cached object itself.
 */
import { defaultHead } from '@/helpers/art'

interface OwnCompany {
  /** The company's number. */
  value: string
  title?: string
  text?: string
  type?: number
  companyLogo?: string
  industryTypeName?: string
  moduleNo?: string
}

interface CraftsmanIdentity {
  userIdentity: number
  craftsmanNo: string
  craftsmanImg: string
}

interface CompanyIdentity extends CraftsmanIdentity {
  companyNo: string
  companyModuleNo: string
  companyImg: string
}

export const user = () => ({
  /** -1 nobody signed in, 0 personal account, 1 enterprise account */
  userIdentity: -1,
  companyNo: -1 as string | number,
  companyModuleNo: '',
  companyList: [] as OwnCompany[],
  companyImg: defaultHead,
  craftsmanNo: -1 as string | number,
  craftsmanImg: defaultHead,
  platformVipStateText: '',
  /** 1 while the membership is active, else -1 */
  platformVipState: -1,
  platformVipEndDate: -1,

  // Copies whatever fields it is handed and leaves the others, such as the membership, as they
  // are.
  updateCompany(company: CompanyIdentity) {
    Object.assign(this, company)
  },
  updateCraftsman(craftsman: CraftsmanIdentity) {
    Object.assign(this, craftsman)
  },
  updateCompanyList({ companyList }: { companyList: OwnCompany[] }) {
    this.companyList = companyList
  },
  // Replaces all three values at once: one left out goes back to its default. A state of 0 becomes
  // -1 as well, while a date of 0 stays 0.
  updatePlatformVip({ text, state, date }: { text?: string; state?: number; date?: number }) {
    this.platformVipStateText = text ?? ''
    this.platformVipState = state || -1
    this.platformVipEndDate = date ?? -1
  },
})
