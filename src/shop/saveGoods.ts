import { useApp } from '@/core/app'
import { useDeed } from '@/core/deed'
import { isDone, type Reply } from '@/core/reply'
import type { CompanyGoodsForm, EditedGoods, PersonGoodsForm } from './calls'

type GoodsForm = CompanyGoodsForm | PersonGoodsForm

/** A little more than a request may take on its way. */
const leeway = 5000

/**
 * Saves a goods. When the answer on a new one is lost, the goods is looked for and, if the server has it, changed from
 * then on: it never stands there twice.
 * @param stockFields what is sent of the stock of a stored goods, made of its record as it stands now
 */
export function useSaveGoods(stockFields: (stored: EditedGoods) => Pick<GoodsForm, 'shopPrice' | 'shopUserQty'>) {
  const app = useApp()
  const saveOnce = useDeed()
  let sent = { name: '', at: 0 }

  const post = (form: GoodsForm) => app.post('/yUsr1014/insertUsrShopGoodsPro', form)

  /** The goods that the last request has made, by the server's own clock. */
  async function findSent() {
    const since = Number(await app.post('/userOrder/queryCurrentTime')) - (performance.now() - sent.at) - leeway
    const { rows = [] } = await app.post('/yUsr1014/queryUsrShopGoods', {
      searchText: sent.name,
      page: 1,
      ...app.me.owner('companyNo', 'usrNo'),
      shopAuditState: 0,
    })
    return rows.find(row => row.goodsName === sent.name && Number(new Date(row.createDate)) >= since)
  }

  async function change(form: GoodsForm, id: string) {
    const answer = await app.post('/yUsr1014/queryShopGoods', { id })
    return isDone(answer) ? post({ ...form, ...stockFields(answer.data) }) : answer
  }

  return (form: GoodsForm): Promise<Reply> => {
    if (form.id) return change(form, form.id)
    return saveOnce({
      send() {
        sent = { name: form.goodsName, at: performance.now() }
        return post(form)
      },
      async find() {
        const found = await findSent()
        return found && post({ ...form, id: found.id, goodsNo: found.goodsNo })
      },
    })
  }
}
