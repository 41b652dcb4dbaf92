/*
 * Shows the own shop in a form and stores a row as soon as it is changed. `saveRow` covers the
 * screen, lets `store` send the change together with the rest of the shop's data, and tells the
 * form whether it worked. `readShop` serves three purposes: it fills the form, notes the logo
 * before a new one is sent, and shows afterwards whether a change has arrived. The reading starts
 * at once, and the form is returned without waiting for it.
 */
import { useApp } from '@/core/app'
import { contentOf } from '@/core/deed'
import { isDone } from '@/core/reply'
import { loadRegions } from '@/data/load'
import { fmtDate_two } from '@/helpers/dates'
import { checkMobile } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import type { Chosen } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import type { ShopForm } from './calls'
import { logoFile, logoFormat, ownShop, shopWord } from './ownShop'

/** The own shop, row by row; each change is stored at once. */
export function useShopProfile() {
  const app = useApp()
  const word = shopWord(app)

  // A refused or failed answer becomes undefined, which the callers have to expect.
  async function readShop() {
    const answer = await app.post('/usrShop/queryMyShop', { shopId: app.me.ownNo })
    return isDone(answer) ? answer.data : undefined
  }

  /** A lost answer is made up for by what the shop says then. */
  async function store(fields: object) {
    // The request carries the whole shop, with the changed fields laid over the present ones.
    const changed: ShopForm = { ...ownShop(app), ...fields }
    // This must be read before sending, as afterwards the former logo could no longer be told from
    // the new one. Without a logo to send, the request is spared.
    const formerLogo = changed.shop_logo && (await readShop())?.shopLogo
    return app.makeSure({
      name: `shop: ${contentOf(fields)}`,
      async isSo() {
        const shop = await readShop()
        // The picture sent can't be compared with the `shopLogo` that the server keeps, so a logo
        // that differs from the former one counts as stored.
        if (changed.shop_logo) return shop && shop.shopLogo !== formerLogo
        const stored = new Map(Object.entries({ ...shop }))
        // Null or missing on the server equals empty text here: an introduction cleared to ''
        // counts as stored when the shop has null. Other values must match exactly.
        return Object.entries(fields).every(([name, text]) => (stored.get(name) ?? '') === text)
      },
      send: () => app.post('/usrShop/insertUsrShop', changed),
    })
  }

  // The result tells the form whether the row was stored; the server's message is shown only on
  // failure.
  async function saveRow(fields: object) {
    const answer = await app.withMask('正在更新', () => store(fields))
    if (!isDone(answer)) app.$toast.show(answer.msg)
    return isDone(answer)
  }

  const form = useRowForm(
    [
      {
        rows: [
          { kind: 'text', title: `${word}类型`, field: 'grade', readonly: true },
          { kind: 'text', title: '开店时间', field: 'opened', readonly: true },
        ],
      },
      {
        rows: [
          {
            kind: 'text',
            title: `${word}名称`,
            field: 'shopName',
            required: true,
            panel: '请输入名称，4-8个字',
            checks: [must(({ length }) => length >= 4 && length <= 8, `${word}名称在4-8个字以内`)],
          },
          { kind: 'picture', title: `${word}logo`, field: 'shop_logo', format: logoFormat, fileName: logoFile },
          {
            kind: 'text',
            title: `${word}简介`,
            field: 'shopIntro',
            prompt: `请输入${word}简介`,
            panel: '请输入简介',
            long: true,
            checks: [atMost(200, '简介在200个字以内')],
          },
          {
            kind: 'choice',
            title: `${word}地址`,
            field: 'cityAddr',
            prompt: `请选择${word}地址`,
            choices: loadRegions,
            // The row isn't required, so there may be no region; a chosen one is sent as its text
            // alone.
            send: (region: Chosen | undefined) => ({ cityAddr: region?.text }),
          },
          {
            kind: 'text',
            title: '详细地址',
            field: 'addr',
            required: true,
            prompt: '请输入详细地址',
            panel: '实体店位置,尽量精确填写',
            long: true,
          },
        ],
      },
      {
        rows: [
          {
            kind: 'text',
            title: '联系人',
            field: 'shopLinkman',
            required: true,
            prompt: '请输入',
            panel: '请输入联系人姓名',
            checks: [atMost(10, '联系人姓名在10个字以内')],
          },
          {
            kind: 'text',
            title: '联系电话',
            field: 'shopTelphone',
            required: true,
            prompt: '请输入',
            panel: '请输入联系方式',
            panelTitle: '联系方式',
            keyboard: 'tel',
            checks: [must(checkMobile, '你输入的联系方式不正确')],
          },
        ],
      },
    ],
    { saveRow },
  )

  // Turns the server's record into row values. Undefined stands for a failed reading.
  void form.read(async () => {
    const record = await readShop()
    if (!record) return undefined
    const { profitSharingType, createDate, shopLogo, cityAddr, ...shop } = record
    return {
      grade: app._const.shopTypeList.find(({ value }) => value === String(profitSharingType))?.text,
      opened: fmtDate_two(createDate),
      shopName: shop.shopName,
      shop_logo: shopLogo ? app._const.img_url_148 + shopLogo : undefined,
      shopIntro: shop.shopIntro ?? '',
      cityAddr: cityAddr ? { text: cityAddr } : undefined,
      addr: shop.addr ?? '',
      shopLinkman: shop.shopLinkman ?? '',
      shopTelphone: shop.shopTelphone ?? '',
    }
  })

  return form
}
