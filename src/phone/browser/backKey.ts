/** The Escape key stands in for the phone's back key; it comes from the page, so that a dialog of the phone gets it first. */
export const pressBackKey = () =>
  void document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))

export const onBackKey = (press: () => void) => addEventListener('keydown', ({ key }) => key === 'Escape' && press())
