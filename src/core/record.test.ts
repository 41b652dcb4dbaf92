/*
 * Opens whole screens against the local platform and spoils an answer, to see what the user is
 * shown. It tells apart a record that is gone, an answer that was lost, one that the server
 * refuses, and one with a field missing. Gone is final, so the row leaves its list; lost or
 * refused must not pass for empty; an incomplete row must not take the others down with it. The
 * spoiling is set up in the seed, or after opening where the list has to be shown first.
 */
import { expect, it } from 'vitest'
import { withoutTags } from '@/helpers/texts'
import type { Role } from '../../local-platform/demo'
import type { Db, Platform } from '../../local-platform/platform'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import type { Path } from './calls'
import type { RouteName } from './routes'

/** 2001 has invited 1002. */
const received = {
  recruitInterviewInviteDetailRecruitResumesId: 9004,
  jobhuntInterviewInviteDetailRecruitResumesId: 9004,
}

it.each<[RouteName, keyof Db, string, reason: string]>([
  ['pAndSMain', 'demands', 'materialName', '采购订单不存在'],
  ['chainProjectList', 'projects', 'projectName', '项目不存在'],
  ['chainInnovateList', 'innovations', 'innovateTitle', '研发需求不存在'],
  ['circlesCenter', 'posts', 'content', '该信息已被删除'],
  ['focusCenter', 'articles', 'title', '该信息已被删除'],
  ['chainNewsList', 'news', 'title', '该信息已被删除'],
  ['chainIndex', 'jobPosts', 'posiName', '招聘信息不存在'],
  ['platformCourseMain', 'lessons', 'courseName', '课程不存在'],
  ['mallTwoGoodsList', 'goods', 'goodsName', '该商品状态已发生变化，无法查看详情'],
  ['resumesList', 'resumes', 'resumeName', '简历不存在'],
])('%s lets go of one of its %s that was deleted, and says why', async (route, table, field, reason) => {
  const { text, tap, platform, phone, settle } = await openApp(route, { as: 'buyer' })
  const rows = platform.db[table] as Record<string, string>[]
  // The field may hold markup and several lines; its first plain line is enough to find the row on
  // screen and to tap it.
  const nameOf = (row: Record<string, string>) => withoutTags(row[field]).split('\n')[0]!
  const deleted = rows.find(row => text().includes(nameOf(row)))!
  // Removed only now that the list is shown, so its row is stale and the tap asks for a record the
  // platform no longer has.
  rows.splice(rows.indexOf(deleted), 1)
  const name = nameOf(deleted)
  await tap(name)
  expect(text()).toContain(reason)
  // Asking again could not bring a deleted record back, so no retry is offered, and the title bar
  // has no action buttons left.
  expect(text()).not.toContain('点击重试')
  expect(document.querySelector('.title-bar .actions button')).toBeNull()
  phone.pressBack()
  await settle()
  expect(text()).not.toContain(name)
})

it('asks again for a record whose answer was lost, and keeps its row', async () => {
  const { text, tap, losing, phone, settle, platform } = await openApp('chainProjectList', { as: 'buyer' })
  const { projectName } = platform.db.projects.find(project => text().includes(project.projectName))!
  expectError('LostAnswer')
  // Pushed after the list has opened, so that opening it is not affected.
  losing.push('/userProject/queryUserProject')
  await tap(projectName)
  // A lost answer says nothing about the record itself: the page offers a retry, and the row stays
  // in the list.
  expect(text()).toContain('获取数据失败，点击重试')
  phone.pressBack()
  await settle()
  expect(text()).toContain(projectName)
})

it('keeps the name and the trade of a person whom the server refuses to describe', async () => {
  expectError('The server refused')
  const { app, text } = await openApp('my', {
    as: 'buyer',
    // This answer holds no data, so neither the trade nor the name can come from it.
    seed: (_, { delays }) => void delays.push({ path: '/usrCraftsman/queryCraftsmanById', answer: { code: 0 } }),
  })
  expect([app.storage.get('userClass'), text()]).toEqual([
    expect.stringContaining('模具'),
    expect.stringContaining('林工'),
  ])
})

it.each<[RouteName, Path, Role, keys: Record<string, number>]>([
  ['jobhuntDetail', '/usrJobWanted/queryUsrJobWantedById', 'companyTwo', { jobhuntDetailId: 8001 }],
  ['jobhuntCreate', '/usrJobWanted/queryUsrJobWantedById', 'buyer', { jobhuntCreateId: 8001 }],
  ['chainJobHuntDetail', '/usrJobWanted/querySearch', 'company', {}],
  ['recruitInterviewInviteDetail', '/usrCvDelivery/queryDetails', 'company', received],
  ['jobhuntInterviewInviteDetail', '/usrCvDelivery/queryDetails', 'friend', received],
  ['chainNewsDetail', '/portalNews/queryPortalNewsById', 'buyer', { chainNewsDetailId: 1 }],
  ['recruitCreate', '/y1001/queryEnterpriseContact', 'company', {}],
  ['createPurchas', '/y1001Usr/queryEnterpriseContact', 'buyer', {}],
  ['pInfo', '/usrCraftsman/queryCraftsmanById', 'buyer', {}],
  ['pFinanceAttestation', '/usrCraftsman/queryCraftsmanById', 'buyer', {}],
  ['pAndSMyIncomeList', '/userOrder/selectOrderAmt', 'buyer', {}],
  ['chainIndex', '/durazadCommon/queryChainPicList', 'buyer', {}],
  ['platformCourseMain', '/durazadCommon/queryPicList', 'buyer', {}],
  ['platformClassCourseMain', '/durazadCommon/queryPicList', 'buyer', {}],
  ['platformClassCourseMain', '/zrClassType/queryTwoClassType', 'buyer', {}],
  ['mallOneClassList', '/goodsType/category', 'buyer', {}],
  ['pAndSMain', '/durazadCommon/queryPicList', 'buyer', {}],
  ['controlCenter', '/durazadCommon/queryAppPublishMenu', 'company', {}],
  ['userCenter', '/zarnUsrAppCommon/queryAppUsrUcMenu', 'buyer', {}],
])('%s takes no refusal for what it has asked for', async (route, path, as, keys) => {
  expectError('The server refused')
  // The empty list beside the refusing code would look like an ordinary empty result to a screen
  // that reads listData alone.
  const answer = { code: 0, msg: '系统繁忙', listData: [] }
  const seed = (_: Db, { delays }: Platform) => void delays.push({ path, answer })
  const { text } = await openApp(route, { as, keys, seed })
  // Either the server's own msg or a general failure text will do; a silent empty page will not.
  expect(text()).toMatch(/系统繁忙|获取(数据|信息)失败/)
})

it.each<[RouteName, Path, field: string, Role, others: string, tap?: string]>([
  ['usrAddress', '/yUsr1010/queryUsrAddr', 'address', 'buyer', '幸福路1-3号'],
  ['selectIdentifier', '/usrCraftsmanCompany/queryAll', 'companyNameCn', 'buyer', '宁波海川模塑', '选择企业'],
  ['companyList', '/usrCraftsmanCompany/queryAll', 'companyNameCn', 'friend', '苏州澄川'],
  ['mallOneClassList', '/goodsType/category', 'typeName', 'buyer', '刀具耗材'],
  ['chainNewsList', '/newstype/queryNewsType', 'typeName', 'buyer', '企业'],
  ['shopPrintBillList', '/sysInvoice/query', 'userOrderList', 'company', 'H59黄铜棒'],
  ['recruitChatList', '/adbMessages/searchJobChatListPage', 'postMessages', 'company', '陈敏'],
  ['helpCenter', '/sysDescDoc/query', 'sysDescDocCategory', 'buyer', '如何更换手机号码', '账号与安全'],
  ['activitieIndex', '/sysLuckUserProduct/selectSysLuckUserProduct', 'productName', 'buyer', '抽中工具箱'],
  ['createProject', '/userProject/queryUserProject', 'amt', 'company', '360万'],
])('%s shows the others though %s gives one without its %s', async (route, path, field, as, others, button) => {
  // Never reset during a run, so a single field is lost and later answers come complete.
  let isDropped = false
  const { text, tap } = await openApp(route, {
    as,
    keys: { createProjectId: 801 },
    seed(db, platform) {
      db.teamLinks.push({ id: '1', craftsmanId: '1002', companyNo: '2003', auditState: 1 })
      const { call } = platform
      // JSON.parse calls this for each property in turn, and undefined removes the property. With
      // two rows that hold amt, the first loses it and the second keeps its value.
      const drop = (name: string, value: unknown) => {
        if (name !== field || isDropped) return value
        isDropped = true
      }
      platform.call = async (asked, ...rest) => {
        const answer = await call(asked, ...rest)
        // The answer goes through JSON text, so the removal hits a copy and not the platform's own
        // rows.
        return asked === path ? JSON.parse(JSON.stringify(answer), drop) : answer
      }
    },
  })
  // Some screens show the rows in question only after this button is tapped.
  if (button) await tap(button)
  // isDropped keeps the test from passing for nothing, when the path was not asked or its answer
  // has no such field.
  expect([isDropped, text()]).toEqual([true, expect.stringContaining(others)])
})
