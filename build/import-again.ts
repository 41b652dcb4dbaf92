import type { Plugin } from 'vite'

const again = 'const importAgain=file=>import(file).catch(()=>import(file+"?again"));'

/** A browser never asks again for a module that it couldn't get, unless under another address. */
export const importAgain: Plugin = {
  name: 'import-again',
  apply: 'build',
  enforce: 'post',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      for (const chunk of Object.values(bundle)) {
        if (chunk.type !== 'chunk') continue
        const code = chunk.code.replace(/\bimport\(([`'"]\.\/[^`'"]+[`'"])\)/g, 'importAgain($1)')
        if (code !== chunk.code) chunk.code = again + code
      }
    },
  },
}
