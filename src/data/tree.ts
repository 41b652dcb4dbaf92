export interface TreeNode {
  value: string | number
  text: string
  son?: TreeNode[]
}

/** The nodes from the top level down to the one with this value; none when the tree doesn't hold it. */
export function findPath(tree: TreeNode[], value: TreeNode['value']): TreeNode[] {
  for (const node of tree) {
    if (node.value === value) return [node]
    const below = findPath(node.son ?? [], value)
    if (below.length) return [node, ...below]
  }
  return []
}

/** The form in which regions and industries are stored and sent. */
export const pathText = (path: Pick<TreeNode, 'text'>[]) => path.map(node => node.text).join(' ')
