const svg = (markup: string) => `data:image/svg+xml,${encodeURIComponent(markup)}`

/** Stands in for a missing head picture or logo. */
export const defaultHead = svg(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" fill="#dce8f5"/><g fill="#9db4cc"><circle cx="32" cy="25" r="11"/><path d="M10 64c0-14 9-22 22-22s22 8 22 22z"/></g></svg>',
)

/** Stands in for any other picture that is missing. */
export const defaultPicture = svg(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><rect width="96" height="96" fill="#f3f5f7"/><g fill="none" stroke="#c3cad2" stroke-width="2" stroke-linejoin="round"><path d="M32 40l16-6 16 6-16 7zM32 40v14l16 7 16-7V40M48 47v14"/></g></svg>',
)
