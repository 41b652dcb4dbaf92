import { watch } from 'vue'
import type { App } from '@/core/app'
import { useReading } from '@/core/reading'
import type { PickerNode } from '@/ui/pickers/useDataPicker'
import { classOf, readShopClasses, type ChosenClass } from './goodsClass'

// What the editors of a company's and of a person's goods share.

/** Every save carries them. */
export const hiddenFields = { entityName: 'usrShopGoods', promotionState: 0, isChain: 0 } as const

/** A goods without a class sends none, and no level that its class lacks. */
function sentClass(chosen?: ChosenClass) {
  const { topType, midType, typeId, typeName } = chosen?.value ?? {}
  return { topType: topType || undefined, midType: midType || undefined, typeId, typeName }
}

interface ChoiceTexts {
  prompt: string
  /** What a tap is answered with while there is nothing to choose. */
  noChoices?: string
}

/** The row of the own shop's class; `confirm` lets the merchant stop at the first level. */
export function useClassRow(app: App, { confirm, ...texts }: ChoiceTexts & { confirm?: boolean }) {
  const classes = useReading(() => readShopClasses(app))
  return {
    kind: 'choice',
    title: '商品分类',
    field: 'goodsClass',
    ...texts,
    choices: classes.want,
    picker: { confirm },
    take: classOf,
    send: (chosen: unknown) => sentClass(chosen as ChosenClass | undefined),
  } as const
}

async function readTemplates({ post, me }: App) {
  const { rows } = await post('/usrFareTemplate/query', me.owner('companyNo', 'usrNo'))
  return rows?.map(({ id, templateName }) => ({ value: id, text: templateName }))
}

/** The row of the freight template. */
export function useTemplateRow(app: App, { title, ...texts }: ChoiceTexts & { title: string; missing: string }) {
  const templates = useReading(() => readTemplates(app))
  return {
    row: { kind: 'choice', title, field: 'templateId', required: true, ...texts, choices: templates.want } as const,
    /** Reads the templates again where that has failed. */
    want: templates.want,
    /** Hands over the template of a stored goods as soon as its name is known. */
    find: (id: string | null | undefined, found: (template: PickerNode) => void) =>
      watch(
        templates.value,
        known => {
          const template = known?.find(({ value }) => value === id)
          if (template) found(template)
        },
        { immediate: true },
      ),
  }
}
