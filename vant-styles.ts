/*
 * A Vite plugin that looks for named imports from vant in the client's sources and appends an
 * import of the matching style file for each component. It runs after the ordinary plugins, so it
 * sees code they have already transformed.
 */
import type { Plugin } from 'vite'

const imports = /import\s*{([^}]*)}\s*from\s*['"]vant['"]/g
/**
 * The \B keeps a hyphen from the front: ActionSheet becomes action-sheet, not -action-sheet.
 */
const kebab = (name: string) => name.replace(/\B([A-Z])/g, '-$1').toLowerCase()

/** Adds the styles of each component that a file takes from the UI kit. */
export function vantStyles(): Plugin {
  return {
    name: 'vant-styles',
    enforce: 'post',
    transform(code, id) {
      if (!id.includes('/src/') || id.includes('node_modules')) return
      // From "Button as B, showToast" only Button is left: the alias is cut off, and names with a
      // small first letter are taken for functions.
      const names = [...code.matchAll(imports)]
        .flatMap(match => match[1]!.split(','))
        .map(name => name.trim().split(/\s+as\s+/)[0]!)
        .filter(name => /^[A-Z]/.test(name))
      if (!names.length) return
      const styles = names.map(name => `import 'vant/es/${kebab(name)}/style/index.mjs'`)
      // Imports are hoisted, so they may stand at the end, where they move no existing line.
      return { code: `${code}\n${styles.join('\n')}`, map: null }
    },
  }
}
