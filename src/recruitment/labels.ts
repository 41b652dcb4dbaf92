import { readJson } from '@/helpers/readJson'

/** The labels in a JSON text, a list of objects that bear them in one field; none when it can't be read. */
export function labelsIn(json: string | null | undefined, field: 'text' | 'title'): string[] {
  const list = readJson(json)
  if (!Array.isArray(list)) return []
  const labels = list.map((entry: Record<string, unknown> | null) => entry?.[field])
  return [...new Set(labels.filter(label => typeof label === 'string' && label !== ''))] as string[]
}
