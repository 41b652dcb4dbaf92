/** What the sanitiser of server markup needs and happy-dom does otherwise than browsers. */

const names: Record<number, string> = { 3: '#text', 8: '#comment', 9: '#document', 11: '#document-fragment' }
Object.defineProperty(Node.prototype, 'nodeName', {
  configurable: true,
  get(this: Element) {
    return this.tagName ?? names[this.nodeType]
  },
})

function following(node: Node, root: Node) {
  if (node.firstChild) return node.firstChild
  for (let at: Node | null = node; at && at !== root; at = at.parentNode) if (at.nextSibling) return at.nextSibling
  return null
}

/** Goes on after the node it stands on was removed. */
document.createNodeIterator = (root: Node, whatToShow = -1) => {
  const passed: Node[] = []
  return {
    nextNode() {
      if (!passed.length) return passed.push(root) && root
      for (;;) {
        while (!root.contains(passed.at(-1)!)) passed.pop()
        const next = following(passed.at(-1)!, root)
        if (!next) return null
        passed.push(next)
        if (whatToShow & (1 << (next.nodeType - 1))) return next
      }
    },
  } as NodeIterator
}
