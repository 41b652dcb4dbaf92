import { pathText, type TreeNode } from '@/data/tree'

/** A row whose one line is typed in a panel and must not be empty. */
export const lineOf = <const Field extends string>(title: string, field: Field, panelTitle = title) =>
  ({
    kind: 'text',
    title,
    field,
    required: true,
    prompt: '请输入',
    panel: `请输入${panelTitle}`,
    panelTitle,
    missing: `请输入${panelTitle}`,
  }) as const

/** Stores what was chosen as it reads. */
export const asText = (path: Pick<TreeNode, 'text'>[]) => ({ text: pathText(path), value: pathText(path) })
