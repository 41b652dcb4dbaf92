/*
 * Reads the server's industry tree and turns it into nodes for a picker, with one request shared
 * by everybody who asks.
 */
import { useApp, type App } from '@/core/app'
import { rowsIn } from '@/core/reply'
import type { PickerNode } from '@/ui/pickers/useDataPicker'
import type { IndustryRecord } from './calls'

/**
 * Calls itself for each lower level; an industry without a list gets no `son`.
 */
const toNode = ({ industryId, industryName, industryTypeFiveList1 }: IndustryRecord): PickerNode => ({
  value: industryId,
  text: industryName,
  son: industryTypeFiveList1?.map(toNode),
})

async function readIndustries(app: App) {
  const answer = await app.post('/industryTypeFive/queryChainTypeApp')
  return rowsIn(answer, answer.listData).map(toNode)
}

/** The industries that the server knows: read when the screen opens, and again if that failed. */
export function useIndustries(): () => Promise<PickerNode[]> {
  const app = useApp()
  let reading: Promise<PickerNode[]> | undefined
  const read = () =>
    (reading ??= readIndustries(app).catch((error: unknown) => {
      // Without this, the failed promise would be handed out for good.
      reading = undefined
      throw error
    }))
  read().catch(console.error)
  return read
}
