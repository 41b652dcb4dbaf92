/** What a JSON text from elsewhere says; nothing when that is null, or can't be read. */
export function readJson<Value = unknown>(text: string | null | undefined): Value | undefined {
  try {
    return JSON.parse(text || 'null') ?? undefined
  } catch {
    return undefined
  }
}
