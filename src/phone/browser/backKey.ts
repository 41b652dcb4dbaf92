/** The Escape key stands in for the phone's back key. */
export const pressBackKey = () => void dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))

export const onBackKey = (press: () => void) => addEventListener('keydown', ({ key }) => key === 'Escape' && press())
