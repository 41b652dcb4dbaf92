import { Fragment, h, type FunctionalComponent, type VNodeArrayChildren } from 'vue'

interface Props {
  rows: readonly unknown[]
  start: number
  keyOf: (row: never) => PropertyKey
  render?: (scope: { row: never; index: number }) => unknown
}

/**
 * Its own component, so that a new page doesn't render the earlier ones again. For the same reason it takes the row's
 * slot as a function: slots that are passed on inside a loop count as changed each time.
 */
export const PageOfRows: FunctionalComponent<Props> = ({ rows, start, keyOf, render }) =>
  (rows as never[]).map((row, at) =>
    h(Fragment, { key: keyOf(row) }, render?.({ row, index: start + at }) as VNodeArrayChildren),
  )
PageOfRows.props = ['rows', 'start', 'keyOf', 'render']
