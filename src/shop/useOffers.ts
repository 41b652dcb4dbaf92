import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useReading } from '@/core/reading'
import { isDone, type Reply } from '@/core/reply'
import { inList } from '@/helpers/texts'

interface OffersOptions {
  /** All values that there are, in their order. */
  known: () => readonly string[]
  /** The comma list that the shop has stored; undefined when it can't be read. */
  read: () => Promise<string | undefined>
  save: (list: string) => Promise<Reply>
}

/** What a shop offers, of which several may be ticked. Each tap stores the whole list; before it was read none does. */
export function useOffers({ known, read, save }: OffersOptions) {
  const app = useApp()
  const { isBusy, attempt } = useBusy()
  const ticked = ref<string[]>([])

  const { value, isFailed, load } = useReading(async () => {
    const list = await read()
    if (list !== undefined) ticked.value = inList(list)
    return list
  })

  async function change(offer: string) {
    const kept = known().filter(each => each !== offer && ticked.value.includes(each))
    const list = ticked.value.includes(offer) ? kept : [...kept, offer]
    const answer = await save(list.join())
    if (isDone(answer)) ticked.value = list
    else app.$toast.show('获取店铺信息失败')
  }

  return {
    isFailed,
    load,
    /** Undefined before it is known. */
    isTicked: (offer: string) => (value.value === undefined ? undefined : ticked.value.includes(offer)),
    /** `mayChange` may ask the merchant first. */
    toggle: (offer: string, mayChange?: () => Promise<unknown>) =>
      value.value === undefined || isBusy.value
        ? undefined
        : attempt(
            async () => {
              if (!mayChange || (await mayChange())) await change(offer)
            },
            { caption: '', readAgain: load },
          ),
  }
}
