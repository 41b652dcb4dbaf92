/*
 * Finds out which page shows a company to its visitors and which home belongs to the user's own
 * company, and opens it. A visit starts in `getCompanymoduleNo`, which reads the company, asks
 * `getTemplateInfo` about the sections if the template needs them, and hands the result to
 * `pageJump`. Failures end in a toast and leave the screen as it is. The screen is remembered
 * before the first request, so that a late answer cannot move a user who has gone elsewhere.
 */
import type { App } from '@/core/app'
import { staysOn } from '@/core/asker'
import { isDone } from '@/core/reply'
import type { RouteName } from '@/core/routes'
import { isMouldEdition } from '@/core/settings'
import type { OwnCompanyRecord } from './calls'

/**
 * `pageName` decides which of the optional fields are read; for `collegeDetail` only
 * `collegeDetailId` counts, and for a page that `pageJump` does not list, none of them.
 */
export interface PageTarget {
  pageName: string
  companyId?: string
  moduleNo?: string
  chainNewsDetailId?: string
  collegeDetailId?: string
}

interface TemplateServices {
  /** Opens a company's page as its visitors see it. */
  getCompanymoduleNo(request: { companyId: string }): Promise<void>
  /**
   * Outside the mould edition the named page is opened as it is. In that edition only `eIndex` is
   * accepted, and it stands for whichever home the company's template has.
   */
  switchPageModule(request: { pageName: string; type: 'replace' | 'default' }): void
  /** Whether a company's site lacks sections; nothing without an answer, which the user is told. */
  getTemplateInfo(company: { companyId: string; moduleNo: string }): Promise<boolean | undefined>
  /**
   * Gives undefined after a failed request and also after an answer without `data`; the toast has
   * been shown in both cases.
   */
  getCompayInfo(companyId: string): Promise<OwnCompanyRecord | undefined>
  /** Writes the keys of the target and opens it. */
  pageJump(target: PageTarget): Promise<void>
}

declare module '@/core/app' {
  interface App extends TemplateServices {}
}

/** Company web sites come in three templates; each has its own home and its own page for visitors. */
export function createTemplates(app: App): TemplateServices {
  const { storage, settings } = app
  // The module numbers of the second and third template. Any other number is treated as the first.
  const { n2, n3 } = app._const.companyModuleList
  const { one, two, three, four, five, eight } = settings.vora_company_module_type_list

  function pageJump({ pageName, companyId, moduleNo, chainNewsDetailId, collegeDetailId }: PageTarget) {
    if (pageName === 'eFriendIndex') return app.open(pageName, { Id: companyId })
    if (pageName === 'eFriendIndexTwo') return app.open(pageName, { Id: companyId, Module: moduleNo })
    if (pageName === 'chainNewsDetail') return app.open(pageName, { Id: chainNewsDetailId })
    if (pageName === 'collegeDetail') return app.open(pageName, { Id: collegeDetailId })
    // The cast is not checked at run time, and no key is written: a page that needs an id must get
    // its own line above.
    return app.push(pageName as RouteName)
  }

  async function getTemplateInfo({ companyId, moduleNo }: { companyId: string; moduleNo: string }) {
    // The catch turns a failed request into undefined, which the next line treats like a refusal.
    const answer = await app
      .withMask('', () => app.post('/compStation/queryUsrCompanyStationList', { companyNo: companyId, moduleNo }))
      .catch(console.error)
    // `void` makes this undefined and not false. Callers rely on the difference: false means a
    // complete site, undefined means that nothing is known.
    if (!answer || !isDone(answer)) return void app.$toast.show('获取信息失败')
    // `includes` compares strictly, so a type that comes as the text '6' would not match the
    // number 6 without the conversion.
    const present = answer.listData.map(({ stationType }) => Number(stationType))
    return [one, two, three, four, five, eight].some(type => !present.includes(type))
  }

  return {
    pageJump,
    getTemplateInfo,

    switchPageModule({ pageName, type }) {
      const move = type === 'replace' ? app.replace : app.push
      if (!isMouldEdition(settings)) return void move(pageName as RouteName)
      if (pageName !== 'eIndex') return app.$toast.show('页面跳转失败')
      // Only a company can have a home other than `eIndex`; a number that is neither `n2` nor `n3`
      // ends there too.
      const moduleNo = app.me.isCompany ? storage.get('companyModuleNo') : ''
      const homes: Record<string, RouteName> = { [n2]: 'eIndexTwo', [n3]: 'eIndexThree' }
      const home = homes[moduleNo] ?? 'eIndex'
      // Tapping the home tab while that home is shown must not add another visit.
      if (!app.isShown(home)) void move(home)
    },

    async getCompanymoduleNo({ companyId }) {
      // Must be taken before the first await, as it is what `staysOn` compares with later.
      const asker = app.screen.value
      const company = await app
        .withMask('', () => app.post('/usrCompany/searchOneNew', { companyId }))
        .catch(app.sayLost)
      // Undefined means that no answer came, which `sayLost` has dealt with. An answer without a
      // company passes this line and is reported by the next one.
      if (company === undefined || !staysOn(app, asker)) return
      if (!company) return app.$toast.show('该企业不存在')
      if (company.moduleNo !== n2) return pageJump({ pageName: 'eFriendIndex', companyId })
      const isMissing = await getTemplateInfo({ companyId, moduleNo: n2 })
      // Checked again because the user may have left during the second request.
      if (isMissing === undefined || !staysOn(app, asker)) return
      return pageJump({ pageName: isMissing ? 'eFriendIndex' : 'eFriendIndexTwo', companyId, moduleNo: n2 })
    },

    async getCompayInfo(companyId) {
      const answer = await app
        .withMask('', () => app.post('/usrCompany/getCompany', { companyId }))
        .catch(console.error)
      if (answer?.data) return answer.data
      app.$toast.show('获取信息失败')
    },
  }
}
