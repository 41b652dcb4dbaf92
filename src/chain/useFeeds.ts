/*
 * Shows one of several feeds, picked by the index in shown, with filters kept apart for each. For
 * every feed, values holds what goes to the server and texts what the filter bar displays;
 * chooseFilter changes them and reloads the list. load() has to run before a class or title filter
 * is tapped, because it starts the two reads whose promises choicesFor awaits.
 */
import { computed, reactive, ref } from 'vue'
import { useApp } from '@/core/app'
import { loadRegions } from '@/data/load'
import { pathText, type TreeNode } from '@/data/tree'
import type { Filter } from '@/ui/FilterBar.vue'
import { usePagedList } from '@/ui/lists/usePagedList'
import { useDataPicker } from '@/ui/pickers/useDataPicker'
import { readChainClasses } from './chainClasses'
import { feeds, promptOf, type FilterName } from './feeds'

/**
 * Serves as both text and value of the entry, so chooseFilter can recognise it in the chosen path
 * and store an empty string instead.
 */
const anyTitle = '不限'
const workKinds = [
  { text: '全职', value: '1' },
  { text: '兼职', value: '2' },
]

/** The feeds of the industry home, one shown at a time; each keeps its own filters. */
export function useFeeds() {
  const app = useApp()
  const pickData = useDataPicker()
  const shown = ref(0)
  const chosen = reactive(
    feeds.map(({ sorts }) => ({
      values: { place: '', trade: '', title: '', part: '', sort: sorts?.[0] ?? '' },
      texts: {} as Partial<Record<FilterName, string>>,
    })),
  )
  const feed = computed(() => feeds[shown.value]!)
  const own = computed(() => chosen[shown.value]!)

  const list = usePagedList({
    // The feed's index travels with a copy of its values, so a page is loaded from the feed it was
    // asked for even if another is shown by then.
    form: () => ({ feed: shown.value, values: { ...own.value.values } }),
    load: ({ feed, values, page }) => feeds[feed]!.load(app, values, page),
  })

  const filters = computed(() =>
    feed.value.filters.map((name): Filter => ({
      name: promptOf(name),
      chosen: own.value.texts[name],
      isUp: name === 'sort' && own.value.values.sort === feed.value.sorts?.[1],
      choose: () => chooseFilter(name),
    })),
  )

  async function readTitles(): Promise<TreeNode[]> {
    const any = { text: anyTitle, value: anyTitle }
    if (!app.me.isSignedIn) return [any]
    const industryName = app.storage.get('userClass')
    const { listData } = await app.post('/usrJobTitle/queryList', { industryName, state: 1 })
    // A missing list gives an empty tree, which makes the next tap read again. A list that is
    // present but empty still offers the entry for any title.
    return listData ? [any, ...listData.map(({ titleName }) => ({ text: titleName, value: titleName }))] : []
  }

  /** Read ahead; what couldn't be read is asked for again by the next tap. */
  let classes: Promise<TreeNode[]>
  let titles: Promise<TreeNode[]>
  const emptyWithoutAnswer = (error: unknown): TreeNode[] => {
    console.error(error)
    return []
  }
  // A failure turns into an empty tree, so load() can leave the promise unawaited, and emptiness
  // is the one sign that a new read is needed.
  const readClasses = () => (classes = readChainClasses(app).catch(emptyWithoutAnswer))
  const readJobTitles = () => (titles = readTitles().catch(emptyWithoutAnswer))

  async function choicesFor(name: FilterName) {
    if (name === 'place') return loadRegions()
    if (name === 'part') return workKinds
    const isTitle = name === 'title'
    // Waits for the read that load() began, so an early tap starts no second request while the
    // first is running.
    const known = await (isTitle ? titles : classes)
    const tree = known.length ? known : await (isTitle ? readJobTitles() : readClasses())
    if (!tree.length) app.$toast.show(isTitle ? '没有数据可供选择' : '没有分类可供选择')
    return tree
  }

  async function chooseFilter(name: FilterName) {
    // Taken at the tap, so a choice is stored with the feed it was made for.
    const { values, texts } = own.value
    if (name === 'sort') {
      const [byDate, byViews] = feed.value.sorts!
      values.sort = values.sort === byDate ? byViews : byDate
      return list.reload()
    }
    const at = shown.value
    const tree = await choicesFor(name)
    // If the user moved to another feed while the choices were loading, the picker would open over
    // the wrong one.
    if (!tree.length || at !== shown.value) return
    // The kind of work is stored as a code such as '1', so the picker starts from its text '全职';
    // the other filters start from their stored path text.
    const start = name === 'part' ? texts.part : values[name]
    const path = await pickData(tree as TreeNode[], { title: promptOf(name), start, confirm: true })
    if (!path) return
    const last = path.at(-1)
    const isAny = !last || last.value === anyTitle
    const value = name === 'part' ? String(last?.value) : pathText(path)
    texts[name] = isAny ? '' : last.text
    values[name] = isAny ? '' : value
    await list.reload()
  }

  function load() {
    void readClasses()
    void readJobTitles()
    return list.reload()
  }

  return { shown, list, filters, load }
}
