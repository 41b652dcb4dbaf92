import { useApp } from '@/core/app'
import { isRefused, type Reply } from '@/core/reply'
import type { Fields } from '@/core/request'
import type { FormRow } from '@/ui/forms/rows'

/** The record that a profile shows, and how the server is asked about it. */
interface OwnRecord<Picture extends 'headImg' | 'companyLogo'> {
  /** Under this name stands the picture's file, in the record and among what the app knows of its user. */
  picture: Picture
  read(): Promise<object | null>
  edit(fields: object): Promise<Reply | null>
  editPicture(fields: object): Promise<(Reply & { [Name in Picture]?: string }) | null>
}

/** Has each row stored as it is entered. Answers false when it wasn't, which the user is told. */
export function useFieldStore<Picture extends 'headImg' | 'companyLogo'>(own: OwnRecord<Picture>) {
  const { storage, $toast, withMask } = useApp()

  /** What an answer that was lost would have said; nothing when the server hasn't stored the fields. */
  async function find(fields: object, isPicture: boolean): Promise<Reply | null | undefined> {
    const record: Record<string, unknown> = { ...(await own.read()) }
    if (isPicture) return record[own.picture] === storage.get(own.picture) ? undefined : record
    return Object.entries(fields).every(([name, text]) => String(record[name] ?? '') === text) ? null : undefined
  }

  async function send(fields: object, isPicture: boolean) {
    try {
      return await (isPicture ? own.editPicture(fields) : own.edit(fields))
    } catch (error) {
      const found = await find(fields, isPicture)
      if (found === undefined) throw error
      return found
    }
  }

  return async function saveRow(fields: Fields, { kind }: Pick<FormRow, 'kind'>) {
    const isPicture = kind === 'picture'
    const answer = await withMask('正在更新', () => send(fields, isPicture)).catch(console.error)
    const name = (answer as { [Name in Picture]?: string } | null | undefined)?.[own.picture]
    if (answer === undefined || isRefused(answer) || (isPicture && !name)) {
      $toast.show(answer?.msg || '更新失败！')
      return false
    }
    if (isPicture) storage.set(own.picture, name)
    return true
  }
}
