import type { TreeNode } from '@/data/tree'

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
