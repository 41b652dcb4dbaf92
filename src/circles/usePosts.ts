/*
 * Loads posts page by page on behalf of a person or a company and hands out the paged list, from
 * which a synchronous watcher takes posts that are gone.
 */
import { watch } from 'vue'
import { useApp } from '@/core/app'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { PostRecord } from './calls'
import { isGone, takePost } from './posts'

interface Viewer {
  companyNo?: string
  craftsmanId?: string
}

/** A list of posts; what is deleted anywhere leaves it. */
export function usePosts(read: (form: Viewer & { page: number }) => Promise<PostRecord[]>) {
  const app = useApp()
  const { me } = app
  const viewer = () =>
    me.isCompany ? { companyNo: me.companyNo } : { craftsmanId: me.craftsmanId || 'null', companyNo: '' }

  const list = usePagedList({
    frames: 'posts',
    async load({ page }) {
      const records = await read({ ...viewer(), page })
      return records.map(record => takePost(app, record))
    },
  })

  // Yields one gone post at a time; once it has left the rows, the getter looks for the next.
  watch(
    () => list.rows.find(({ id }) => isGone(app, id)),
    post => post && list.remove(post),
    { flush: 'sync' },
  )
  return list
}
