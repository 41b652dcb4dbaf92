import { h, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import PickerSheet from './PickerSheet.vue'
import { usePickerPage } from './usePickerPage'
import { useWidget } from './widgets'

export interface PickerNode {
  value: unknown
  text: string
  son?: readonly PickerNode[] | null
}

export interface DataPickerOptions<Node> {
  /** The name of the field that is chosen. */
  title: string
  /** The choice that it opens on, as `pathText` writes it. Empty, as of a filter that narrows nothing: on "不限". */
  start?: string
  /** Adds the button "确定", which takes what is chosen so far, also nothing. */
  confirm?: boolean
  /** False refuses the choice, and the sheet stays open. */
  accept?: (path: Node[]) => unknown
  /** Said when there is nothing to choose from. */
  whenEmpty?: string
}

interface Level {
  options: readonly PickerNode[]
  chosen?: PickerNode
}

const isAny = (node?: PickerNode) => node?.text === '不限'

/** The entries that a text names, top level first, as far as the tree knows them. */
function pathTo(nodes: readonly PickerNode[], text: string): PickerNode[] {
  const node = nodes.find(node => node.text === text) ?? nodes.find(node => text.startsWith(`${node.text} `))
  return node ? [node, ...pathTo(node.son ?? [], text.slice(node.text.length + 1))] : []
}

/**
 * Lets the user choose an entry of a tree level by level. The function answers the entries chosen, top level first, or
 * nothing when the sheet was closed.
 */
export function useDataPicker() {
  const app = useApp()
  const page = usePickerPage<PickerNode[]>('dataPicker')
  const options = shallowRef<DataPickerOptions<never>>({ title: '' })
  const levels = shallowRef<Level[]>([])
  const current = ref(0)

  function start(tree: readonly PickerNode[], text?: string) {
    const path = text === '' ? tree.filter(isAny) : pathTo(tree, text ?? '')
    const lower = path.flatMap(({ son }) => (son?.length ? [son] : []))
    levels.value = [tree, ...lower].map((options, level) => ({ options, chosen: path[level] }))
    current.value = Math.max(0, path.length - 1)
  }

  function confirm() {
    void page.confirm(levels.value.flatMap(({ chosen }) => (chosen ? [{ ...chosen, son: [] }] : [])))
  }

  function choose(chosen: PickerNode) {
    const upper = levels.value.slice(0, current.value)
    const level = { ...levels.value[current.value]!, chosen }
    if (chosen.son?.length) {
      levels.value = [...upper, level, { options: chosen.son }]
      current.value++
    } else {
      levels.value = [...upper, level]
      confirm()
    }
  }

  useWidget(() => {
    const isTree = levels.value[0]?.options.some(node => node.son?.length)
    const { options: nodes = [], chosen } = levels.value[current.value] ?? {}
    const first = levels.value[0]?.chosen
    const mayClear = options.value.confirm && first && !isAny(first)
    return h(PickerSheet, {
      flag: 'dataPicker',
      title: options.value.title,
      tabs: isTree ? levels.value.map(level => level.chosen?.text ?? '请选择') : [],
      options: nodes,
      chosen,
      show: page.isOpen.value,
      'onUpdate:show': show => (page.isOpen.value = show),
      current: current.value,
      'onUpdate:current': level => (current.value = level),
      onChoose: choose,
      onConfirm: options.value.confirm ? confirm : undefined,
      onClear: mayClear ? () => start(levels.value[0]!.options) : undefined,
    })
  })

  return async function pickData<Node extends PickerNode>(
    tree: readonly Node[] | null | undefined,
    asked: DataPickerOptions<Node>,
  ) {
    if (page.isLate()) return undefined
    if (!tree?.length) {
      app.$toast.show(asked.whenEmpty ?? '没有数据可以选择')
      return undefined
    }
    options.value = asked
    start(tree, asked.start)
    return (await page.open(asked.accept as never)) as Node[] | undefined
  }
}
