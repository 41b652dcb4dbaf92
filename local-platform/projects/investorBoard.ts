/*
 * Lets people search investors, open one and send him a business plan. What a reader sees depends
 * on who asks: strangers get publicProfile with a named publisher, those whom mayReach admits get
 * the reachable publisher, and the investor himself gets his full record. A submitted plan is
 * stored under his account number, which is also what the plan count and the notice go by.
 */
import type { InvestorProfile } from '@/certification/calls'
import { checkMobile } from '@/helpers/validators'
import type { Publisher } from '@/projects/calls'
import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Caller, type Db, type Written } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { findInvestor, investorsIn, type Investor } from '../records/certification/investors'
import { sendNotice } from '../records/messaging/notices'
import { publisherProfile } from '../records/projects/publishers'
import { keepDocument } from './projects'
import { mayReach, reachablePublisher } from './publishers'

/** A business plan that an investor has got. */
interface InvestorPlan {
  /**
   * The investor's account number, not the id of his record: queryViewStateNum compares it with an
   * account.
   */
  investor: string
  from: string
  contacts: string
  telephone: string
  proposal: string
  time: number
}

declare module '../platform' {
  interface Db {
    investorPlans: InvestorPlan[]
  }
}

/** What readers learn of an investor: no papers, and no numbers of them. */
function publicProfile(
  investor: Investor,
): Written<InvestorProfile> & Pick<Investor, 'organType' | 'companyNo' | 'craftsmanId'> {
  // Fields are picked by name, so one added to Investor later stays out of the answer until it is
  // listed here.
  const { id, organType, companyNo, craftsmanId, authenticationState, address, speciality } = investor
  const { companyName, position, listCase, listTeam } = investor
  const account = { companyNo, craftsmanId }
  return {
    id,
    organType,
    ...account,
    authenticationState,
    address,
    speciality,
    companyName,
    position,
    listCase,
    listTeam,
  }
}

/** An investor stands for his business by his real name. */
function namedPublisher(db: Db, no: string): Publisher {
  // Starts from the general profile and adds the real name for a person; a company's profile
  // passes unchanged.
  const publisher = publisherProfile(db, no)
  const realName = reachablePublisher(db, no).usrCraftsman?.realName
  return publisher.usrCraftsman ? { usrCraftsman: { ...publisher.usrCraftsman, realName } } : publisher
}

function detailOf(db: Db, caller: Caller, investor: Investor) {
  const no = accountNo(investor)
  // The whole record goes out here, so this check has to come before the public variants.
  if (caller.owns(no)) return { ...investor, ...reachablePublisher(db, no) }
  const isReachable = mayReach(db, caller, no, 'investment', no)
  // The profile stays the public one in both cases; mayReach only decides how the publisher is
  // described.
  return { ...publicProfile(investor), ...(isReachable ? reachablePublisher : namedPublisher)(db, no) }
}

/** Investors that everybody finds, and the business plans that they get. */
export const investorBoard = {
  calls: answering({
    '/usrInvestType/query'({ form, db }) {
      // Publisher data is joined before the filter, because the search also looks at company names
      // and real names.
      const found = investorsIn(db, form.organType, form.authenticationState)
        .map(investor => ({ ...publicProfile(investor), ...namedPublisher(db, accountNo(investor)) }))
        .filter(({ usrCompany, usrCraftsman, speciality }) =>
          finds(form.searchText, usrCompany?.companyNameCn, usrCraftsman?.realName, speciality),
        )
      return page(found, form)
    },
    '/usrInvestType/queryIncestDetails'({ form, db, caller }) {
      const investor = findInvestor(db, accountNo(form))
      // Answers with success and null data when the account has no investor record.
      return done({ data: investor ? detailOf(db, caller, investor) : null })
    },
    '/usrInvestItem/insert'({ form, uploads, db, platform, caller }) {
      const from = accountNo(form)
      const [plan] = uploads('upd_file_Bp')
      // incestId holds an account number, as findInvestor is given one above too.
      const investor = findInvestor(db, form.incestId)
      if (!investor || !caller.owns(from)) return refuse('投递失败')
      if (!form.contacts || form.contacts.length > 5 || !checkMobile(form.telephone)) return refuse('联系信息有误')
      // Goes by the file name, in upper or lower case. A missing file gives an empty name and
      // fails, which is why plan can be asserted below.
      if (!/\.pdf$/i.test(plan?.name ?? '')) return refuse('请选择BP文件')
      // Stores the document after the checks have passed; the plan keeps what keepDocument
      // returns.
      const proposal = keepDocument(platform, 'durazad/usrInvestItem/BP', plan!)
      const { contacts, telephone } = form
      const time = platform.now()
      db.investorPlans.push({ investor: form.incestId, from, contacts, telephone, proposal, time })
      sendNotice(platform, form.incestId, 'usrInvestItem', from)
      return done()
    },
    '/usrInvestItem/queryViewStateNum'({ form, db }) {
      const no = accountNo(form)
      if (!hasAccount(db, no)) return refuse('账户不存在')
      // Plans have no read mark, so this is the total received.
      return done({ size: db.investorPlans.filter(({ investor }) => investor === no).length })
    },
  }),
} satisfies Area
