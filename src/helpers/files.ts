/** A chosen file, or the element id of the file input that it was chosen in. */
type ChosenFile = File | string

function chosenFile(input: ChosenFile) {
  if (typeof input !== 'string') return input
  return (document.getElementById(input) as HTMLInputElement | null)?.files?.[0]
}

const megabyte = 1024 * 1024
export const suffixOf = (name: string) => (name.includes('.') ? name.slice(name.lastIndexOf('.')).toLowerCase() : '')

/** Makes an address of a folder and a stored name, which may hold signs that mean something there: "2#50%.pdf". */
export const fileAddress = (address: string) => encodeURI(address).replace(/[#?]/g, encodeURIComponent)

/** Nothing when no file is chosen. */
export function fileSizeAndFileName(input: ChosenFile) {
  const file = chosenFile(input)
  if (!file) return undefined
  return { fileMB: file.size / megabyte, fileSize: file.size, fileName: file.name, fileSuffix: suffixOf(file.name) }
}

/**
 * Nothing when no file is chosen or no suffix given.
 * @param suffixes ".pdf", a list of such, or "*" for any
 * @returns `isSuffix`: the suffix is accepted; `isSize`: the file is too large
 */
export function checkInputFile(input: ChosenFile, suffixes: string | string[], maxMB = 5) {
  const file = chosenFile(input)
  if (!file || !suffixes?.length) return undefined
  const suffix = suffixOf(file.name)
  return {
    size_MB: file.size / megabyte,
    size: file.size,
    name: file.name,
    suffix,
    file,
    isSuffix: suffixes === '*' || [suffixes].flat().some(accepted => accepted.toLowerCase() === suffix),
    isSize: file.size > maxMB * megabyte,
  }
}

/** The file itself as an address. */
export const toDataUrl = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error!)
    reader.readAsDataURL(file)
  })

export const $imgTools = {
  /** Turns a canvas's data URL into a file to upload or preview. */
  processData(dataUrl: string) {
    const [head = '', payload = ''] = dataUrl.split(',')
    const bytes = Uint8Array.from(atob(payload), character => character.charCodeAt(0))
    return new Blob([bytes], { type: head.slice('data:'.length).split(';')[0] })
  },
}

/** What a form sends in a file's place when there is none. */
export const noFile = () => new File([], '')

/** What a download ends with that the phone has no room for. */
export const noRoom = 507

/** Why a download has failed, as users are told. */
export const downloadFailure = (status: number) => (status === noRoom ? `${status}，手机存储空间不足` : String(status))
