import { hasShop, isAttested } from '@/account/standing'
import type { App } from '@/shell/app'
import { staysOn } from '@/shell/asker'

/** Leads to the own shop, to its registration, or first to the attestation. `mark` ends the failures' texts. */
export async function openOwnShop(app: App, confirmFun: 'myCertificate' | 'controlCenterCertificate', mark = '') {
  const screen = app.screen.value
  const attested = await app.withMask('正在操作', () => isAttested(app))
  if (attested === 'failed') return app.$toast.show(`获取数据失败${mark}`)
  if (attested === 'no') {
    const kind = app.me.isCompany ? '企业' : '实名'
    return app.zarnAlertShow({
      content: `<div>你尚未通过${kind}认证，无法进入店铺，是否马上认证？</div>`,
      confirmFun,
    })
  }
  const shop = await app.withMask('正在查询店铺信息', () => hasShop(app))
  if (shop === 'failed') app.$toast.show(`查询店铺信息失败${mark}`)
  else if (staysOn(app, screen)) app.push(shop === 'yes' ? 'consoleMain' : 'registerShop')
}
