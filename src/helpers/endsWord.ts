/**
 * The Enter that only takes over what a Chinese keyboard has composed, or the Escape that gives it up. `isComposing` doesn't tell:
 * Android's keyboards compose every word, and their return key confirms a text before the last one has ended.
 */
export const endsWord = ({ keyCode }: KeyboardEvent) => keyCode === 229
