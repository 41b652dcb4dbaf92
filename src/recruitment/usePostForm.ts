/*
 * Holds a job post in two row forms: the main one, and a small one for the work place, which has
 * its own page. The ref page says which extra page is open; the rows for place and welfare set it,
 * and savePlace and saveWelfare write the result into the main form's values and clear it. The
 * editor passed in supplies the rows for title, pay and chain. valuesOf turns a stored post into
 * row values, but also fills the place form and hands the post to the editor, so it isn't free of
 * side effects.
 */
import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useUnsent } from '@/core/screen'
import { fmtDay } from '@/helpers/dates'
import { atMost } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import type { Chosen, FormRow } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import type { JobPost } from './calls'
import { labelsIn } from './labels'
import { schoolingText } from './texts'
import { bothBounds, rangeText, type JobEditor } from './useJobEditor'

/**
 * Counts from the start of the day, so today is already over: on 10 May the first day that passes
 * is 11 May.
 */
const isOver = (date: string) => new Date(`${date}T00:00`).getTime() <= Date.now()
const missing = ({ title }: FormRow) => `${title}不能为空`
const thisYear = new Date().getFullYear()

/**
 * Runs from the given year up to and including 20: years(18) gives 18, 19 and 20. In the tree
 * below, the slice drops 20 as a lower bound, since years(21) would leave it without an upper one;
 * 19 is left with 20 alone.
 */
const years = (from: number) =>
  Array.from({ length: 21 - from }, (_, at) => ({ text: `${from + at}年`, value: from + at }))

/** Work experience that a post may ask for: none, or a range of up to 20 years. */
const experienceTree = [
  { text: '不限', value: 0 },
  ...years(1)
    .slice(0, -1)
    .map(lower => ({ ...lower, son: years(lower.value + 1) })),
]

/** What a job post says. Its work place and its welfare tags are entered on pages of their own. */
export function usePostForm(editor: JobEditor) {
  const app = useApp()
  // Undefined while neither extra page is open.
  const page = ref<'place' | 'welfare'>()

  const place = useRowForm(
    [
      {
        rows: [
          regionRow('工作地区', 'city', '请输入'),
          {
            kind: 'text',
            title: '详细地址',
            field: 'address',
            required: true,
            prompt: '请输入',
            checks: [atMost(50, '详细地址过长，最多50个字')],
          },
        ],
      },
    ],
    { missing },
  )
  // Its page may be closed without saving, and keeps what was typed.
  useUnsent(place.isUnsaved)

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '职位名称',
            field: 'posiName',
            required: true,
            prompt: '请输入职位名称',
            checks: [atMost(20, '职位名称过长，最多20个字')],
          },
          editor.titleRow('招聘职称'),
          {
            kind: 'choice',
            title: '经验要求',
            field: 'experience',
            required: true,
            prompt: '请选择经验要求',
            choices: () => experienceTree,
            opensOn: bothBounds,
            // A path of two steps is a range: 3 and 5 give the text '3年-5年' and the value [3, 5].
            // The single step '不限' gives [0, 0], so that send finds a pair in both cases.
            take: path => ({
              text: rangeText(path),
              value: path.length > 1 ? path.map(({ value }) => value) : [0, 0],
            }),
            // One row becomes two fields. The row is required, which is what the non-null
            // assertion leans on.
            send(chosen) {
              const [experienceMin, experienceMax] = chosen!.value as [number, number]
              return { experienceMin, experienceMax }
            },
          },
          {
            kind: 'choice',
            title: '学历要求',
            field: 'education',
            required: true,
            prompt: '请选择学历要求',
            choices: () => app._const.educationalLevelList,
          },
          editor.payRow('薪资范围', '请选择合理薪资范围'),
        ],
      },
      {
        rows: [
          {
            kind: 'other',
            title: '职位福利',
            field: 'welfare',
            long: true,
            required: true,
            prompt: '请添加职位福利',
            open: () => (page.value = 'welfare'),
            // ['双休', '包吃'] goes out as the string [{"title":"双休"},{"title":"包吃"}]; valuesOf reads
            // the same title key back.
            send: chosen => ({ welfare: JSON.stringify((chosen!.value as string[]).map(title => ({ title }))) }),
          },
          {
            kind: 'lines',
            title: '职位描述',
            field: 'posiDesc',
            required: true,
            prompt: '介绍工作内容、职位要求等',
            panel: '介绍工作内容、职位要求等',
          },
          {
            kind: 'other',
            title: '工作地点',
            field: 'place',
            long: true,
            required: true,
            prompt: '请输入工作地点',
            open: () => (page.value = 'place'),
            // Gives city and address as fields of their own instead of one named place.
            send: chosen => chosen!.value as { city: string; address: string },
          },
        ],
      },
      {
        rows: [
          {
            kind: 'date',
            title: '截止日期',
            field: 'toDate',
            required: true,
            prompt: '请选择招聘截止日期',
            picker: { beginYear: thisYear, endYear: thisYear + 5 },
            checks: [date => isOver(date) && '截止日期要大于当前时间'],
            lastChecks: [date => isOver(date) && '请重新选择截止日期！'],
          },
          editor.chainRow,
        ],
      },
    ],
    { missing },
  )

  const welfareOf = (titles: string[]): Chosen => ({ text: titles.join(' '), value: titles })
  const placeOf = (value: { city: string; address: string }): Chosen => ({
    text: `${value.city}--${value.address}`,
    value,
  })

  function savePlace() {
    const value = place.collect()
    // The page stays open and the post keeps its former place.
    if (!value) return
    form.values.place = placeOf(value)
    // The entry now lives in the main form; without this the place form would still count as
    // unsaved.
    place.setUnsaved(false)
    page.value = undefined
  }

  function saveWelfare(titles: string[]) {
    // An empty choice leaves the page open and the former tags untouched.
    if (!titles.length) return app.$toast.show('请选择至少一项')
    form.values.welfare = welfareOf(titles)
    page.value = undefined
  }

  /** A stored post as the form holds it. */
  function valuesOf(post: JobPost) {
    // A missing bound becomes NaN and null becomes 0; both are falsy, so min then reads as '不限'.
    const [min, max] = [Number(post.experienceMin), Number(post.experienceMax)]
    const { city, address } = post
    const titles = labelsIn(post.welfare, 'title')
    const schooling = schoolingText(app, post.education)
    // Lets the place page open on what is stored. A post with a city but no address fills this
    // page, yet its place row stays empty below, so the user has to complete it.
    if (city) place.fill({ city: { text: city }, address: address ?? '' })
    // takeOver also makes the editor remember this post and its kind of work, on which its
    // fieldsOf and mayChange depend.
    return {
      ...editor.takeOver(post),
      posiName: post.posiName,
      experience: { text: min ? `${min}年-${max}年` : '不限', value: min ? [min, max] : [0, 0] },
      education: schooling ? { text: schooling, value: post.education } : undefined,
      welfare: titles.length ? welfareOf(titles) : undefined,
      posiDesc: post.posiDesc ?? '',
      place: city && address ? placeOf({ city, address }) : undefined,
      toDate: fmtDay(post.toDate),
    }
  }

  return { form, place, page, savePlace, saveWelfare, valuesOf }
}
