import type { TreeNode } from './tree'

/** A name takes the number before it, or else the one after its neighbour's: "7 甲 乙 12 丙" are 7, 8 and 12. */
export function readNames(text: string) {
  let number = 0
  return (text.match(/\S+/g) ?? []).flatMap(word => {
    if (!/^\d+$/.test(word)) return { value: String(number++), text: word }
    number = Number(word)
    return []
  })
}

/** A main category stands on its own line, its categories indented below it, their sub-categories after a colon. */
export function readTree(text: string) {
  const tree: Required<TreeNode>[] = []
  for (const line of text.trim().split('\n')) {
    const [name = '', names = ''] = line.split(':')
    const siblings = line.startsWith(' ') ? tree.at(-1)!.son : tree
    const son = readNames(names).map(leaf => ({ ...leaf, son: [] }))
    siblings.push({ ...readNames(name)[0]!, son })
  }
  return tree
}
