import { useApp } from '@/core/app'
import { useDeed } from '@/core/deed'
import type { CompanyGoodsForm, PersonGoodsForm } from './calls'

/** A little more than a request may take on its way. */
const leeway = 5000

/**
 * Saves a goods. When the answer on a new one is lost, the goods is looked for and, if the server has it, changed from
 * then on: it never stands there twice.
 */
export function useSaveGoods() {
  const app = useApp()
  const saveOnce = useDeed()
  let sent = { name: '', at: 0 }

  const post = (form: CompanyGoodsForm | PersonGoodsForm) => app.post('/yUsr1014/insertUsrShopGoodsPro', form)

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

  return (form: CompanyGoodsForm | PersonGoodsForm) => {
    if (form.id) return post(form)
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
