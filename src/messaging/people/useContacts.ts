import { ref } from 'vue'
import { useApp } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { useScreen } from '@/core/screen'
import { pictureOf } from '@/services/party'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { MatchedContact } from './calls'
import { namedLike, readableContacts, toAddressBook, type Contact } from './phoneBook'

const asked = 1
const member = 4
const stranger = 5
const sliceSize = 10
const mostAtOnce = 16

/** The phone's contacts, of whom the server tells ten at a time who is a member. */
export function useContacts() {
  const app = useApp()
  const text = ref('')
  let contacts: Contact[] = []
  /** How far among the contacts of a name each page has come. */
  const ends: Record<string, number> = {}

  function toRow({ addressBook, friendStatus, usrCraftsman }: MatchedContact) {
    const [name = '', phone = ''] = addressBook.split(',')
    return { name, phone, status: Number(friendStatus), picture: pictureOf(app, false, usrCraftsman?.headImg) }
  }

  async function ask(slice: Contact[]) {
    const fields = { addressBook: toAddressBook(slice), userId: app.me.craftsmanId }
    const answer = await app.post('/adbFriends/queryAddressBook', fields)
    return rowsIn(answer, answer.listData).map(toRow)
  }

  /** Not all contacts are shown: slices are read until a page is full. The list may ask for a page again. */
  async function readPage({ name, page }: { name: string; page: number }) {
    const named = namedLike(contacts, name)
    const rows: ReturnType<typeof toRow>[] = []
    let end = ends[`${page - 1} ${name}`] ?? 0
    // Where many are friends already, more and more are asked about at once.
    for (let count = 1; rows.length < sliceSize && end < named.length; count = Math.min(2 * count, mostAtOnce)) {
      const slices: Contact[][] = []
      for (; slices.length < count && end < named.length; end += sliceSize)
        slices.push(named.slice(end, end + sliceSize))
      const answers = await Promise.all(slices.map(ask))
      rows.push(...answers.flat().filter(({ status }) => [asked, member, stranger].includes(status)))
    }
    ends[`${page} ${name}`] = end
    return rows
  }

  const list = usePagedList({
    frames: 'faces',
    key: 'phone',
    endsOn: 'short',
    footer: { noDataMsg: '暂无相关数据', loadComplete: '我是有底线的' },
    form: () => ({ name: text.value }),
    load: readPage,
  })

  function search() {
    if (!namedLike(contacts, text.value).length) void app.tell('没有查到更多结果')
    return list.reload()
  }

  async function read() {
    try {
      contacts = readableContacts(await app.withMask('正在读取通讯录', app.phone.readContacts))
    } catch (error) {
      console.error(error)
      return app.$toast.show('获取通讯录失败！')
    }
    return contacts.length ? search() : app.tell('手机通讯录为空！')
  }

  useScreen({ rightsComfirmAction: () => void read(), cancelsRightsAction() {} })
  void app.isRightCheck(1)

  return { text, list, search }
}
