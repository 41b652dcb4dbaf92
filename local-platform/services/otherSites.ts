/*
 * Stands in for two external websites with fixed pages, a job site and a brand album, each
 * answered as a constant string whatever the request holds.
 */
import type { Area } from '../platform'

/**
 * The server tells a page from JSON by its beginning, so the lower-case doctype has to stay the
 * very first thing in both strings.
 */
const jobSite = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>招聘网</title><body style="font:16px sans-serif;padding:24px"><h1 style="font-size:20px">模具人才网</h1><p>这里是外部招聘网站。</p>`

const album = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>品牌画册</title><style>
body{margin:0;font:16px/28px sans-serif;color:#1a1a1a}img{display:block;width:100%}
section{padding:24px 16px 32px}h1{margin:0 0 8px;font-size:24px}h2{margin:24px 0 4px;font-size:18px}p{margin:0;color:#555}
</style><body><img src="/images/work-hall-wide.svg" alt=""><section><h1>把模具做到安静</h1><p>二十年，只做一件事：让每一次合模都一样。</p>
<h2>从图纸开始</h2><p>设计、加工、检测在同一间厂房，您看得到每一步。</p></section><img src="/images/work-mill-wide.svg" alt="">
<section><h2>交到您手上</h2><p>样件、检测报告和模具档案一起出门。</p></section></body></html>`

/** Sites of others that the client opens. */
export const otherSites = {
  pages: {
    '/jobs/': () => jobSite,
    '/album/': () => album,
  },
} satisfies Area
