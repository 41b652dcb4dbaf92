import { shallowReactive, shallowRef, type Ref } from 'vue'
import { useApp } from '@/core/app'
import { chooseFiles } from '@/helpers/chooseFiles'
import { checkInputFile } from '@/helpers/files'
import { canShow } from '@/helpers/pictures'
import type { ImageFormat } from '@/ui/pickers/outputSize'
import { useImageEditor } from '@/ui/pickers/useImageEditor'

export interface Paper<Field extends string = string> {
  /** Under this name it is sent. */
  field: Field
  /** What the empty frame says, and its drawing. */
  caption: string
  drawing: string
  /** Told when there is no picture. */
  missing: string
  /** Cut to this; else it goes as it was chosen. */
  format?: ImageFormat
  /** Names the file, once the picture is cut. */
  fileName?: () => string
}

export interface Papers {
  list: readonly Paper[]
  /** What each frame shows: a new picture before the stored one. */
  pictureOf(field: string): File | string | undefined
  choose(paper: Paper): Promise<void>
  /** The one that the last refusal was about, anew for each. */
  refused: Readonly<Ref<{ field: string } | undefined>>
  isChanged(): boolean
}

/** Pictures of papers that are shown to the platform. They leave the phone with the form only. */
export function usePapers<const Field extends string>(list: readonly Paper<Field>[]) {
  const app = useApp()
  const editImage = useImageEditor()
  /** Chosen on this visit. */
  const files = shallowReactive(new Map<string, File>())
  /** Addresses of those that the platform has already. */
  const stored = shallowReactive(new Map<Field, string>())
  const refused = shallowRef<{ field: string }>()

  async function chooseFile() {
    const [file] = await chooseFiles('image/*')
    if (!file) return undefined
    const isPicture = checkInputFile(file, ['.jpg', '.jpeg', '.png'])!.isSuffix
    if (isPicture && (await canShow(file))) return file
    app.$toast.show(isPicture ? '图片加载失败' : '你选择的文件不支持，支持.jpg、.jpeg、.png文件')
  }

  async function cut({ format, fileName }: Paper) {
    const picture = await editImage(format)
    return picture && new File([picture], fileName!())
  }

  const pictureOf = (field: string) => files.get(field) ?? stored.get(field as Field)

  return {
    list,
    stored,
    refused,
    pictureOf,
    async choose(paper: Paper) {
      const file = await (paper.format ? cut(paper) : chooseFile())
      if (file) files.set(paper.field, file)
    },
    /** Tells which picture is missing, and shows its frame. */
    areComplete() {
      const missing = list.find(({ field }) => !pictureOf(field))
      if (missing) {
        app.$toast.show(missing.missing)
        refused.value = { field: missing.field }
      }
      return !missing
    },
    isChanged: () => files.size > 0,
    /** What is to be sent. */
    chosen: () => Object.fromEntries(files) as { [Name in Field]?: File },
  }
}
