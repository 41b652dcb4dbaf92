/// <reference types="vite/client" />
import type { ScreenMeta } from './shell/routes'

declare module 'vue-router' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface RouteMeta extends ScreenMeta {}
}
