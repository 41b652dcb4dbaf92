import { hasShop, isAttested } from '@/account/standing'
import type { App } from '@/core/app'
import { staysOn } from '@/core/asker'

/** Leads to the own shop, to its registration, or first to the attestation. `mark` ends the failures' texts. */
export async function openOwnShop(app: App, mark = '') {
  const screen = app.screen.value
  const attested = await app.withMask('正在操作', () => isAttested(app))
  if (attested === 'failed') return app.$toast.show(`获取数据失败${mark}`)
  if (attested === 'no') {
    const kind = app.me.isCompany ? '企业' : '实名'
    const isWanted = await app.ask(`你尚未通过${kind}认证，无法进入店铺，是否马上认证？`)
    return isWanted ? app.push('attestationManagement') : undefined
  }
  const shop = await app.withMask('正在查询店铺信息', () => hasShop(app))
  if (shop === 'failed') return app.$toast.show(`查询店铺信息失败${mark}`)
  if (staysOn(app, screen)) return app.push(shop === 'yes' ? 'consoleMain' : 'registerShop')
}
