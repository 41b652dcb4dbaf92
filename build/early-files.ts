import type { Plugin } from 'vite'
import { hasFile } from '../src/phone/browser/hasFile.ts'

/** The screens that users begin on: the file of each, see chunks.ts, and the addresses that lead there. */
const screens = {
  first: /^(#\/(voraBootPage|loginAndRegister)?)?$/,
  'mall-home': /^#\/mallCenter/,
  homes: /^#\/(pIndex|eIndex|chainIndex)/,
}

const linkTo = (file: string) =>
  `<link rel="${file.endsWith('.css') ? 'preload" as="style' : 'modulepreload'}" crossorigin href="./${file}">`

/** Without one of these files the page would stay empty for good. */
const startAgain = `
      ${hasFile}
      function startAgain() {
        const files = Array.from(document.querySelectorAll('script[src], link[href]'), file => hasFile(file.src || file.href))
        Promise.allSettled(files).then(() => setTimeout(() => location.reload(), 2000))
      }
      `

/** A browser hears of the first screen's files only from the client itself; with this the page asks for them at once. */
export const earlyFiles: Plugin = {
  name: 'early-files',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle }) {
      const chunks = Object.values(bundle!).filter(file => file.type === 'chunk')
      const linksOf = (name: string) => {
        const { fileName, imports } = chunks.find(chunk => chunk.name === name)!
        const files = chunks
          .filter(chunk => [fileName, ...imports].includes(chunk.fileName) && !html.includes(chunk.fileName))
          .flatMap(chunk => [chunk.fileName, ...(chunk.viteMetadata?.importedCss ?? [])])
        return files.map(linkTo).join('')
      }
      const links = Object.entries(screens).map(([name, addresses]) => `[${addresses}, '${linksOf(name)}']`)
      // A start leads elsewhere than its address.
      const address = `'phone.startTime' in sessionStorage ? location.hash : ''`
      const shown = `[${links}].find(([addresses]) => addresses.test(${address}))`
      const script = `document.head.insertAdjacentHTML('beforeend', ${shown}?.[1] ?? '')`
      // Ahead of the styles, which scripts wait for.
      return html
        .replace('<script', `<script>${startAgain}${script}</script>\n    <script`)
        .replace(/<(script type="module"|link rel="stylesheet")/g, `<$1 onerror="startAgain()"`)
    },
  },
}
