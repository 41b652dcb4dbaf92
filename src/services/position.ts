import type { App } from '@/core/app'
import { rememberAsker } from '@/core/asker'
import { TimeoutError, within } from '@/helpers/within'
import { PositionError, type GeoPoint } from '@/phone/phone'

type PositionFailure = PositionError['reason']

interface PositionRequest {
  /** Of the mask that stands until the answer; null leaves the page free. */
  caption?: string | null
  /** Asks for the permission too; screens that use isRightCheck have done so. */
  asksPermission?: boolean
  found(point: GeoPoint): void
  /** Runs in place of explainPositionFailure. */
  failed?(why: PositionFailure): void
}

interface PositionServices {
  /** Gives the phone's position (GCJ-02) to the asking screen; one of the last minute is used again. */
  takePosition(request: PositionRequest): Promise<void>
  /** Tells the user what to do about it. */
  explainPositionFailure(why: PositionFailure): Promise<void>
}

declare module '@/core/app' {
  interface App extends PositionServices {}
}

export const positionPatience = 15_000

export function createPosition(app: App): PositionServices {
  const { phone } = app
  const { userPosition } = app.caches

  async function explainPositionFailure(why: PositionFailure) {
    if (why === 'off') {
      const question = {
        title: '获取定位信息',
        content: '<div>当前定位服务已关闭，请在设置界面打开"位置服务"</div>',
      }
      if (await app.zarnAlertShow(question)) app.openPosition()
    } else if (why === 'refused') {
      const place = phone.device.os === 'Android' ? '"应用"-"权限管理"' : '"隐私"-"定位服务"'
      void app.zarnHintShow({
        title: '获取定位权限',
        content: `<div>定位权限被拒绝,当前服务需要定位信息，请在"设置"-${place}允许本应用获取定位信息以便使用相关的服务</div>`,
      })
    } else if (why === 'weak') {
      void app.zarnHintShow({
        title: '定位失败',
        content: '<div>由于设备当前 GPS 状态差，无法定位，建议持设备到相对开阔的露天场所并关闭飞行模式再次尝试。</div>',
      })
    } else app.$toast.show('获取位置信息失败')
  }

  async function isAllowed() {
    if (phone.device.os !== 'Android') return true
    const { granted } = await phone.permissions.request(['android.permission.ACCESS_FINE_LOCATION'])
    return granted.length > 0
  }

  /** What keeps the phone from being asked where it is. */
  async function findHindrance(asksPermission?: boolean): Promise<PositionFailure | undefined> {
    try {
      const state = await phone.position.state()
      if (state === 'off') return 'off'
      return state === 'restricted' || (asksPermission && !(await isAllowed())) ? 'refused' : undefined
    } catch (error) {
      console.error(error)
      return 'unknown'
    }
  }

  return {
    explainPositionFailure,
    async takePosition({ caption = '', asksPermission, found, failed = explainPositionFailure }) {
      const { lat, lng, date, timeed } = userPosition
      if (Date.now() - date < timeed) return found({ lat: Number(lat), lng: Number(lng) })

      const isAskerShown = await rememberAsker(app)
      const hindrance = await findHindrance(asksPermission)
      if (hindrance) return failed(hindrance)

      const give = (point: GeoPoint) => isAskerShown() && found(point)
      const fix = phone.position.take().then(point => {
        Object.assign(userPosition, point, { date: Date.now() })
        return point
      })
      try {
        const answer = () => within(positionPatience, fix)
        await (caption === null ? answer() : app.withMask(caption, answer))
      } catch (error) {
        failed(error instanceof PositionError ? error.reason : 'unknown')
        if (!(error instanceof TimeoutError)) return
      }
      fix.then(give, () => {})
    },
  }
}
