import type { openApp } from './openApp'

type Screen = Pick<Awaited<ReturnType<typeof openApp>>, 'tap' | 'until' | 'settle'>

const find = <Found extends Element>(selector: string) => document.querySelector<Found>(selector)

/** Chooses a picture once a tap has asked for one, and takes it whole where it may be cut. */
export async function givePicture({ tap, until, settle }: Screen, label: string, name = 'photo.png') {
  await tap(label)
  await until(() => find('.chosen-files'), 'a file is asked for')
  const input = find<HTMLInputElement>('.chosen-files')!
  Object.defineProperty(input, 'files', { value: [new File(['picture'], name, { type: 'image/png' })] })
  input.dispatchEvent(new Event('change'))
  await settle()
  await cutPicture({ settle })
}

/** Takes the picture whole that the editor shows, if it is open. */
export async function cutPicture({ settle }: Pick<Screen, 'settle'>) {
  // A page without a canvas can't cut: the editor's answer is given for it.
  const editor = find('.image-editor') as { __vueParentComponent?: { vnode: { props: object | null } } } | null
  const { onConfirm } = (editor?.__vueParentComponent?.vnode.props ?? {}) as { onConfirm?: (cut: Blob) => void }
  onConfirm?.(new Blob(['cut'], { type: 'image/png' }))
  await settle()
}
