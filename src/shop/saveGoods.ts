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
    const answer = await app.post('/yUsr1014/queryShopGoods', { id: goods.id })
    return isDone(answer) ? write({ ...goods, ...stockFields(answer.data) }) : answer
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
