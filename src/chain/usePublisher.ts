import { ref } from 'vue'
import { useApp } from '@/core/app'
import { unlessRefused } from '@/core/reply'
import { escapeHtml } from '@/helpers/escapeHtml'
import { userClassOf } from '@/helpers/texts'

const red = (text: string) => `<span style="color: var(--red)">${escapeHtml(text.trim())}</span>`

/** The account that publishes a notice. Its industry decides whether a class can be chosen for it. */
export function usePublisher() {
  const app = useApp()
  const { me, settings, storage } = app
  /** Two names, each followed by a blank; until it is read, that of the last time. */
  const industry = ref(storage.get('userClass') || settings.chainType)
  /** The same with the classes below. */
  const wholeIndustry = ref('')
  const isMember = () => industry.value === settings.chainType

  async function read() {
    const path = me.isCompany ? '/y1001/queryEnterpriseContact' : '/y1001Usr/queryEnterpriseContact'
    const contact = unlessRefused(await app.post(path, me.owner('companyNo', 'craftsmanId')))
    if (!contact) return undefined
    const known = me.isCompany ? contact.industryTypeName : contact.mainBusiness
    // An account without an industry, such as a new person's, counts as a member.
    wholeIndustry.value = known || settings.chainType.trim()
    industry.value = userClassOf(wholeIndustry.value)
    return contact
  }

  /** A notice from the time when the account was in another industry stays as it is; the user is told. */
  function mayChange(noticeIndustry: string, [notice, change]: [notice: string, change: string]) {
    if (noticeIndustry === industry.value) return true
    const content = `<div>该${notice}属于${red(noticeIndustry)}行业<br>你当前是${red(industry.value)}行业,无法进行修改${change}</div>`
    void app.zarnHintShow({ content })
    return false
  }

  return {
    read,
    isMember,
    wholeIndustry,
    mayChange,
    /** The class of a notice whose publisher can't choose one. */
    fixedClass: () => (isMember() ? {} : { industryTypeName: industry.value, industryTypeId: '0' }),
  }
}
