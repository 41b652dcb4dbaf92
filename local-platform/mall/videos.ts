/*
 * Builds a whole HTML page on the server, with one full-height article for each goods that has a
 * film. The page needs no script: the films start by themselves, and a link with the app's own
 * scheme leads back to the goods.
 */
import { escapeHtml } from '@/helpers/escapeHtml'
import type { Area } from '../platform'

const style = `body{margin:0;background:#0d2038;color:#fff;font:16px/24px sans-serif}
article{display:flex;flex-direction:column;justify-content:center;min-height:100vh}
video{display:block;width:100%;background:#fff}h1{margin:16px 12px 4px;font-size:18px}p{margin:0 12px;opacity:.7;font-size:14px}
a{margin:16px 12px 24px;border-radius:8px;background:#0080ff;color:#fff;line-height:48px;text-align:center;text-decoration:none}`

/** The outside video page: short films, each with a link to the goods that it shows. */
export const videos = {
  pages: {
    '/videos/'({ db }) {
      // Only goods with shopState 5 appear. Browsers commonly let films start unasked only when
      // muted, so the video tag needs both words.
      const films = db.goods
        .filter(({ goodsVides, shopState }) => goodsVides && shopState === 5)
        .map(
          ({ id, goodsNo, goodsName, goodsVides }) => `<article>
<video src="/file/durazad/usrShopGoods/video/${goodsVides}" autoplay muted loop playsinline></video>
<h1>刀具实拍</h1><p>${escapeHtml(goodsName)}</p>
<a href="tlqapp://goodsLink?gId=${id}&gNo=${goodsNo}&shopType=8">看看这把刀</a></article>`,
        )
      return `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>短视频</title><style>${style}</style><body>${films.join('')}</body></html>`
    },
  },
} satisfies Area
