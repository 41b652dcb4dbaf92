const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/** For values put into markup, such as the text of an alert. */
export const escapeHtml = (text: unknown) => String(text ?? '').replace(/[&<>"']/g, sign => entities[sign]!)
