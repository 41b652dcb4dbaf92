/*
 * Drives the map services through the whole app on a fake phone, from the page's call to the link
 * opened or the point handed back. The helper opens a page, records what its selectMapSucc
 * receives and reads the phone's log, where toasts, sheets and opened links appear as lines.
 * Answers come asynchronously, so most steps settle the screen before they check. The later tests
 * hold back map answers to fix the order in which they arrive.
 */
import { expect, it } from 'vitest'
import type { FakePhoneOptions } from '../../tests/fakePhone'
import { openApp } from '../../tests/openApp'
import type { ChosenPlace } from './places'

const apps = ['com.baidu.BaiduMap', 'com.autonavi.minimap', 'com.tencent.map']
/**
 * The & in the name shows whether links are encoded. The hall lies in the same city as the market,
 * the works in another one.
 */
const market = { lng: 114.05, lat: 22.54, name: '模具&城', address: '广东省深圳市宝安区', city: '深圳市' }
const hall = { lng: 114.06, lat: 22.55, name: '市民中心', address: '广东省深圳市福田区', city: '深圳市' }
const works = { lng: 113.75, lat: 23.02, name: '模具厂', address: '广东省东莞市莞城', city: '东莞市' }

async function openMap(phone: FakePhoneOptions = {}) {
  const screen = await openApp('my', { phone: { apps, places: [market, works], ...phone } })
  const chosen: ChosenPlace[] = []
  // Takes the place of the page's own callback, so chosen stays empty until a point is confirmed.
  screen.app.screen.value!.callbacks.selectMapSucc = place => chosen.push(place)
  const press = async (button: string) => {
    screen.phone.tap(button)
    await screen.settle()
  }
  return { ...screen, chosen, press, last: () => screen.phone.log.at(-1) }
}

// The first two applications get the converted point, 22.542 and 114.044, while the last gets
// 22.54 and 114.05 unchanged.
it.each([
  [
    'Android',
    '百度地图',
    /^baidumap:\/\/map\/direction\?destination=name:%E6%A8%A1%E5%85%B7%26%E5%9F%8E\|latlng:22\.542\d*,114\.044\d*&coord_type=wgs84/,
  ],
  ['Android', '高德地图', /^amapuri:\/\/route\/plan\/\?dname=.*&dlat=22\.542\d*&dlon=114\.044\d*&dev=1&t=0$/],
  [
    'Android',
    '腾讯地图',
    /^qqmap:\/\/map\/routeplan\?type=drive&fromcoord=CurrentLocation&to=.*&tocoord=22\.54,114\.05&/,
  ],
  ['iOS', '百度地图', /^baidumap:\/\/map\/navi\?location=22\.542\d*,114\.044\d*&coord_type=wgs84/],
  ['iOS', '高德地图', /^iosamap:\/\/path\?sourceApplication=.*&dlat=22\.542\d*&dlon=114\.044\d*&dev=1&t=0$/],
] as const)('leads to a place on %s by %s', async (os, title, link) => {
  const { app, phone, press, last } = await openMap({ os })
  app.openMapNavigation(market)
  expect(phone.map).toMatchObject({ centre: market, zoom: 18, markers: [{ text: '模具&城' }] })
  await press('导航')
  await press(title)
  expect(last()!.replace('opened: ', '')).toMatch(link)
  phone.pressBack()
  expect(phone.map).toBeUndefined()
  expect(app.layers.top()).toBeUndefined()
})

it('offers the installed applications only, and none for a place without a point', async () => {
  const { app, press, last } = await openMap({ apps: ['com.tencent.map'] })
  // Zero coordinates count as no point: the map still opens, but its button brings a toast and no
  // sheet.
  app.openMapNavigation({ lng: 0, lat: 0, name: '无' })
  await press('导航')
  expect(last()).toBe('toast: 位置信息有误')
  // Not awaited, because the call ends only when the sheet is answered; the sheet itself is up at
  // once.
  void app.openMapType({ city: '深圳市', text: '宝安大道1号', baiduText: '广东省深圳市宝安大道1号' })
  expect(last()).toBe('sheet: 腾讯地图, 取消')
  await press('腾讯地图')
  expect(decodeURIComponent(last()!)).toContain('qqmap://map/search?keyword=宝安大道1号&region=深圳市&')

  const none = await openMap({ apps: [] })
  void none.app.openMapType({ city: '', text: '', baiduText: '' })
  await none.settle()
  expect(none.text()).toContain('请先安装百度、腾讯或高德地图再进行此操作')
  expect(none.last()).toBe('sheet: 取消')
})

it('shows the user on the map, or says that the position is missing', async () => {
  const { app, phone, press, settle } = await openMap({ position: works })
  app.openMapPoints({ points: [market, works], centre: market, zoom: 12 })
  await settle()
  expect(phone.map).toMatchObject({ centre: market, user: works })
  await press('定位')
  // Showing the user leaves the centre alone; only the button moves it, and the zoom stays at 12.
  expect(phone.map).toMatchObject({ centre: works, user: works, zoom: 12 })

  // With no city named, the map starts at the user's position, so a missing one is reported at
  // once.
  const lost = await openMap({ position: 'off' })
  lost.app.selectMapNavigation()
  await lost.settle()
  expect(lost.last()).toBe('toast: 无法获取当前位置，请确保手机定位已打开')
})

it('gives the screen the point tapped on the map', async () => {
  const { app, phone, settle, press, chosen, last } = await openMap()
  app.selectMapNavigation()
  await settle()
  await press('确认')
  expect(last()).toBe('toast: 请选择目标位置')
  phone.map!.onTap!({ lng: works.lng, lat: works.lat })
  await settle()
  expect(last()).toBe(`toast: ${works.address}`)
  await press('确认')
  // The city is empty because a tapped point, unlike a search result, brings none.
  expect(chosen).toEqual([{ value: { lng: works.lng, lat: works.lat }, address: works.address, city: '' }])
  expect(phone.map).toBeUndefined()
  expect(app.layers.top()).toBeUndefined()
})

it('searches within the city, and accepts no point outside of it', async () => {
  const { app, phone, settle, press, chosen, last } = await openMap({ places: [market, works, hall] })
  app.selectMapNavigation('深圳市')
  await settle()
  expect(phone.map!.centre).toMatchObject({ lng: market.lng, lat: market.lat })
  phone.map!.onTap!(works)
  await settle()
  await press('确认')
  // "深圳市" is shortened to "深圳", which the address of the works doesn't contain.
  expect(last()).toBe('toast: 你期望的城市为：深圳市,当前所选地址不符合，无法确认，请重新选择')
  phone.map!.onTap!(hall)
  await settle()

  // The order matters: the first two searches leave the tapped hall chosen, and the last, which
  // finds something, clears it.
  for (const [text, answer] of [
    ['', '请输入搜索的内容'],
    ['电影院', '没有检索到结果'],
    ['模具', '搜索到1记录'],
  ]) {
    phone.map!.onSearch!(text!)
    await settle()
    expect(last()).toBe(`toast: ${answer}`)
  }
  // The point that was tapped before is no longer marked.
  await press('确认')
  expect(last()).toBe('toast: 请选择目标位置')
  phone.map!.markers[0]!.tap!()
  await press('确认')
  expect(chosen).toMatchObject([{ address: market.address, city: '深圳市' }])
})

/** Holds the answers of a map service back; each is let go by its number. */
function holdBack<Args extends unknown[], Answer>(ask: (...args: Args) => Promise<Answer>) {
  // Numbered in the order of the calls; the real service is asked only after its entry is let go.
  const ends: (() => void)[] = []
  return {
    ends,
    async ask(...args: Args) {
      await new Promise<void>(resolve => ends.push(resolve))
      return ask(...args)
    },
  }
}

it('shows what was searched for last, however late earlier answers come', async () => {
  const { app, phone, settle, press, chosen } = await openMap({ places: [market, works, hall] })
  const [start, search] = [holdBack(phone.maps.geocode), holdBack(phone.maps.search)]
  // Swapped in before the map opens, so that the lookup of the starting city is held back as well.
  Object.assign(phone.maps, { geocode: start.ask, search: search.ask })
  app.selectMapNavigation('深圳市')
  for (const text of ['模具', '市民']) phone.map!.onSearch!(text)
  await settle()
  // The second search answers first. The first one then carries an outdated number, and the start
  // is ignored because the user has already searched.
  for (const end of [search.ends[1]!, search.ends[0]!, start.ends[0]!]) {
    end()
    await settle()
    expect(phone.map!).toMatchObject({ centre: { lng: hall.lng }, markers: [{ text: hall.name }] })
  }

  // The tap comes after the search, so the late result may neither clear the chosen hall nor move
  // the map.
  phone.map!.onSearch!('模具')
  phone.map!.onTap!(hall)
  await settle()
  search.ends[2]!()
  await settle()
  await press('确认')
  expect(chosen).toMatchObject([{ address: hall.address }])
})

it('enters no point when the map was left before its town was known', async () => {
  const { app, phone, settle, press, chosen } = await openMap()
  app.selectMapNavigation('深圳市')
  await settle()
  phone.map!.onTap!(market)
  await settle()
  // Held back only after the tap has its address, so the first entry belongs to the check made on
  // confirming.
  const town = holdBack(phone.maps.reverseGeocode)
  phone.maps.reverseGeocode = town.ask
  await press('确认')
  phone.pressBack()
  town.ends[0]!()
  await settle()
  expect(chosen).toEqual([])
})
