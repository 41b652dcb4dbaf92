import { defineComponent, Fragment, h, type VNodeArrayChildren } from 'vue'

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
export const PageOfRows = defineComponent(
  (props: Props) => () =>
    (props.rows as never[]).map((row, at) => {
      const nodes = props.render?.({ row, index: props.start + at })
      return h(Fragment, { key: props.keyOf(row) }, nodes as VNodeArrayChildren)
    }),
  // eslint-disable-next-line vue/require-prop-types -- they are typed above
  { props: ['rows', 'start', 'keyOf', 'render'] },
)
