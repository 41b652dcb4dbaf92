/*
 * Builds the links that hand a search or a route over to one of three map applications. The list
 * is plain data: places.ts filters it by what is installed, offers the titles and opens the link
 * of the chosen entry. Settings and platform are passed in with each call, so nothing here keeps
 * state.
 */
import type { Settings } from '@/core/settings'
import { gcj_decrypt } from '@/helpers/coordinates'
import type { MapPoint, MapSearch } from './places'

interface MapApp {
  title: string
  packageName: string
  /** Tells on iOS whether it is installed. */
  scheme: string
  searchLink(place: MapSearch, settings: Settings, isAndroid: boolean): string
  routeLink(target: MapPoint, settings: Settings, isAndroid: boolean): string
}

/**
 * Encoding keeps a character such as & inside its parameter: "模具&城" becomes "...%26..." and
 * doesn't cut the link short.
 */
const text = encodeURIComponent

/** Two of them take WGS-84 points, the last one GCJ-02. */
const wgs84 = ({ lat, lng }: MapPoint) => gcj_decrypt(lat, lng)

/**
 * The order here is also the order in which the user is offered the applications.
 */
export const mapApps: MapApp[] = [
  {
    title: '百度地图',
    packageName: 'com.baidu.BaiduMap',
    scheme: 'baidumap://',
    searchLink: ({ baiduText }, { mapSource }) =>
      `baidumap://map/geocoder?src=${text(mapSource)}&address=${text(baiduText)}`,
    routeLink(target, { mapSource }, isAndroid) {
      // The converted point names its longitude lon, not lng. For example, 22.54, 114.05 becomes
      // about 22.542, 114.044.
      const { lat, lon } = wgs84(target)
      const place = isAndroid
        ? `direction?destination=name:${text(target.name ?? '')}|latlng:${lat},${lon}`
        : `navi?location=${lat},${lon}`
      return `baidumap://map/${place}&coord_type=wgs84&src=${text(mapSource)}`
    },
  },
  {
    title: '高德地图',
    packageName: 'com.autonavi.minimap',
    scheme: 'iosamap://',
    searchLink: ({ baiduText }, { mapSource }, isAndroid) =>
      `${isAndroid ? 'android' : 'ios'}amap://poi?sourceApplication=${text(mapSource)}&keywords=${text(baiduText)}&dev=0`,
    routeLink(target, { mapSource, amapRouteTag }, isAndroid) {
      const { lat, lon } = wgs84(target)
      const start = isAndroid
        ? `amapuri://route/${amapRouteTag}/?`
        : `iosamap://path?sourceApplication=${text(mapSource)}&`
      return `${start}dname=${text(target.name ?? '')}&dlat=${lat}&dlon=${lon}&dev=1&t=0`
    },
  },
  {
    title: '腾讯地图',
    packageName: 'com.tencent.map',
    scheme: 'qqmap://',
    searchLink: (place, { mapKey }) =>
      `qqmap://map/search?keyword=${text(place.text)}&region=${text(place.city)}&referer=${mapKey}`,
    // The point goes in unconverted, and the default name keeps the word "undefined" out of the
    // link.
    routeLink: ({ name = '', lat, lng }, { mapKey }) =>
      `qqmap://map/routeplan?type=drive&fromcoord=CurrentLocation&to=${text(name)}&tocoord=${lat},${lng}&referer=${mapKey}`,
  },
]
