/*
 * Finds out which template a company's site uses and whether its sections are there, then opens
 * the fitting page or tells the current screen. `getCompanymoduleNo` hands a company with template
 * `n2` on to `getTemplateInfo`, whose result `answerCheck` turns into a move or a call of the
 * screen. Requests run behind a mask, and their failures are logged.
 */
import type { App } from './app'
import type { CompanyRecord } from './callbacks'
import { isDone, type Reply } from './reply'
import type { RouteName } from './routes'
import type { AppServices, PageTarget } from './services'
import { isMouldEdition } from './settings'

export interface TemplateServices extends Pick<
  AppServices,
  'getCompanymoduleNo' | 'switchPageModule' | 'getTemplateInfo' | 'getCompayInfo'
> {
  /** Writes the keys of the target and opens it. */
  pageJump(target: PageTarget): void
}

interface Section {
  stationType: number | string
}

type TemplateCheck = Parameters<TemplateServices['getTemplateInfo']>[0]

/** Company web sites come in three templates; each has its own home and its own page for visitors. */
export function createTemplates(app: App): TemplateServices {
  const { storage, settings } = app
  const { n2, n3 } = app._const.companyModuleList
  const { one, two, three, four, five, eight } = settings.vora_company_module_type_list

  function pageJump({ pageName, companyId, moduleNo, chainNewsDetailId, collegeDetailId }: PageTarget) {
    // Only the target's own keys are written; a page without an entry gets none. An undefined
    // value is stored as an empty text and so replaces what an earlier visit left.
    const keys: Record<string, Record<string, unknown>> = {
      eFriendIndex: { eFriendIndexId: companyId },
      eFriendIndexTwo: { eFriendIndexTwoModule: moduleNo, eFriendIndexTwoId: companyId },
      chainNewsDetail: { chainNewsDetailId },
      collegeDetail: { collegeDetailId },
    }
    storage.setAll(keys[pageName] ?? {})
    void app.push(pageName as RouteName)
  }

  // `type` says what the check was for. "back" leaves the page only if a section is missing; with
  // all present it falls to the last branch, and the screen is told false.
  function answerCheck(isMissing: boolean, { type, companyId, moduleNo }: TemplateCheck) {
    if (type === 'eFriendIndex') {
      pageJump({ pageName: isMissing ? 'eFriendIndex' : 'eFriendIndexTwo', companyId, moduleNo })
    } else if (type === 'back' && isMissing) void app.replace('selectIdentifier')
    else app.callScreen('returnCompayTemplateInfo', isMissing)
  }

  async function getTemplateInfo(check: TemplateCheck) {
    const fields = { companyNo: check.companyId, moduleNo: check.moduleNo }
    const answer = await app
      .withMask('', () => app.post<Reply<unknown, Section>>('/compStation/queryUsrCompanyStationList', fields))
      .catch(console.error)
    // After a failed request `answer` is undefined. An empty list is no failure: it goes on and
    // counts as missing sections.
    if (!isDone(answer ?? undefined) || !answer?.listData) return app.$toast.show('获取信息失败')
    // `includes` compares strictly, so a "3" from the server would not match 3 without the
    // conversion.
    const present = answer.listData.map(({ stationType }) => Number(stationType))
    const isMissing = [one, two, three, four, five, eight].some(type => !present.includes(type))
    answerCheck(isMissing, check)
  }

  return {
    pageJump,
    getTemplateInfo,

    switchPageModule({ pageName, type }) {
      const move = type === 'replace' ? app.replace : app.push
      // Only the mould edition chooses between homes; elsewhere the name is opened as given.
      if (!isMouldEdition(settings)) return void move(pageName as RouteName)
      if (pageName !== 'eIndex') return app.$toast.show('页面跳转失败')
      // For a person the stored number is left aside, so one that a company left can't choose the
      // page.
      const moduleNo = app.me.isCompany ? storage.get('companyModuleNo') : ''
      void move(moduleNo === n2 ? 'eIndexTwo' : moduleNo === n3 ? 'eIndexThree' : 'eIndex')
    },

    async getCompanymoduleNo({ companyId }) {
      const company = await app
        .withMask('', () => app.post<CompanyRecord | null>('/usrCompany/searchOneNew', { companyId }))
        .catch(console.error)
      if (!company) return
      if (company.moduleNo === n2) await getTemplateInfo({ companyId, moduleNo: n2, type: 'eFriendIndex' })
      else pageJump({ pageName: 'eFriendIndex', companyId })
    },

    async getCompayInfo(companyId) {
      const answer = await app
        .withMask('', () => app.post<Reply<CompanyRecord | null>>('/usrCompany/getCompany', { companyId }))
        .catch(console.error)
      if (answer?.data) app.callScreen('returnCompayInfo', answer.data, companyId)
      else app.$toast.show('获取信息失败')
    },
  }
}
