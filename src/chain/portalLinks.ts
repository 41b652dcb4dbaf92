/*
 * Decides where a tap on the portal leads. Menu entries go by their name, either to a page of
 * their own or to the company directory. Links from the server pass through openPortalLink, which
 * treats them by source: records hold JSON, tiles may be bound to a kind of account, and the rest
 * are route names. Bound tiles check the sign-in first and then the identity, and may end in a
 * question instead of a screen.
 */
import { checkSiteQuota, goToIdentityChoice, queryOwnedCompanies } from '@/account/identity'
import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import type { RouteName } from '@/core/routes'
import { readJson } from '@/helpers/readJson'
import type { PortalEntry } from './calls'
import { wholeTrade } from './chainClasses'

/**
 * The keys are compared with menuName, so a name added here no longer opens the directory.
 */
const ownPages = {
  订单: (app: App) => app.open('orderList', { PId: '-1', ...wholeTrade(app) }),
  保障: (app: App) => app.push('chainGuaranteesList'),
}

/** Most entries of the menu name a directory. */
export const isDirectory = ({ menuName }: PortalEntry) => !(menuName in ownPages)

/**
 * The directory check has to come first, because the cast below relies on the name being a key of
 * ownPages.
 */
export function openMenuEntry(app: App, entry: PortalEntry) {
  const { menuName, menuNo } = entry
  if (isDirectory(entry)) return app.open('chainCompanyClassList', { MenuNo: menuNo, MenuName: menuName })
  return ownPages[menuName as keyof typeof ownPages](app)
}

const openNewSite = (app: App) => app.open('selectCompanyTemplate', { CompanyId: '' })

/**
 * Three outcomes are kept apart: true, false and undefined for a refused or failed query. Only a
 * definite false may lead to the offer to create a company. A list that is already loaded saves
 * the request.
 */
async function askForCompany(app: App) {
  const hasCompany =
    app.caches.user.companyList.length > 0 ||
    (await app
      .withMask('', () => queryOwnedCompanies(app))
      .then(answer => (isDone(answer) ? answer.listData.length > 0 : undefined))
      .catch(console.error))
  if (hasCompany === undefined) return app.$toast.show('获取信息失败')
  if (hasCompany) return askToSwitch(app, '企业版')
  if (await app.zarnAlertShow({ content: '<div>您尚未创建企业，是否立即创建</div>' })) await openNewSite(app)
}

async function askToSwitch(app: App, identity: '个人版' | '企业版') {
  if (await app.zarnAlertShow({ content: `<div>是否切换${identity}</div>` })) goToIdentityChoice(app)
}

/** Tiles that belong to one kind of account. */
const boundLink = /^(relationshipsNet|circlesCenter)-([PE])$/

/**
 * A person at a company tile may not have a company yet, hence askForCompany; a company at a
 * personal tile can be asked to switch at once.
 */
function openBound(app: App, route: RouteName, isForCompanies: boolean) {
  if (!app.me.isSignedIn) return app.linkLogin()
  if (isForCompanies === app.me.isCompany) return app.push(route)
  return isForCompanies ? askForCompany(app) : askToSwitch(app, '个人版')
}

interface Target {
  urlType?: string
  param?: { companyNo?: string }
}

/**
 * A company target without a number opens nothing, as does an unknown urlType.
 */
async function openTarget(app: App, { urlType, param }: Target) {
  if (urlType === 'company' && param?.companyNo) return app.getCompanymoduleNo({ companyId: param.companyNo })
  if (urlType === 'pAndSMain') return app.push('pAndSMain')
  if (urlType !== 'createCompany') return
  if (!app.me.isSignedIn) return app.linkLogin()
  if (await checkSiteQuota(app)) await openNewSite(app)
}

/** Where the server's links lead: the first two carousels carry records, all else names of screens. */
export async function openPortalLink(app: App, source: 'record' | 'tile' | 'route', link?: string | null) {
  if (link === 'shortVideo') return app.openVideoWebView()
  // The tile link 'circlesCenter-E' gives the route circlesCenter and the owner E. Without a match
  // route is undefined and the link is handled below.
  const [, route, owner] = (source === 'tile' && boundLink.exec(link ?? '')) || []
  if (route) return openBound(app, route as RouteName, owner === 'E')
  if (source === 'record') return openTarget(app, readJson<Target>(link) ?? {})
  await app.push(link as RouteName)
}
