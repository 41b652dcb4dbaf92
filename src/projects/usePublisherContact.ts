import { computed, type Ref } from 'vue'
import { useApp } from '@/core/app'
import { escapeHtml } from '@/helpers/escapeHtml'
import { partyOf } from '@/services/party'
import { usePaidContact } from '@/wallet/usePaidContact'
import type { Publisher } from './calls'

/** How a publisher can be reached, and whether the reader may know it: some have no more than a name. */
function contactOf({ usrCompany: company, usrCraftsman: person }: Publisher) {
  const [name, phone, email] = company
    ? [company.linker, company.phone, company.email]
    : [person?.realName, person?.usrTel, person?.email]
  const rows = { 联系人: name, 手机号: phone, 邮箱: email }
  return {
    rows: Object.entries(rows).filter((row): row is [string, string] => Boolean(row[1])),
    isGiven: phone != null || email != null || company?.linker != null,
  }
}

interface Subject {
  id: string
  record: Ref<Publisher | undefined>
  load: () => Promise<unknown>
}

/** The contact behind the record shown: paid for once, then shown at each tap. */
export function usePublisherContact(screen: 'chainProjectDetail' | 'chainFinanceDetail', subject: Subject) {
  const app = useApp()
  const { record, load } = subject
  const contact = computed(() => contactOf(record.value ?? {}))

  async function show() {
    const before = record.value
    // The record may have been read before it was paid for.
    if (!contact.value.isGiven) await app.withMask('', load)
    const { rows, isGiven } = contact.value
    if (!rows.length || (!isGiven && record.value === before)) return app.$toast.show('获取信息失败')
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
    isLocked: computed(() => !contact.value.isGiven),
    see: unlock,
  }
}
