/** The Enter that only takes over what a Chinese keyboard has composed, or the Escape that gives it up. */
export const endsWord = ({ isComposing, keyCode }: KeyboardEvent) => isComposing || keyCode === 229
