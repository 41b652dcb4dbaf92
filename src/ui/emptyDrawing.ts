/** What is missing: rows, something searched for, lines of a cart, or movements of money. */
export type EmptyDrawing = 'list' | 'search' | 'cart' | 'money'
