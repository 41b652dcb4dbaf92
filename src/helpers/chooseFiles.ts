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
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.addEventListener('change', answer)
    input.addEventListener('cancel', answer)
    input.click()
  })
}
