import { ref } from 'vue'
import type { App } from '@/core/app'
import { loadProjectClass } from '@/data/load'
import { pathText } from '@/data/tree'
import type { Chosen, RowOf } from '@/ui/forms/rows'
import { fitting } from '@/ui/pickers/outputSize'
import { classIdOf } from './classes'

export const large = fitting(1500, 1125, 4 / 3)
export const small = { ...fitting(800, 600, 4 / 3), minWidth: 400, minHeight: 300 }

/** A formatted text, which is entered on a page of its own. */
export function richRow<const Field extends string>(title: string, field: Field, prompt: string) {
  const show = ref(false)
  const row = {
    kind: 'lines',
    title,
    field,
    required: true,
    shows: '查看内容',
    open: () => (show.value = true),
  } as const
  return { row, page: { title, prompt, field, show } }
}

/** Its number is asked for on saving. */
export const classRow = <const Field extends string>(field: Field) =>
  ({
    kind: 'choice',
    title: '所属行业',
    field,
    required: true,
    choices: loadProjectClass,
    take: path => ({ text: pathText(path) }),
    send: () => ({}),
  }) as const satisfies RowOf<'choice'>

export const chainRow = { kind: 'switch', title: '是否进产业链', field: 'isChain', required: true } as const

export const videoRow = <const Field extends string, const Upload extends string>(field: Field, upload: Upload) =>
  ({
    kind: 'file',
    title: '上传视频',
    field,
    upload,
    prompt: '请选择(mp4格式)',
    suffixes: '.mp4',
    refusal: '你选择的文件不支持，支持.mp4视频文件',
  }) as const

/** The number of the class that a form holds; nothing when the server doesn't know it. */
export const chosenClassId = async (app: App, { text, value }: Chosen) =>
  (value as string | undefined) ?? (await classIdOf(app, text))

/** Sizes of letters are the readers' own affair. */
export const withoutSizes = (markup: string) => markup.replace(/font-size:\s*\d\.?\d*\w{2,}\s*;/gi, '')
