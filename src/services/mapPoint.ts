import { useScreen } from '@/core/screen'
import type { Chosen } from '@/ui/forms/rows'

/** Enters the point that the user picks on the map, and its address where he hasn't typed one. */
export function useMapPoint({ values }: { values: { addr?: string; point?: Chosen } }) {
  let found = ''
  useScreen({
    selectMapSucc({ value: { lng, lat }, address }) {
      values.point = { text: '已选择', value: { lng, lat } }
      if (address && (!values.addr || values.addr === found)) values.addr = found = address
    },
  })
}
