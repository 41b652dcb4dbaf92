/// <reference types="vite/client" />
import type { ScreenMeta } from '@/core/routes'

/**
 * The import above makes this a module, so the block adds to vue-router's types; without it, the
 * block would stand in for them.
 */
declare module 'vue-router' {
  interface RouteMeta extends ScreenMeta {}
}
