import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { readAccount } from '@/services/ownAccount'

/** The address of the user's own code: to register by, or to his home page. A guest is asked to sign in. */
export function useOwnCode(kind: 'qrCode' | 'homepageCode') {
  const app = useApp()
  const { me, _const, settings } = app
  const folder = {
    qrCode: me.isCompany ? _const.img_url_127 : _const.img_url_131,
    homepageCode: me.isCompany ? _const.img_url_128 : _const.img_url_132,
  }[kind]

  if (!me.isSignedIn) app.linkLogin()
  return useReading(async () => {
    if (!me.isSignedIn) return ''
    const account = await readAccount(app)
    const version = kind === 'qrCode' ? Date.now() : settings.updateCache
    return account && (account[kind] ? `${folder}${account[kind]}?${version}` : '')
  })
}
