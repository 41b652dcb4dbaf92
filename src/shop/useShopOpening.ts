/*
 * Builds the form for opening a shop, in which region, address and map point depend on one
 * another. Choosing a region clears all three and asks the server for the region's code; the
 * region returns to the form with that code. Until then the map can't be opened, because
 * `choosePoint` needs the town stored with the region. The finished form is returned, and the
 * opening itself isn't requested here.
 */
import { useApp } from '@/core/app'
import { unlessRefused } from '@/core/reply'
import { loadRegions } from '@/data/load'
import { townOf } from '@/data/regions'
import { pathText } from '@/data/tree'
import { checkMobile } from '@/helpers/validators'
import { useMapPoint } from '@/services/mapPoint'
import { atMost, must } from '@/ui/forms/checks'
import type { Chosen } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import { logoFile, logoFormat, shopWord } from './ownShop'

/**
 * The region row's value after the lookup. Before it, the value is just the town's name as text.
 */
interface Region {
  /** The map offers points of this place only. */
  town: string
  /** The server's code of the region. */
  code: string
}

/** The form that opens a shop. */
export function useShopOpening() {
  const app = useApp()
  const word = shopWord(app)
  const place = '你的实体店位置'
  // The text of the latest choice, against which late answers are compared.
  let chosenRegion = ''

  /** The region counts once its code is known; address and map point are those of the former one. */
  async function lookUpRegion(values: Record<string, unknown>) {
    // Text and town have to be taken out before the next line clears the row.
    const { text, value } = values.region as Chosen
    values.region = values.addr = values.point = undefined
    // join() without an argument puts commas between the parts: '浙江省 杭州市' becomes '中国,浙江省,杭州市'.
    const mergerName = ['中国', ...text.split(' ')].join()
    chosenRegion = text
    const found = await app.post('/y1004/getCityIdByMergerName', { mergerName }).then(unlessRefused).catch(app.sayLost)
    // If another region was chosen while this answer was on its way, the answer is dropped, or an
    // old code would end up under the new choice. Without a code the region stays empty, and the
    // required row counts as missing.
    if (found && text === chosenRegion) values.region = { text, value: { town: value, code: found.cityCd } }
  }

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: `${word}名称`,
            field: 'shopName',
            required: true,
            prompt: '请输入',
            panel: '请输入名称，4-15个字',
            checks: [must(({ length }) => length >= 4 && length <= 15, `${word}名称在4-15个字以内`)],
          },
          {
            kind: 'picture',
            title: `${word}logo`,
            field: 'shop_logo',
            prompt: '选填',
            format: logoFormat,
            fileName: logoFile,
          },
          {
            kind: 'text',
            title: `${word}简介`,
            field: 'shopIntro',
            prompt: '选填',
            panel: '请输入简介',
            checks: [atMost(200, '简介在200个字以内')],
            // An introduction left out is sent as empty text, not as undefined.
            send: (intro: string | undefined) => ({ shopIntro: intro ?? '' }),
          },
          {
            kind: 'choice',
            title: `${word}地址`,
            field: 'region',
            required: true,
            prompt: place,
            missing: '请选择你的实体店所在城市',
            choices: loadRegions,
            // The town is derived from the same text that is shown, and lookUpRegion later moves
            // it into the Region.
            take: path => ({ text: pathText(path), value: townOf(pathText(path)) }),
            changed: lookUpRegion,
            // The cast holds because the row is required and lookUpRegion stores a value only
            // together with its code.
            send: (region: Chosen | undefined) => ({
              cityAddr: region!.text,
              cityCode: (region!.value as Region).code,
            }),
          },
          {
            kind: 'text',
            title: '详细地址',
            field: 'addr',
            required: true,
            prompt: place,
            panel: '实体店位置,尽量精确填写',
            missing: '请输入你的实体店详细地址',
          },
          {
            kind: 'other',
            title: '地图选点',
            field: 'point',
            required: true,
            prompt: '请选择',
            missing: '请完成地图选点',
            open: choosePoint,
            // The value's lng and lat are sent as two fields of their own, not under `point`.
            send: (point: Chosen | undefined) => point!.value as { lng: number; lat: number },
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
            panel: '请输入联系人',
            checks: [atMost(5, '联系人在5个字以内')],
          },
          {
            kind: 'text',
            title: '联系电话',
            field: 'shopTelphone',
            required: true,
            prompt: '请输入',
            panel: '请输入联系电话',
            keyboard: 'tel',
            checks: [must(checkMobile, '你输入的电话号码不正确')],
          },
        ],
      },
    ],
    { checkFirst: ['shopName', 'shopLinkman', 'shopTelphone', 'region', 'addr', 'point'] },
  )

  // Also ends in the message while the code is being looked up, since the region is empty during
  // that time.
  function choosePoint() {
    const region = form.values.region?.value as Region | undefined
    if (region) app.selectMapNavigation(region.town)
    else app.$toast.show('请选择先选择所在城市')
  }

  // Nothing above fills `point`, only clears it; the form is handed over here for the map's side.
  useMapPoint(form)

  return form
}
