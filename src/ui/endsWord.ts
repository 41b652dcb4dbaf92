/** The Enter that only takes over what a Chinese keyboard has composed. */
export const endsWord = ({ isComposing, keyCode }: KeyboardEvent) => isComposing || keyCode === 229
