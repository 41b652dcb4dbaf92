import type { Area, Call } from '../platform'

/** By the end of the link's path, or by the type that it names. */
const subjects: Record<string, string> = {
  goodsDetail: '商品',
  goodsDetailTwo: '商品',
  purchas: '采购需求',
  recruitDetail: '招聘职位',
  jobhuntDetail: '求职信息',
  chainJobHuntDetail: '求职信息',
  collegeDetail: '资讯',
  newsDetail: '新闻',
  pindex: '个人主页',
  eindex: '企业主页',
  eFriendIndexTwo: '企业主页',
  activitieIndex: '抽奖活动',
  integralMallMain: '积分商城',
  myTeamInvite: '团队邀请',
  download: '注册邀请',
}

const sharedPage = ({ path, form }: Call) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>分享</title><body style="font:16px sans-serif;padding:24px">
<h1 style="font-size:20px">好友分享：${subjects[form.pageType || path.split('/').at(-1)!] ?? '页面'}</h1>
<p>具体内容由应用服务器展示，本地平台没有这一页。</p><p><a href="/">打开应用</a></p>`

const shared = ['setData', 'pindex', 'eindex', 'collegeDetail', 'newsDetail'].map(name => `share/${name}`)
const others = ['goodsDetail', 'chainJobHuntDetail', 'activitieIndex', 'integralMallMain', 'myTeamInvite', 'download']

/** What others open who get a link from the app. */
export const sharedPages = {
  pages: Object.fromEntries([...shared, ...others].map(name => [`/usrCenter/${name}`, sharedPage])),
} satisfies Area
