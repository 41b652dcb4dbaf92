import { reactive } from 'vue'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'

interface KnownName {
  /** Missing until the server has stored the name. */
  id?: string
  name: string
  values: string[]
}

/** The names of dimensions that the company has used, with their values; new ones are stored in the background. */
export function useSpecNames() {
  const app = useApp()
  const { companyNo } = app.me
  const names = reactive<KnownName[]>([])
  const find = (name: string) => names.find(entry => entry.name === name)
  let state: 'unread' | 'reading' | 'read' = 'unread'

  async function read() {
    const answer = await app.post('/usrSpecName/queryList', { companyNo, specType: 20 })
    if (!isDone(answer)) return false
    for (const { specId, specName, usrSpecValueList } of answer.listData) {
      const values = usrSpecValueList?.map(({ specValue }) => specValue) ?? []
      if (!find(specName)) names.push({ id: specId, name: specName, values })
    }
    return true
  }

  /** Reads them unless they are known. */
  async function load() {
    if (state !== 'unread') return
    state = 'reading'
    state = (await read().catch(console.error)) ? 'read' : 'unread'
    if (state === 'unread') app.$toast.show('获取商品规格信息失败')
  }
  void load()

  const storeValue = (specId: string, specValue: string) =>
    app.post('/usrSpecValue/insertData', { companyNo, specValue, specId })

  return {
    names,
    load,
    valuesOf: (name: string) => find(name)?.values ?? [],
    async addName(name: string) {
      names.push({ name, values: [] })
      const answer = await app.post('/usrSpecName/insertData', { companyNo, specType: 2, specName: name })
      if (!isDone(answer)) return
      const entry = find(name)!
      entry.id = answer.data.specId
      // They were typed before the server knew the name.
      for (const value of [...entry.values]) await storeValue(entry.id, value)
    },
    async addValue(name: string, value: string) {
      const entry = find(name)
      entry?.values.push(value)
      if (entry?.id) await storeValue(entry.id, value)
    },
  }
}

export type SpecNames = ReturnType<typeof useSpecNames>
