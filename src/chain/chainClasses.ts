import type { App } from '@/core/app'
import type { TreeNode } from '@/data/tree'
import type { Chosen } from '@/ui/forms/rows'

/** The class tree of the edition's industry, as the pickers take it. */
export async function readChainClasses(app: App): Promise<TreeNode[]> {
  const { listData } = await app.post('/industryTypeFive/isQueryChainTypeOfFive', {
    industryId: app.settings.chainTypeId,
  })
  return (listData ?? []).map(first => ({
    value: first.industryId,
    text: first.industryName,
    son: (first.industryTypeFiveList1 ?? []).map(second => ({
      value: second.industryId,
      text: second.industryName,
      son: (second.industryTypeFiveList2 ?? []).map(third => ({ value: third.industryId, text: third.industryName })),
    })),
  }))
}

/** The class above all others, which a list shows that was opened for none. */
export const wholeTrade = ({ settings }: App) => ({ CId: settings.chainTypeId, Title: settings.mallTypeClassName })

/** The class of a notice; only members of the industry choose one. */
export const chainClassRow = (app: App, isMember: () => boolean) =>
  ({
    kind: 'choice',
    title: '所属行业',
    field: 'industryTypeName',
    required: true,
    visible: isMember,
    choices: () => readChainClasses(app).catch(() => []),
    noChoices: '没有分类可供选择',
    send: (chosen?: Chosen) => ({
      industryTypeName: app.settings.chainType + chosen!.text,
      industryTypeId: chosen!.value as string,
    }),
  }) as const
