/*
 * Joins a paged list of articles with the reading of their classes. Choosing a class or searching
 * changes the shared refs and then reloads the list, whose form is taken from those refs.
 */
import { computed, proxyRefs, ref } from 'vue'
import { useReading } from '@/core/reading'
import type { Page } from '@/core/reply'
import { usePagedList } from '@/ui/lists/usePagedList'

interface ArticleClass {
  value: string
  text?: string
  lower?: ArticleClass[]
}

interface Query {
  classId: string
  lowerId: string
  searchText: string
  page: number
}

interface Source<Row extends object> {
  key?: string
  readClasses(): Promise<ArticleClass[]>
  load(query: Query): Promise<Page<Row>>
}

/** Articles of a class or with a word, never both; at first of the first class, whichever that is. */
export function useArticles<Row extends object>({ key, readClasses, load }: Source<Row>) {
  const chosen = ref<string>()
  const lowerId = ref('')
  const searchText = ref('')

  const { value: classes, need: needClasses } = useReading(readClasses)
  // Follows the first class until one is chosen. An empty string counts as a choice, because ??
  // passes over only null and undefined.
  const classId = computed({
    get: () => chosen.value ?? classes.value?.[0]?.value ?? '',
    set: value => (chosen.value = value),
  })

  const list = usePagedList({
    frames: 'covers',
    key,
    form: () => ({ chosen: chosen.value, lowerId: lowerId.value, searchText: searchText.value }),
    // With nothing chosen the classes must arrive first, or classId would still be ''. Otherwise
    // they load alongside, and their failure is logged without stopping the articles.
    async load({ chosen: asked, ...form }) {
      const known = needClasses()
      if (asked === undefined) await known
      else known.catch(console.error)
      return load({ ...form, classId: asked ?? classId.value })
    },
  })
  void list.reload()

  return proxyRefs({
    list,
    classes,
    classId,
    lowerClasses: computed(() => classes.value?.find(({ value }) => value === classId.value)?.lower ?? []),
    lowerId,
    searchText,
    // The caller sets classId beforehand; this clears the lower class and the word, then reloads.
    chooseClass() {
      lowerId.value = searchText.value = ''
      return list.reload()
    },
    chooseLower(value: string) {
      lowerId.value = value
      searchText.value = ''
      return list.reload()
    },
    search() {
      // Sets chosen to '', so the search doesn't fall back to the first class.
      classId.value = lowerId.value = ''
      return list.reload()
    },
  })
}
