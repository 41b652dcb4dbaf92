import { ref, shallowRef } from 'vue'
import type { App } from '@/core/app'
import { createBusy } from '@/core/busy'
import { useLayer } from '@/core/layers'
import { readAccount } from '@/services/ownAccount'
import { ownParty } from '@/services/party'
import { channels } from '@/services/shareLink'

/** Groups of four; a number of fewer than eight digits is no code. */
export function invitationCode(no: string) {
  if (no.length < 8) return ''
  return [no.slice(0, 4), no.slice(4, 8), no.slice(8)].filter(Boolean).join(' ')
}

/** The card by which others join: a code to scan, a code to type, and a message to share. */
export function useInvitation(app: App) {
  const { me, _const, settings } = app
  const isOpen = ref(false)
  const card = shallowRef({ picture: '', code: '' })
  const { attempt } = createBusy(app)
  useLayer('qrCodePage', isOpen)

  async function open() {
    if (!me.isSignedIn) return app.linkLogin()
    const record = await app.withMask('', () => readAccount(app))
    if (!record) return
    const folder = me.isCompany ? _const.img_url_127 : _const.img_url_131
    card.value = { picture: `${folder}${record.qrCode}?${Date.now()}`, code: invitationCode(String(me.ownNo)) }
    isOpen.value = true
  }

  function share() {
    const { picture } = ownParty(app)
    app.shareService(channels, {
      title: `来自"${me.name}"的邀请`,
      content: `你的${me.isCompany ? '企友' : '好友'}邀请你注册下载"${settings.appName}"App，赶紧接受邀请吧！`,
      link: `${settings.shareUrl}/usrCenter/download?craftsmanId=${me.ownNo}`,
      imgOne: picture,
      imgTwo: picture,
    })
  }

  return { isOpen, card, open: () => attempt(open), share }
}
