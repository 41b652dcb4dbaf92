import type { Fields } from '@/core/request'
import type { TreeNode } from '@/data/tree'
import type { ImageFormat } from '../pickers/outputSize'
import type { DataPickerOptions, PickerNode } from '../pickers/useDataPicker'
import type { DatePickerOptions } from '../pickers/useDatePicker'
import type { Check } from './checks'

/** The text is shown, the value sent. */
export interface Chosen {
  text: string
  value?: unknown
}

/** A stored picture or a new one. */
export type OnePicture = string | Blob
/** In the order shown; stored ones by their file names. */
export type Pictures = readonly OnePicture[]

export type Keyboard = 'text' | 'numeric' | 'decimal' | 'tel' | 'email'

interface KindValues {
  text: string
  /** Sent in its shortest form: 12.50 as 12.5. */
  number: string
  /** Several lines. */
  lines: string
  /** An entry of a tree or list. */
  choice: Chosen
  date: string
  /** Two marks side by side. */
  options: string | number
  switch: boolean
  stepper: number
  /** A head picture or logo; a stored one by its address. */
  picture: OnePicture
  pictures: Pictures
  /** The name of a stored file, or a new one. */
  file: string | File
  /** Whatever the screen's own `open` makes of it. */
  other: Chosen
}
type Kind = keyof KindValues

interface TypedRow {
  /** Typed in a panel that shows this prompt, not in the row itself. */
  panel?: string
  /** The panel's title, when it isn't the row's. */
  panelTitle?: string
  keyboard?: Keyboard
  /** Stands behind the field, as "元" does. */
  unit?: string
  /** The label stands above the field: a long prompt has room there. */
  above?: boolean
  /** How the row shows the text, such as long numbers in groups. */
  format?: (text: string) => string
}

interface KindOptions {
  text: TypedRow
  number: TypedRow
  lines: {
    panel?: string
    /** Stands in the row for the text, such as "查看内容"; with an empty one the prompt stays. */
    shows?: string
    /** Typed below the row's title, in a field that grows. */
    inPlace?: boolean
  }
  choice: {
    choices: (values: Values) => readonly PickerNode[] | undefined | Promise<readonly PickerNode[] | undefined>
    picker?: Partial<DataPickerOptions<PickerNode>>
    noChoices?: string
    /** Makes the value of the entries chosen, top level first; else it is that of the last one. */
    take?: (path: TreeNode[]) => Chosen
    /** The choice that the picker opens on, where the text shown doesn't name it level by level. */
    opensOn?: (chosen: Chosen) => string
  }
  date: { picker?: Partial<DatePickerOptions> }
  options: { choices: readonly { value: string | number; text: string }[] }
  switch: object
  stepper: { min?: number; max?: number }
  pictures: {
    folder: string
    /** How many there may be; with a text that answers one more, else the way to add one goes. */
    max?: number
    full?: string
    /** That text is an alert, not a toast. */
    alerts?: boolean
    /** Without it pictures are taken whole. */
    format?: ImageFormat
    hint?: string
    /** A mark removes a picture, a tap shows it. */
    marked?: boolean
    /** New pictures go under this field, each with the name that its position gives. */
    upload: string
    fileName?: (position: number) => string
  }
  picture: {
    format: ImageFormat
    fileName: string
    /** Shows a person. */
    isFace?: boolean
  }
  file: {
    suffixes: string | string[]
    /** Told when the chosen file has none of the suffixes, or is too large. */
    refusal: string
    maxMB?: number
    tooLarge?: string
    upload: string
    /** How the row shows the name of a stored file. */
    format?: (name: string) => string
    /** What the record is about: it can only be exchanged, and after a refused file there is none. */
    main?: boolean
    /** The server keeps a stored one until it gets another. */
    isKept?: boolean
  }
  other: object
}

type Values = Readonly<Record<string, unknown>>

interface Basics<Value> {
  title: string
  /** Under this name the value is kept and sent. */
  field: string
  required?: boolean
  /** A red star says that it must be filled in. */
  starred?: boolean
  /** A hidden row is neither checked nor sent. */
  visible?: (values: Values) => boolean
  /** Shown while nothing is entered. */
  prompt?: string
  /** Shows up to two lines. Where a record is read they stand free from the start, so that nothing moves. */
  long?: boolean
  /**
   * Told on saving when a required row is empty. With it the panel takes no empty text, and says the same where each row
   * is saved by itself.
   */
  missing?: string
  /** Asked when a value is entered; of what is typed in the row itself, on saving. */
  checks?: readonly Check<Value>[]
  /** Asked on saving only. */
  lastChecks?: readonly Check<Value>[]
  /** Runs after the user has changed the value; it may change the others. */
  changed?: (values: Record<string, unknown>) => unknown
  /** What is sent in place of the value under the field's name. */
  send?: (value: Value | undefined) => Fields
  /** Runs on a tap in place of the row's own way to enter a value. */
  open?: () => unknown
  /** False keeps the row's value from being changed; the function tells the user why. */
  mayChange?: () => boolean
  /** A lock stands in place of the arrow: `mayChange` will say why. */
  isLocked?: () => boolean
  readonly?: boolean
}

/** Whether a known text will take two lines beside its label on a narrow phone. */
export const takesTwoLines = (text: string) => text.length > 12

export type RowOf<K extends Kind> = { kind: K } & Basics<KindValues[K]> & KindOptions[K]
export type FormRow = { [K in Kind]: RowOf<K> }[Kind]

export interface FormGroup {
  /** Stands above the group's card. */
  title?: string
  rows: readonly FormRow[]
}

type RowIn<Groups extends readonly FormGroup[]> = Groups[number]['rows'][number]
export type ValuesOf<Groups extends readonly FormGroup[]> = {
  -readonly [Row in RowIn<Groups> as Row['field']]?: KindValues[Row['kind']]
}

type SentValue<Row extends FormRow> = Row['kind'] extends 'switch'
  ? 0 | 1
  : Row['kind'] extends 'stepper'
    ? number
    : Row['kind'] extends 'picture'
      ? File
      : Row['kind'] extends 'choice' | 'other'
        ? string | number
        : Row['kind'] extends 'options'
          ? string | number
          : string
/** A row that is always filled in is always sent. */
type IsSure<Row> = Row extends { visible: unknown } ? false : Row extends { required: true } ? true : false
type SentBy<Row extends FormRow> = Row extends { send: (...value: never[]) => infer Sent }
  ? Sent
  : (IsSure<Row> extends true
      ? { [Field in Row['field']]: SentValue<Row> }
      : { [Field in Row['field']]?: SentValue<Row> }) &
      (Row extends { upload: infer Upload extends string } ? { [Field in Upload]?: File | File[] } : unknown)

type Both<Union> = (Union extends unknown ? (one: Union) => void : never) extends (all: infer All) => void ? All : never
type EachSent<Row> = Row extends FormRow ? SentBy<Row> : never
/** What the rows of a form send together. */
export type SentOf<Groups extends readonly FormGroup[]> = Both<EachSent<RowIn<Groups>>>
