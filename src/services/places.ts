import type { App } from '@/core/app'
import type { LayerFlag } from '@/core/layers'
import { within } from '@/helpers/within'
import type { GeoPoint, MapView, Place } from '@/phone/phone'
import { mapApps } from './mapApps'
import { positionPatience } from './position'

/** A GCJ-02 point. */
export interface MapPoint {
  lng: number
  lat: number
  name?: string
  address?: string
}

export interface MapSearch {
  city: string
  /** The address within the city. */
  text: string
  /** City and address in one. */
  baiduText: string
}

/** What the user chose on the map. */
export interface ChosenPlace {
  value: { lng: number; lat: number }
  address: string
  /** Known when the point was found by a search. */
  city: string
}

interface PlaceServices {
  /** Searches a place in one of the installed map applications. */
  openMapType(search: MapSearch): void
  /** Shows a place on a full-screen map that leads there. */
  openMapNavigation(target: MapPoint): void
  /** Lets the user choose a point, within a city if one is named; the screen gets it by selectMapSucc. */
  selectMapNavigation(city?: string): void
  /** Shows several places on a full-screen map, and where the user is among them. */
  openMapPoints(map: { points: MapPoint[]; centre: MapPoint; zoom: number }): void
  /** Opens the system's position settings. */
  openPosition(): void
}

declare module '@/core/app' {
  interface App extends PlaceServices {}
}

declare module '@/core/screen' {
  interface ScreenCallbacks {
    selectMapSucc: (place: ChosenPlace) => void
  }
}

const noPosition = '无法获取当前位置，请确保手机定位已打开'
const searchRadius = 50_000
const [closeUp, someStreets] = [18, 15]

const isPoint = ({ lat, lng }: Partial<MapPoint>) => !!Number(lat) && !!Number(lng)

/** "深圳市" and "浦东新区" without the word for their kind. */
const cityStem = (city: string) => city.slice(0, ['市', '区'].includes(city.at(-2) ?? '') ? -2 : -1)

export function createPlaces(app: App): PlaceServices {
  const { phone, settings } = app
  const isAndroid = phone.device.os === 'Android'

  async function findUser(): Promise<GeoPoint | undefined> {
    try {
      return await within(positionPatience, phone.position.take())
    } catch {
      phone.toast(noPosition)
    }
  }

  /** Lays a map over the page, with the buttons that all maps have. */
  function openMap(flag: LayerFlag, view: Omit<MapView, 'onBack' | 'onLocate'>) {
    let isOpen = true
    const map = phone.maps.open({
      ...view,
      onBack: close,
      async onLocate() {
        const point = await findUser()
        if (!point) return
        map.showUser(point)
        map.show(point)
      },
    })
    const lower = app.layers.raise(flag, close)
    app.maskShow()

    function close() {
      isOpen = false
      lower()
      map.close()
      app.maskHide()
    }
    return { ...map, close, isOpen: () => isOpen }
  }

  async function openMapApp(linkOf: (mapApp: (typeof mapApps)[number]) => string) {
    const installed = mapApps.filter(phone.apps.isInstalled)
    if (!installed.length) app.$toast.show('请先安装百度、腾讯或高德地图再进行此操作')
    const titles = installed.map(({ title }) => title)
    const chosen = installed[await phone.dialogs.actionSheet(titles, '取消')]
    if (chosen) phone.apps.open(linkOf(chosen))
  }

  function openMapNavigation(target: MapPoint) {
    const marker = { ...target, text: target.name }
    openMap('openMapClose', {
      ...(isPoint(target) && { centre: target, markers: [marker] }),
      zoom: closeUp,
      action: '导航',
      onAction() {
        if (!isPoint(target)) return phone.toast('位置信息有误')
        void openMapApp(({ routeLink }) => routeLink(target, settings, isAndroid))
      },
    })
  }

  function selectMapNavigation(city = '') {
    let chosen: GeoPoint | undefined
    let address = ''
    let foundCity = ''
    /** How often the user has searched or chosen: what was asked for before counts no more. */
    let wishes = 0

    const map = openMap('selectMapClose', {
      zoom: closeUp,
      search: '请输入搜索的内容',
      action: '确认',
      onTap: choosePoint,
      onSearch: searchMap,
      onAction: confirm,
    })
    void showStart()

    async function showStart() {
      const start = (city && (await phone.maps.geocode(city).catch(() => undefined))) || (await findUser())
      if (start && !wishes) map.show(start)
    }

    async function choosePoint(point: GeoPoint) {
      wishes++
      chosen = point
      address = ''
      map.show(point)
      map.mark([point])
      const found = await phone.maps.reverseGeocode(point).catch(() => '')
      if (chosen !== point) return
      address = found
      phone.toast(found || '已选择当前点击位置')
    }

    function choosePlace(place: Place) {
      wishes++
      chosen = { lng: place.lng, lat: place.lat }
      address = place.address
      foundCity = place.city
      phone.toast(`已选择${place.name}`)
    }

    async function searchMap(text: string) {
      if (!text.trim()) return phone.toast('请输入搜索的内容')
      const wish = ++wishes
      const near = city ? undefined : await findUser()
      if (!city && !near) return
      const places = await phone.maps
        .search(text, near ? { near, within: searchRadius } : { city })
        .catch(() => undefined)
      if (wish !== wishes) return
      if (!places) return phone.toast('检索失败')
      if (!places.length) return phone.toast('没有检索到结果')
      phone.toast(`搜索到${places.length}记录`)
      // The marks of what was found take the place of the one that the user has set.
      chosen = undefined
      map.mark(places.map(place => ({ ...place, text: place.name, tap: () => choosePlace(place) })))
      map.show(places[0]!, someStreets)
    }

    async function isInCity(point: GeoPoint) {
      if (!city) return true
      const found = await phone.maps.reverseGeocode(point)
      if (found.includes(cityStem(city))) return true
      phone.toast(`你期望的城市为：${city},当前所选地址不符合，无法确认，请重新选择`)
      return false
    }

    async function confirm() {
      if (!chosen) return phone.toast('请选择目标位置')
      const value = chosen
      try {
        if (!(await isInCity(value))) return
      } catch (error) {
        return console.error('The chosen place has no address:', error)
      }
      // The user may have gone back meanwhile, or tapped twice.
      if (!map.isOpen()) return
      map.close()
      app.callScreen('selectMapSucc', { value, address, city: foundCity })
    }
  }

  return {
    openMapNavigation,
    selectMapNavigation,
    openMapType: (search: MapSearch) => openMapApp(({ searchLink }) => searchLink(search, settings, isAndroid)),
    openMapPoints({ points, centre, zoom }) {
      // Some shops and pick-up points have no place on the map.
      const shown = points.filter(isPoint)
      const middle = isPoint(centre) ? centre : shown[0]
      const markers = shown.map(point => ({ ...point, text: point.name }))
      const { showUser } = openMap('mapClose', { centre: middle, zoom, markers })
      // Without a position the map says nothing before the user asks for it.
      phone.position.take().then(showUser, () => {})
    },
    openPosition: () => phone.apps.openSettings('position'),
  }
}
