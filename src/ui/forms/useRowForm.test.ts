/*
 * Drives a form through what a user does: taps on rows, typing in a row or in the panel over it,
 * and the final collect. Values come in by fill, by read or by the user's entry; collect checks
 * the rows that show, then answers what is sent, or undefined with the reason in the toast. Most
 * tests share one description of rows, so a change to it reaches them all; the last two mount
 * forms of their own, whose choices they answer late.
 */
import { expect, it } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { expectError } from '../../../tests/console'
import { mountScreen } from '../../../tests/mountScreen'
import { atMost, must } from './checks'
import RowForm from './RowForm.vue'
import { useRowForm } from './useRowForm'

function open(saveRow?: (fields: object) => Promise<unknown>) {
  let form!: ReturnType<typeof describeForm>
  const screen = mountScreen(() => {
    form = describeForm(saveRow)
    return () => h(RowForm, { form })
  })
  // Setting a value from a script tells nobody, so the input event has to follow.
  const type = (selector: string, text: string) => {
    const field = document.querySelector<HTMLInputElement>(selector)!
    field.value = text
    field.dispatchEvent(new Event('input'))
  }
  return { ...screen, form, type, toast: () => screen.app.$toast.text.value }
}

/**
 * Phone is typed in a panel and name in the row, phone is checked before name, and the tax number
 * shows for a company only: the tests lean on these differences.
 */
const describeForm = (saveRow?: (fields: object) => Promise<unknown>) =>
  useRowForm(
    [
      {
        title: '基本信息',
        rows: [
          { kind: 'text', title: '名称', field: 'name', required: true, checks: [atMost(3, more => `超出${more}字`)] },
          {
            kind: 'text',
            title: '电话',
            field: 'phone',
            required: true,
            missing: '请填写电话',
            panel: '电话',
            checks: [must(text => /^\d+$/.test(text), '格式不对')],
          },
          { kind: 'number', title: '数量', field: 'qty' },
          { kind: 'choice', title: '性别', field: 'sex', choices: () => [{ value: 0, text: '女' }] },
          { kind: 'text', title: '税号', field: 'taxId', required: true, visible: values => values.isCompany === true },
        ],
      },
      {
        rows: [
          { kind: 'switch', title: '企业', field: 'isCompany', send: on => ({ type: on ? 2 : 1 }) },
          { kind: 'pictures', title: '图片', field: 'kept', upload: 'added', folder: '', max: 6, full: '', format: {} },
        ],
      },
    ],
    { checkFirst: ['phone'], saveRow },
  )

it('takes no blanks for an entry, and none with one', async () => {
  const { form, toast, tap, type, settle } = open()
  await tap('电话请输入(必填)')
  await settle()
  type('.van-dialog input', ' ')
  await tap('确定')
  expect(toast()).toBe('请输入内容')
  // The row's check takes digits only, so this is accepted because the blank has gone before the
  // check runs.
  type('.van-dialog input', '123 ')
  await tap('确定')
  // A wide blank and an ordinary one, which together still count as nothing entered.
  type('[aria-label=名称]', '　 ')
  form.collect()
  expect(toast()).toBe('请输入名称')
  type('[aria-label=名称]', ' 模具钢 ')
  expect(form.collect()).toMatchObject({ name: '模具钢', phone: '123' })
})

it('takes a value that was confirmed as it stood for no change', async () => {
  const { form, tap, type, settle } = open()
  form.fill({ phone: '123', sex: { text: '女', value: 0 } })
  await settle()
  await tap('性别女')
  await settle()
  // A choice is built as a new object when it is chosen, so sameness has to go by content, not
  // identity.
  await tap('女')
  // 123 is what was filled in and leaves nothing unsaved; 124 then differs from it.
  for (const phone of ['123', '124']) {
    await settle()
    await tap('电话123')
    await settle()
    type('.van-dialog input', phone)
    await tap('确定')
    expect([form.values.phone, form.isUnsaved()]).toEqual([phone, phone !== '123'])
  }
})

it('names the first fault in the order of its checks', async () => {
  const { form, toast, tap, type, settle } = open()
  expect(form.collect()).toBeUndefined()
  expect(toast()).toBe('请填写电话')
  await tap('电话请输入(必填)')
  await settle()
  await tap('确定')
  // The panel has its own words for an empty text: the row's 请填写电话 is passed to it only where each
  // row is saved by itself.
  expect(toast()).toBe('请输入内容')
  type('.van-dialog input', '12a')
  await tap('确定')
  expect([toast(), form.values.phone]).toEqual(['格式不对', undefined])
  type('.van-dialog input', '123')
  await tap('确定')
  form.collect()
  expect([toast(), form.values.phone]).toEqual(['请输入名称', '123'])
  // Five characters where three may be: the excess of 2 goes into the message.
  type('[aria-label=名称]', '模具钢材料')
  form.collect()
  expect(toast()).toBe('超出2字')
  type('[aria-label=名称]', '模具钢')
  // The untouched switch is sent as type 1, since its send takes undefined for off.
  expect(form.collect()).toEqual({ name: '模具钢', phone: '123', type: 1 })
})

it('checks and sends only the rows that show', () => {
  const { form, toast } = open()
  form.fill({ name: '钢', phone: '1', taxId: 'A1' })
  // The tax number is held back, not lost: it is sent as soon as the switch makes its row visible.
  expect(form.collect()).toEqual({ name: '钢', phone: '1', type: 1 })
  form.fill({ isCompany: true })
  expect(form.collect()).toEqual({ name: '钢', phone: '1', taxId: 'A1', type: 2 })
  form.fill({ taxId: '' })
  expect([form.collect(), toast()]).toEqual([undefined, '请输入税号'])
})

it('sends numbers in their shortest form, and 0 as a value', async () => {
  const { form, tap, settle } = open()
  form.fill({ name: '钢', phone: '1', qty: '012.50' })
  await tap('性别请选择')
  await settle()
  await tap('女')
  expect(form.collect()).toMatchObject({ qty: '12.5', sex: 0 })
  expect(form.values.sex).toEqual({ text: '女', value: 0 })
})

// Number would take all but the first of these, as 1000, -5 and 16, so the check must go by the
// text.
it.each(['1.2.3', '1e3', '-5', '0x10'])('sends nothing that is no plain number as one: %s', qty => {
  const { form, toast } = open()
  form.fill({ name: '钢', phone: '1', qty })
  expect([form.collect(), toast()]).toEqual([undefined, '数量只能是数字'])
})

it('sends kept pictures as names and new ones as files named by their place', async () => {
  const { form, tap, settle } = open()
  // A kept picture stands behind the new one, so the names must be gathered from both sides of it.
  form.fill({ name: '钢', phone: '1', kept: ['a.png', 'b.png', new Blob(['x']), 'c.png'] })
  await settle()
  await tap('删除图片1')
  const { kept, added } = form.collect()!
  expect(kept).toBe('b.png,c.png')
  expect((added as File[]).map(file => [file.name, file.size])).toEqual([['1.png', 1]])
})

it('takes no input before an existing record was read, and reads it again at the next tap', async () => {
  expectError('offline')
  const { form, tap, settle, texts, toast } = open()
  // One answer for each reading: the first fails, the second fills the form.
  const answers = [Promise.reject(new Error('offline')), Promise.resolve({ name: '铜', phone: '2', qty: '' })]
  const reading = form.read(() => answers.shift()!)
  expect([form.collect(), toast()]).toEqual([undefined, '正在读取信息'])
  await reading
  expect(toast()).toBe('获取信息失败')
  // This tap starts the second reading in place of opening the choices.
  await tap('性别请选择')
  await settle()
  expect(texts('.option')).toEqual([])
  expect(form.collect()).toEqual({ name: '铜', phone: '2', type: 1 })
})

it('knows what the user has entered from what was filled in', () => {
  const { form } = open()
  form.fill({ name: '铜', phone: '' })
  form.values.phone = ''
  expect(form.isUnsaved()).toBe(false)
  form.values.name = '铝'
  expect(form.isUnsaved()).toBe(true)
  form.setUnsaved(false)
  expect(form.isUnsaved()).toBe(false)
})

it('keeps the panel open until what was typed in it is stored', async () => {
  expectError('offline')
  // A failure, a plain false, and an answer of undefined, the only one of the three that counts as
  // stored and closes the panel.
  const answers = [() => Promise.reject(new Error('offline')), () => Promise.resolve(false), () => Promise.resolve()]
  const sent: unknown[] = []
  const { app, form, tap, type, settle } = open(fields => {
    sent.push(fields)
    return answers.shift()!()
  })
  await tap('电话请输入(必填)')
  await settle()
  type('.van-dialog input', '123')
  const outcomes = []
  while (answers.length) {
    await tap('确定')
    outcomes.push([form.values.phone, app.layers.isOpen('popoverAll')])
  }
  expect(outcomes).toEqual([
    [undefined, true],
    [undefined, true],
    ['123', false],
  ])
  expect(sent).toEqual([{ phone: '123' }, { phone: '123' }, { phone: '123' }])
})

it('tells nobody who has left a form that it has no choices', async () => {
  const isLeft = ref(false)
  let answer!: (choices: []) => void
  const choices = () => new Promise<[]>(resolve => (answer = resolve))
  const Form = defineComponent(() => {
    const form = useRowForm([
      { rows: [{ kind: 'choice', title: '科目', field: 'subject', choices, noChoices: '没有分类可供选择' }] },
    ])
    return () => h(RowForm, { form })
  })
  const { app, tap, settle } = mountScreen(() => () => h(isLeft.value ? 'i' : Form))
  await tap('科目请选择')
  isLeft.value = true
  await settle()
  // The tap's turn has ended with its screen, so choose must stop before it comes to the noChoices
  // message.
  answer([])
  await settle()
  expect(app.$toast.text.value).toBe('')
})

it('opens no choices that come when something else is being entered', async () => {
  let answer!: (choices: { value: number; text: string }[]) => void
  const choices = () => new Promise<{ value: number; text: string }[]>(resolve => (answer = resolve))
  const { app, tap, settle } = mountScreen(() => {
    const form = useRowForm([
      {
        rows: [
          { kind: 'choice', title: '科目', field: 'subject', choices },
          { kind: 'text', title: '名称', field: 'name', panel: '名称' },
          { kind: 'text', title: '电话', field: 'phone' },
        ],
      },
    ])
    return () => h(RowForm, { form })
  })
  const subjects = [{ value: 1, text: '钳工' }]
  await tap('科目请选择')
  // This row has no panel: focus on its field is enough to end the turn of the choice.
  document.querySelector<HTMLElement>('[aria-label=电话]')!.focus()
  answer(subjects)
  await settle()
  expect(app.layers.isOpen('dataPicker')).toBe(false)

  await tap('科目请选择')
  await tap('名称请输入')
  // The second tap has put a new resolver into answer, so this settles that request, after the
  // text panel took over.
  answer(subjects)
  await settle()
  expect([app.layers.isOpen('dataPicker'), app.layers.isOpen('popoverAll')]).toEqual([false, true])
})
