/** Web views that are too old for linear() don't tell when the chooser is dismissed, either. */
const isSilent = () => !globalThis.CSS?.supports?.('transition-timing-function', 'linear(0, 1)')

/** Opens the phone's file chooser, or the camera that it names; no file when it is dismissed. */
export function chooseFiles(accept = '', multiple = false, capture = ''): Promise<File[]> {
  document.querySelector('.chosen-files')?.remove()
  const input = document.createElement('input')
  Object.assign(input, {
    type: 'file',
    className: 'chosen-files',
    hidden: true,
    accept,
    multiple,
    ...(capture && { capture }),
  })
  document.body.append(input)
  return new Promise(resolve => {
    function answer() {
      removeEventListener('pointerdown', answer, true)
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.addEventListener('change', answer)
    input.addEventListener('cancel', answer)
    // A tap on the page tells that it was dismissed. In newer web views the chosen file may still be on its way then.
    if (isSilent()) addEventListener('pointerdown', answer, true)
    input.click()
  })
}
