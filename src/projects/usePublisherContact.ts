import { computed, type Ref } from 'vue'
import { useApp } from '@/core/app'
import { escapeHtml } from '@/helpers/escapeHtml'
import { partyOf } from '@/services/party'
import { usePaidContact } from '@/wallet/usePaidContact'
import type { Publisher } from './calls'

/** How a publisher can be reached; nothing when the reader may not know it. */
function contactOf({ usrCompany: company, usrCraftsman: person }: Publisher) {
  const [name, phone, email] = company
    ? [company.linker, company.phone, company.email]
    : [person?.realName, person?.usrTel, person?.email]
  if (phone == null && email == null) return undefined
  const rows = { 联系人: name, 手机号: phone, 邮箱: email }
  return Object.entries(rows).filter((row): row is [string, string] => Boolean(row[1]))
}

interface Subject {
  id: string
  record: Ref<Publisher | undefined>
  load: () => Promise<unknown>
  isOwn?: () => boolean
}

/** The contact behind the record shown: paid for once, then shown at each tap. */
export function usePublisherContact(screen: 'chainProjectDetail' | 'chainFinanceDetail', subject: Subject) {
  const app = useApp()
  const { record, load } = subject
  const contact = () => record.value && contactOf(record.value)

  async function show() {
    // The record may have been read before it was paid for.
    if (!contact()) await app.withMask('', load)
    const rows = contact()
    if (!rows) return app.$toast.show('获取信息失败')
    const lines = rows.map(([label, text]) => `<div>${label}：${escapeHtml(text)}</div>`)
    void app.zarnAlertShow({ title: '联系方式', content: lines.join('') })
  }

  const { unlock, isBusy } = usePaidContact(screen, {
    ...subject,
    isType: () => partyOf(app, record.value ?? {}).kind,
    show,
  })

  return {
    isBusy,
    isLocked: computed(() => !contact()),
    see() {
      if (app.me.isSignedIn && !record.value) return app.$toast.show('正在获取信息，请稍后...')
      return unlock()
    },
  }
}
