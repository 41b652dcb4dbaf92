import { escapeHtml } from '@/helpers/escapeHtml'
import type { Area } from '../platform'

const isPicture = /\.(svg|png|jpe?g|gif|webp)$/i

/** The service that shows documents as pages. */
export const documents = {
  pages: {
    '/xdoc'({ form: { _xdoc = '' } }) {
      const address = /^https?:/.test(_xdoc) ? escapeHtml(_xdoc) : ''
      const content = isPicture.test(address) ? `<img src="${address}">` : `<iframe src="${address}"></iframe>`
      return `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>body{margin:0}img,iframe{display:block;width:100%}iframe{height:100vh;border:0}</style>${content}`
    },
  },
} satisfies Area
