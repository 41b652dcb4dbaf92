/*
 * Appends style imports to code under /src/ for the components it takes from vant. An alias works
 * beside this: it catches the relative path by which a style file asks for the icon styles, and
 * leads it to kitIcons.css.
 */
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const imports = /import\s*{([^}]*)}\s*from\s*['"]vant['"]/g
const ownIcons = fileURLToPath(new URL('../src/ui/kitIcons.css', import.meta.url))
const kebab = (name: string) => name.replace(/\B([A-Z])/g, '-$1').toLowerCase()

/** Adds the styles of each component that a file takes from the UI kit, without the kit's large icon font. */
export function vantStyles(): Plugin {
  return {
    name: 'vant-styles',
    enforce: 'post',
    config: () => ({ resolve: { alias: [{ find: /^\.\.\/\.\.\/icon\/index\.css$/, replacement: ownIcons }] } }),
    transform(code, id) {
      if (!id.includes('/src/') || id.includes('node_modules')) return
      // From `Button as B, showToast` only Button remains, which adds
      // vant/es/button/style/index.mjs.
      const names = [...code.matchAll(imports)]
        .flatMap(match => match[1]!.split(','))
        .map(name => name.trim().split(/\s+as\s+/)[0]!)
        .filter(name => /^[A-Z]/.test(name))
      if (!names.length) return
      const styles = names.map(name => `import 'vant/es/${kebab(name)}/style/index.mjs'`)
      return { code: `${code}\n${styles.join('\n')}`, map: null }
    },
  }
}
