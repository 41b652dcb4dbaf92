/*
 * Reads the company that a site belongs to and builds the share request from it. The logo's
 * address is derived from that reading and is empty until there is one. Sharing needs the
 * company's name, so before the reading is there a tap only says that it is loading.
 */
import { computed } from 'vue'
import type { App } from '@/core/app'
import { useReading } from '@/core/reading'
import { unlessRefused } from '@/core/reply'
import { shareLink } from '@/services/shareLink'

interface Shared {
  companyNo: string
  moduleNo: string
  /** The account that the readers of a shared page are counted for. */
  invitationCode: string
}

/** Whom a site belongs to, and the way to share it. */
export function useCompany(app: App, { companyNo, moduleNo, invitationCode }: Shared) {
  const {
    value: company,
    isFailed: hasNoCompany,
    load: readCompany,
  } = useReading(async () => {
    if (!companyNo) return undefined
    return unlessRefused(await app.post('/usrCompany/searchOneNew', { companyId: companyNo })) ?? undefined
  })
  const logo = computed(() => (company.value?.companyLogo ? app._const.img_url_126 + company.value.companyLogo : ''))

  function share() {
    if (!company.value) {
      // A failed reading is started again here, so that a later tap can succeed; otherwise the
      // user is just told to wait.
      if (hasNoCompany.value) void readCompany()
      return app.$toast.show('正在加载服务，请稍后...')
    }
    const link = shareLink(app, {
      pageType: 'eFriendIndexTwo',
      sourceId: companyNo,
      userType: 1,
      invitationCode,
      sourceType: moduleNo,
    })
    const { companyNameCn: name } = company.value
    const targets = ['QQ好友', '微信好友', '朋友圈'].map(type => ({ type }))
    app.shareService(targets, { title: name, content: name, link, imgOne: logo.value, imgTwo: logo.value })
  }

  return { company, hasNoCompany, readCompany, logo, share }
}
