import type { App } from '@/core/app'

/** Tells once of the points that the day's first sign-in has earned. */
export function showWelcomePoints({ storage, zarnHintShow }: App) {
  if (storage.get('appIsLogin') !== 'F') return
  const points = Number(storage.get('appGiveAwayIntegral')) || 0
  void zarnHintShow({ title: '登录送积分', content: `<div>恭喜你本次登录获得${points}积分</div>` })
  storage.set('appIsLogin', 0)
  storage.set('appGiveAwayIntegral', 0)
}
