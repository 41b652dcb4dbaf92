import type { App } from '@/core/app'
import { contentOf } from '@/core/deed'
import { isDone, rowsIn, type Reply } from '@/core/reply'
import { isSince } from '@/helpers/dates'
import type { CompanyGoodsForm, EditedGoods, PersonGoodsForm } from './calls'

type GoodsForm = CompanyGoodsForm | PersonGoodsForm

interface Editor {
  form: object
  /** What is sent of the stock of a stored goods, made of its record as it stands now. */
  stockFields(stored: EditedGoods): Pick<GoodsForm, 'shopPrice' | 'shopUserQty'>
}

/**
 * Saves a goods. When the answer on a new one is lost, the goods is looked for and, if the server has it, changed from
 * then on: it never stands there twice.
 */
export async function saveGoods(app: App, goods: GoodsForm, { form, stockFields }: Editor): Promise<Reply> {
  const write = (fields: GoodsForm) => app.post('/yUsr1014/insertUsrShopGoodsPro', fields)
  if (goods.id) {
    const { id } = goods
    const read = () => app.post('/yUsr1014/queryShopGoods', { id })
    const answer = await read()
    if (!isDone(answer)) return answer
    try {
      return await write({ ...goods, ...stockFields(answer.data) })
    } catch (error) {
      // If the server has the new stock all the same, the next try must not bring back what is bought from now on.
      const saved = await read()
      if (isDone(saved)) stockFields(saved.data)
      throw error
    }
  }

  const { goodsName } = goods
  const owner = app.me.owner('companyNo', 'usrNo')
  return app.doOnce({
    name: `goods ${contentOf(goods)}`,
    entry: form,
    async find(since) {
      const named = { searchText: goodsName, page: 1, ...owner, shopAuditState: 0 } as const
      const rows = rowsIn(await app.post('/yUsr1014/queryUsrShopGoods', named))
      const made = rows.find(row => row.goodsName === goodsName && isSince(row.createDate, since))
      return made && { code: 1, id: made.id, goodsNo: made.goodsNo }
    },
    send: made => write(made ? { ...goods, id: made.id, goodsNo: made.goodsNo } : goods),
  })
}
