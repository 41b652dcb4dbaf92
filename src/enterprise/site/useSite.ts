/*
 * Fetches what a company's site shows through two readings that don't wait for each other, so the
 * sections can be there while the carousel has failed, and the other way round. Without a company
 * number neither asks the server. A refused answer is told by a toast.
 */
import { computed } from 'vue'
import type { App } from '@/core/app'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { readContent } from './content'

interface SiteKey {
  companyNo: string
  moduleNo: string
}

/** What a company's site shows, each part by its own answer. */
export function useSite(app: App, site: SiteKey) {
  const toast = useToast()
  const sections = useReading(async () => {
    if (!site.companyNo) return undefined
    const answer = await app.post('/compStation/queryUsrCompanyStationList', site)
    if (isDone(answer)) return readContent(app, answer.listData)
    toast('获取信息失败')
  })
  const carousel = useReading(async () => {
    if (!site.companyNo) return undefined
    const answer = await app.post('/usrMainPic/queryUsrMainPic', site)
    if (isDone(answer)) return answer.rows.map(({ picPath }) => app._const.img_url_145 + picPath)
    toast('获取信息失败')
  })

  return {
    content: sections.value,
    isFailed: sections.isFailed,
    /** Missing until they are known; without an answer there are none. */
    pictures: computed(() => (carousel.isFailed.value ? [] : carousel.value.value)),
    // The sections are read again each time, the carousel only after a failure, so pictures that
    // are already there stay as they are.
    retry() {
      void sections.load()
      if (carousel.isFailed.value) void carousel.load()
    },
  }
}
