/*
 * Gives two form rows that hang together: a mall, and a class out of that mall's tree. Choosing a
 * mall already starts reading its tree, and the class row later waits for that same reading. The
 * trees are kept by mall for as long as the form uses these rows.
 */
import { useApp } from '@/core/app'
import type { TreeNode } from '@/data/tree'
import type { Chosen } from '@/ui/forms/rows'
import { classOf, readMallClasses, type ChosenClass } from './goodsClass'
import type { OfferedMall } from './offeredMalls'

type Values = Readonly<Record<string, unknown>>

/** The rows for a goods' place on a mall: the mall, and one of its classes. */
export function useMallRows(malls: OfferedMall[], mallPrompt: string, classPrompt: string) {
  const app = useApp()
  const trees = new Map<unknown, Promise<TreeNode[] | undefined>>()

  function classesFor({ mallType }: Values) {
    const mall = (mallType as Chosen | undefined)?.value
    if (!mall) return undefined
    // The promise is kept, not its result, so a tap during the reading joins it instead of asking
    // a second time.
    const reading = trees.get(mall) ?? readMallClasses(app, mall as number)
    trees.set(mall, reading)
    // What couldn't be read, or was refused, is read again at the next tap.
    const forget = () => trees.delete(mall)
    // The second handler also takes care of a rejection when nobody waits for the early reading;
    // whoever awaits `reading` still gets the error.
    reading.then(tree => tree || forget(), forget)
    return reading
  }

  return [
    {
      kind: 'choice',
      title: '商城类型',
      field: 'mallType',
      required: true,
      prompt: mallPrompt,
      missing: '请选择商城类型',
      noChoices: '没有商城可供选择！',
      choices: () => malls,
      changed(values: Record<string, unknown>) {
        // The class belongs to the mall chosen before.
        values.mallClass = undefined
        void classesFor(values)
      },
      send: (mall: Chosen | undefined) => ({ mallType: mall!.value as string | number }),
    },
    {
      kind: 'choice',
      title: '商品分类',
      field: 'mallClass',
      required: true,
      prompt: classPrompt,
      missing: '请选择商品分类',
      noChoices: '请先选择商城类型',
      // Without a mall there is nothing to read, and undefined leads to the words in noChoices.
      choices: (values: Values) => app.withMask('', async () => classesFor(values)),
      take: classOf,
      send: (chosen: Chosen | undefined) => (chosen as ChosenClass).value,
    },
  ] as const
}
