import type { TreeNode } from '@/data/tree'
import { distanceBetween } from '@/helpers/coordinates'

/** The entry of a tree that the names lead to, from the top level down. */
export function findByNames(tree: TreeNode[], names: string[]) {
  let level = tree
  let found: TreeNode | undefined
  for (const name of names) {
    found = level.find(({ text }) => text === name)
    level = found?.son ?? []
  }
  return found
}

/** Whether a path of classes or regions lies at or below another one; an empty one holds all. */
export const isBelow = (path: string, upper: string) => `${path.trim()} `.startsWith(upper.trim() && `${upper.trim()} `)

interface Place {
  lat?: number
  lng?: number
}

/** Whether a place lies within so many kilometres of a position; without both all do. */
export function isNear({ lat, lng }: Place, around: { lat?: string; lng?: string; distance?: string }) {
  if (!around.distance || !around.lat || !around.lng) return true
  if (!lat || !lng) return false
  return distanceBetween({ lat, lng }, { lat: +around.lat, lng: +around.lng }) <= Number(around.distance) * 1000
}
