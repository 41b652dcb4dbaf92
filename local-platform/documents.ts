/*
 * Answers with a small page that shows the document at the given address in a frame filling the
 * window.
 */
import type { Area } from './platform'

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '"': '&quot;' }

/** The service that shows documents as pages. */
export const documents: Area = {
  calls: {
    '/xdoc'({ form }) {
      // Addresses that don't begin with http: or https: leave the frame without a source. A quote
      // in the address would end the src attribute early, so it is escaped.
      const address = /^https?:/.test(form._xdoc) ? form._xdoc.replace(/[&<"]/g, sign => escapes[sign]!) : ''
      return `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>body{margin:0}iframe{display:block;width:100%;height:100vh;border:0}</style><iframe src="${address}"></iframe>`
    },
  },
}
