/*
 * Holds the state behind the template editor: a form for name and place of dispatch, and the
 * delivery rules, which are read separately. A save needs both, so `save` collects the form first
 * and then takes the rules from `wantRules`, which gives none until they have been read. The
 * insert call serves new and stored templates alike and differs by the id it carries.
 */
import { useApp } from '@/core/app'
import { contentOf, newIn } from '@/core/deed'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone, rowsIn } from '@/core/reply'
import { atMost, must } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import { useRowForm } from '@/ui/forms/useRowForm'
import { builtInTemplate, newRules, readRules } from './rules'

/** The freight template that the screen was opened for, a stored one or a new one. */
export function useFareTemplate() {
  const app = useApp()
  const toast = useToast()
  const { Id, Name, Addrress } = app.handed('createExpress')
  // An empty id means a new template from here on: nothing is read for it, and its form starts
  // blank.
  const id = Id === '0' ? '' : Id
  const isBuiltIn = id !== '' && Name === builtInTemplate
  const owner = app.me.owner('companyNo', 'usrNo')

  const form = useRowForm([
    {
      rows: [
        {
          kind: 'text',
          title: '模板名称',
          field: 'templateName',
          required: true,
          prompt: '请输入模板名称',
          panel: '请输入模板名称',
          checks: [atMost(50, '模板名称过长'), must(name => name !== builtInTemplate, '该名称已被系统使用')],
        },
        { ...regionRow('发货地', 'shopAddr', '请选择发货地'), picker: { confirm: true } },
      ],
    },
  ])
  if (id) form.fill({ templateName: Name, shopAddr: { text: isBuiltIn ? '默认' : Addrress } })

  const stored = useReading(async () => {
    // New and built-in templates begin with the initial rules, without a request.
    if (!id || isBuiltIn) return newRules()
    const answer = await app.post('/usrCarryMode/queryDetails', { fareId: id })
    // A refused answer leaves the value empty instead of falling back on initial rules, which a
    // save would write over the stored ones.
    if (isDone(answer)) return readRules(answer.listData)
    toast('获取信息失败')
  })

  /** The rules, or nothing before the stored ones were read; then that is tried again. */
  function wantRules() {
    const { isReading, value, want } = stored
    if (!value.value) app.$toast.show(isReading.value ? '正在读取信息' : '获取信息失败')
    return want()
  }

  async function readNamed(name: string) {
    const rows = rowsIn(await app.post('/usrFareTemplate/query', owner))
    return rows.filter(({ templateName }) => templateName === name)
  }

  async function save() {
    const entered = form.collect()
    // Rules are wanted only once the form is complete, so a wrong entry starts no reading.
    const rules = entered && wantRules()
    if (!rules) return
    // The name holds the whole content, so a save with other values counts as another deed.
    const answer = await app.saveRecord({
      id,
      name: `freight template ${contentOf({ ...entered, rules })}`,
      entry: form,
      list: 'expressMainUpdate',
      ...newIn(() => readNamed(entered.templateName), 'id'),
      write: known =>
        app.post('/usrFareTemplate/insert', {
          id: known,
          ...owner,
          ...entered,
          templateType: '2',
          usrCarryModeStr: JSON.stringify(rules),
        }),
    })
    // The page stays open on failure, with the entries kept for another try.
    if (!isDone(answer)) return app.$toast.show('保存失败')
    app.$toast.show('保存成功')
    app.backPage()
  }

  return { title: Name, isBuiltIn, form, rules: stored.value, wantRules, save }
}
