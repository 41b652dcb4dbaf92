/*
 * Opens built screens while answers come late, refused, lost or loosely formed, and checks that
 * they still show something and offer a way back. On loading, the module makes a platform of its
 * own just to read ids from its seeds, and keysOf() turns these into what an opener would have
 * left behind. sweep() then registers one test per route of its half, and the lists of routes say
 * which checks a screen is spared. The ids fit only while the platform behind openApp() is seeded
 * alike.
 */
import { expect, it } from 'vitest'
import { routeNames, type RouteName } from '@/core/routes'
import type { OrderDraft } from '@/mall/draft'
import { isBuilt } from '@/shell/screens'
import { createPlatform } from '../../local-platform/createPlatform'
import { expectError } from '../console'
import { loosenesses } from '../loosen'
import { openApp } from '../openApp'

/**
 * Travels as text: GoodsMsg holds a JSON list with this one draft in it.
 */
const draft: OrderDraft = {
  shopName: '恒立标准件',
  saleType: 1,
  isShop: 5,
  isType: 1,
  goodsUser: '2101',
  shopType: 1,
  goodsNo: 'SP301',
  goods: [{ gImg: '', gName: '铣刀', gSpec: [{ name: '外径', value: '10mm' }], gCount: 1, gPrice: '39.7' }],
}

/** What openers leave; each screen finds what it asks for. */
const handed = {
  Id: 301,
  No: 'SP301',
  OrderNo: 638201070001,
  GoodsMsg: JSON.stringify([draft]),
  UserId: 1002,
  UserType: 0,
  UserName: '陈敏',
  GoodsUserId: 1002,
  GoodsUserType: 0,
  GoodsUserName: '陈敏',
  ShopPointNo: 702,
}
/** Numbers that the seeds give out, by what they are of. */
const { lessons, resumes, jobAds, envelopes, projects, innovations, posts, articles, jobPosts, cvDeliveries, chats } =
  createPlatform().db
/**
 * These lookups run while the module loads. If a seed no longer has the record, reading its id
 * throws, and the files that import the sweep fail before a test is registered.
 */
const lessonId = lessons.find(({ courseName }) => courseName === '型腔刀路怎么排')!.courseId
/**
 * The order of the entries counts: keysOf() gives the first as work history and the last as
 * education.
 */
const { id: resumeId, usrResumeItemList: entries } = resumes.find(({ craftsmanId }) => craftsmanId === '1001')!
const invitation = cvDeliveries.find(({ craftsmanId, state }) => craftsmanId === '1001' && state === 2)!.id
const received = cvDeliveries.find(({ companyId }) => companyId === '2001')!
/**
 * Either side may have begun the chat. Sorting makes 2001,1002 and 1002,2001 the same text.
 */
const recruitment = chats.find(({ createNo, objectNo }) => [createNo, objectNo].sort().join() === '1002,2001')!
/**
 * The general fields are spread under the route's name, so shopToSList gets shopToSListId: 301.
 * Keys that stand after the spread replace a general one of the same name, so they must stay below
 * it, or a detail screen would be opened with 301 instead of an id from the seeds.
 */
const keysOf = (route: RouteName) => ({
  appRulesMeasures: 1,
  redEnvelopesListRedId: envelopes.find(({ owner }) => owner === '1001')!.id,
  ...Object.fromEntries(Object.entries(handed).map(([field, value]) => [route + field, value])),
  dynamicDetailId: posts[0]!.id,
  collegeDetailId: articles[0]!.id,
  rAndJChatChatNo: recruitment.chatNo,
  shareId: posts[0]!.id,
  oneShareId: articles[0]!.id,
  userCoursesDetailId: lessonId,
  userCoursesDetailUserId: 1325,
  chainProjectDetailId: projects[0]!.id,
  chainInnovateDetailId: innovations[0]!.innovateId,
  chainFinanceDetailId: 1401,
  createProjectId: projects.find(({ owner }) => owner === '1001')!.id,
  createInnovateId: innovations.find(({ owner }) => owner === '1001')!.innovateId,
  resumesDetailId: resumeId,
  resumesEditInfoId: resumeId,
  recruitDetailId: jobPosts[0]!.id,
  recruitCreateId: jobPosts.find(({ companyId }) => companyId === '2001')!.id,
  recruitResumesDetailId: received.resumeId,
  recruitResumesDetailRecruitResumesId: received.id,
  recruitInterviewInviteDetailRecruitResumesId: received.id,
  jobhuntInterviewInviteDetailRecruitResumesId: invitation,
  myTeamClassListId: 1002,
  myTeamClassListName: '陈敏',
  myTeamInviteClassListId: 1002,
  myTeamInviteClassListName: '陈敏',
  jobhuntDetailId: jobAds[0]!.id,
  jobhuntCreateId: jobAds.find(({ craftsmanId }) => craftsmanId === '1001')!.id,
  resumesEditWorkHistoryId: entries![0]!.id,
  resumesEditWorkHistoryResumeId: resumeId,
  resumesEditEducationalHistoryId: entries!.at(-1)!.id,
  resumesEditEducationalHistoryResumeId: resumeId,
})

/** They lead on by themselves, or ask for a decision. */
const withoutWayBack: RouteName[] = [
  'aliPay',
  'wxPay',
  'loginAndRegister',
  'selectIdentifier',
  'voraBootPage',
  'indexOne',
]
/**
 * These are opened with a company signed in, the others with a buyer.
 */
const ofCompanies: RouteName[] = ['rAndJChat', 'eIndex', 'eIndexTwo', 'eIndexThree']
/** What they order travels in memory. */
const closeThemselves: RouteName[] = [
  'mallCenterOneConfirmOrder',
  'integralMallconfirmOrder',
  'giftsMallMainconfirmOrder',
]
/** Nothing is there, and no refusal hides that: they ask the chat server, or the phone. */
const knowByThemselves: RouteName[] = ['shopToSList', 'userCoursesDownloadList']
/** Without an activity there's nothing to see. */
const leavesWhenRefused: RouteName = 'activitieIndex'

/**
 * Filtered before the halves are dealt out, so a place counts among the screens that are really
 * opened.
 */
const routes = routeNames.filter(route => isBuilt(route) && !closeThemselves.includes(route))

// What couldn't be read is logged.
const logged = {
  late: [],
  refusing: ['Nothing was found', 'are unknown', 'no sums', 'refused'],
  lost: ['Failed to fetch', 'unknown'],
  loose: [],
}

/** What the client asks for by itself. */
const askedByAll = /^\/usrMallType\/query|queryFriendsApply$|queryAutoResPonse$|searchJobChatListPage$/

/** What a screen couldn't read, or doesn't have. */
const lacks = (text: string) => text.match(/点击重试|失败|没有|暂无/g)

/** Opens every other screen that is built on a line of a kind: two files share the work. */
export function sweep(line: keyof typeof logged, half: 0 | 1) {
  // Half 0 takes places 0, 2, 4 and half 1 takes 1, 3, 5, so the two together open each screen
  // once. The place is that in the full list: leaving out the one screen on a refusing line moves
  // no other into the wrong half.
  const shown = routes.filter((route, at) => at % 2 === half && (line !== 'refusing' || route !== leavesWhenRefused))
  it.each(shown)(`%s stands when answers are ${line}`, async route => {
    // Announced before the screen opens, because the failures are logged while it loads.
    logged[line].forEach(expectError)
    // Kept apart from the answers, so that the loose case can open the same screen again in the
    // ordinary way.
    const options = { as: ofCompanies.includes(route) ? 'company' : 'buyer', keys: keysOf(route) } as const
    const answers = line === 'loose' ? { loose: loosenesses } : { line }
    const { app, route: shown, sent, text, leave } = await openApp(route, { ...options, ...answers })
    expect(document.querySelector('.host')?.textContent.trim(), 'an empty page').toBeTruthy()
    // Asks for the route that is there now, not the one opened, as some screens lead on by
    // themselves.
    if (!withoutWayBack.includes(shown())) {
      expect(
        document.querySelector('[aria-label=返回], [aria-label=菜单], .bottom-bar, .nav-bottom'),
        'a way back',
      ).toBeTruthy()
    }
    expect(app.layers.top()).not.toBe('mask')
    // Leaves what the screen itself asked for. One that asked for nothing has lost nothing, so on
    // a lost line it need not offer to read again.
    const own = sent.map(({ path }) => path).filter(path => !askedByAll.test(path))
    if (line === 'lost' && own.length)
      expect(text(), `an offer to read again: ${own.join()}`).toMatch(/点击重试|获取(认证信息)?失败|已完成支付/)
    // Several failed requests must share one offer: one 点击重试 passes, two fail, and no match counts
    // as 0.
    expect(text().match(/点击重试/g)?.length ?? 0, 'offers to read again').toBeLessThan(2)
    // A refusal says nothing about what exists, so words like 暂无 would tell the user something
    // untrue.
    if (line === 'refusing' && !knowByThemselves.includes(route))
      expect(text(), 'a refusal taken for nothing').not.toMatch(/没有|暂无|已加载完成/)
    if (line === 'loose') {
      // Read before leave(), while the loosely answered screen is still there to be read.
      const found = lacks(text())
      leave()
      // Loose answers must lose nothing: the same words in the same order are expected as with
      // ordinary answers. A screen that rightly says 暂无 once gives ['暂无'] both times, and one that
      // lacks nothing gives null both times.
      expect(found).toEqual(lacks((await openApp(route, options)).text()))
    }
  })
}
