import type { RouteName } from './routes'

/** Routes that another screen's file serves, with the props that tell them apart. */
export const screenAliases: Partial<Record<RouteName, [file: string, props?: Record<string, unknown>]>> = {}
