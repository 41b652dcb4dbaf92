/*
 * Builds the lint rules for the whole program. The folders under src are put into an order of
 * rooms, and each level of it yields one restriction on imports. A patched file reader and a
 * wrapped assertion rule serve the checks that need types. The exported list joins all this with
 * the recommended sets, and its order matters: for the same files, a later entry replaces an
 * earlier setting of a rule.
 */
import { readdirSync } from 'node:fs'
import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import globals from 'globals'
import typescript from 'typescript'
import ts from 'typescript-eslint'
import { platformRooms } from './build/platform-rooms.js'

// The type checker reads of a component what the linter gives it, the script; else it would start anew for each.
const { readFile } = typescript.sys
// Hands on the first script block without its tags: `<script setup>let a</script>` reads as `let
// a`. Other files pass unchanged.
typescript.sys.readFile = (path, encoding) => {
  const text = readFile(path, encoding)
  return path.endsWith('.vue') ? /<script[^>]*>([^]*?)<\/script>/.exec(text)?.[1] : text
}

/** Without the rule's guesses at what a receiver accepts: what reactive() and stores are given would lose its type. */
const assertionRule = ts.plugin.rules['no-unnecessary-type-assertion']
const idleAssertion = {
  ...assertionRule,
  // The derived context inherits everything from the real one and shadows only `report`, so the
  // rule runs as usual and its other findings are dropped at the last step.
  create(context) {
    const report = fault => fault.messageId === 'unnecessaryAssertion' && context.report(fault)
    return assertionRule.create(Object.create(context, { report: { value: report } }))
  },
}

/** A room imports from its own level and those before it; folders that aren't named here are areas. */
const lowRooms = [['helpers', 'data'], ['phone'], ['core'], ['ui'], ['chat', 'payments'], ['services'], ['comments']]
const topRoom = ['shell']
/**
 * A new folder under src counts as an area until lowRooms names it. The path is relative, so the
 * linter has to start in the project root.
 */
const areas = readdirSync('src', { withFileTypes: true })
  .filter(entry => entry.isDirectory() && ![...lowRooms, topRoom].flat().includes(entry.name))
  .map(({ name }) => name)
const rooms = [...lowRooms, areas, topRoom]

const dialogs = {
  name: 'vant',
  importNames: ['showToast', 'showDialog', 'showConfirmDialog', 'showImagePreview', 'showNotify'],
  message: 'They outlive the app: use the services of useApp().',
}
/**
 * For `ui` this matches `@/ui`, `../ui/a` and `../../ui`, but neither `./ui` nor `@/uikit`.
 */
const from = folder => String.raw`^(@|\.\.(/\.\.)*)/${folder}(/|$)`
/**
 * A room has to stand before `screens`, so an area's own `../screens/a.vue` passes, while
 * `@/mall/screens/a.vue` is refused.
 */
const screens = {
  regex: from(String.raw`[\w-]+/screens`),
  message: 'Only the route table knows screens: use an opener.',
}

/**
 * The slice starts one level up, so rooms of one level may import each other: `chat` may use
 * `payments`, but neither may use `services`. Nothing stands above `shell`, which leaves it the
 * screens pattern alone.
 */
const imports = rooms.map((level, index) => {
  const higher = rooms.slice(index + 1).flat()
  const upward = { regex: from(`(${higher.join('|')})`), message: 'This room stands above the importing one.' }
  return {
    files: level.map(room => `src/${room}/**`),
    rules: {
      'no-restricted-imports': ['error', { paths: [dialogs], patterns: higher.length ? [screens, upward] : [screens] }],
    },
  }
})

const literal = ':matches(ObjectExpression, ArrayExpression)'
/**
 * Only a literal directly inside the spread counts: `{ ...{ a } }` is reported, `[...(ok ? [a] :
 * [])]` isn't.
 */
const plainLiterals = {
  selector: `${literal} > SpreadElement > ${literal}`,
  message: 'Leave out "...{ }" or "...[ ]": what it holds can stand here by itself.',
}

/**
 * This reports `ok && (a = b)`, but not `a ??= b` or `ok && (n += 1)`.
 */
const plainAssignments = {
  selector: 'LogicalExpression > AssignmentExpression.right[operator="="]',
  message: 'Nobody looks for an assignment in a condition: write "if".',
}

/**
 * The exemption for toast.ts has to follow `...imports`, which would otherwise switch the rule on
 * again for that file. Prettier's entry comes last to turn off rules on formatting that the sets
 * before it bring.
 */
export default ts.config(
  { ignores: ['dist', 'node_modules', 'public'] },
  js.configs.recommended,
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    languageOptions: { globals: { ...globals.browser, ...globals.node } },
    rules: {
      'no-undef': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      'no-nested-ternary': 'error',
      'no-console': ['error', { allow: ['warn', 'error', 'info'] }],
      'no-restricted-syntax': [
        'error',
        {
          selector:
            "CallExpression[callee.property.name='doOnce'] Property[key.name='send'] > :function[params.length=0]",
          message: 'What a lost try has made would be made again: made => made ?? …',
        },
        {
          selector:
            "CallExpression[callee.property.name='saveRecord'] Property[key.name='write'] > :function[params.length=0]",
          message: 'What a lost try has made would be added again: id => …',
        },
        plainLiterals,
        plainAssignments,
      ],
    },
  },
  {
    files: ['**/*.{ts,vue}'],
    languageOptions: {
      parserOptions: { projectService: true, extraFileExtensions: ['.vue'], tsconfigRootDir: import.meta.dirname },
    },
    plugins: { own: { rules: { 'no-unnecessary-type-assertion': idleAssertion } } },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      'own/no-unnecessary-type-assertion': 'error',
    },
  },
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/no-undef-components': ['error', { ignorePatterns: ['RouterView', 'KeepAlive'] }],
      'vue/no-undef-properties': 'error',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'vue/no-restricted-syntax': [
        'error',
        { selector: "Identifier[name='$route']", message: 'A hidden screen would follow every move: use useRoute().' },
        {
          selector: 'ConditionalExpression > ConditionalExpression',
          message: 'Choose between more than two in the script.',
        },
        plainAssignments,
      ],
    },
  },
  ...imports,
  ...platformRooms(plainLiterals, plainAssignments),
  { files: ['src/core/toast.ts'], rules: { 'no-restricted-imports': 'off' } },
  prettier,
)
