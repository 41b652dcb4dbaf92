import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import { setFlagsFromString } from 'node:v8'
import vue from '@vitejs/plugin-vue'
import { defaultAllowedOrigins, runnerImport, type Plugin, type PreviewServer, type ViteDevServer } from 'vite'
import { defineConfig } from 'vitest/config'
import { checkedAddresses } from './build/checked-addresses.ts'
import { chunks } from './build/chunks.ts'
import { directImports } from './build/direct-imports.ts'
import { earlyFiles } from './build/early-files.ts'
import { importAgain } from './build/import-again.ts'
import { keptModules } from './tests/keptModules.ts'
import { vantStyles } from './build/vant-styles.ts'

const port = Number(process.env.PORT) || 5173
const alias = { '@': fileURLToPath(new URL('src', import.meta.url)) }

/** Puts the local platform behind the client's own port. */
function localPlatform(): Plugin {
  async function serve(server: ViteDevServer | PreviewServer) {
    const platform = await runnerImport<typeof import('./local-platform/server')>('./local-platform/server.ts', {
      configFile: false,
      resolve: { alias },
    })
    platform.module.servePlatform(server)
    // When one of its files is changed, the server starts again, and the platform with it.
    const files = platform.dependencies.filter(file => file.includes('/local-platform/'))
    server.config.configFileDependencies.push(...files)
  }
  return { name: 'local-platform', configureServer: serve, configurePreviewServer: serve }
}

/** Built files bear a hash of their content: browsers keep them, and what they compiled of them. */
const keptAssets: Plugin = {
  name: 'kept-assets',
  configurePreviewServer(server) {
    server.middlewares.use('/assets', (_, answer, next) => {
      answer.setHeader('Cache-Control', 'public, max-age=31536000, immutable')
      next()
    })
  },
}

// A test fills much memory and leaves it at once: collect seldom, and clear away what got old.
const memory = ['--min-semi-space-size=64', '--max-semi-space-size=64', '--heap-growing-percent=80']
if (process.env.VITEST) {
  memory.forEach(setFlagsFromString)
  // Also on a machine that is set to production.
  process.env.NODE_ENV = 'test'
}

export default defineConfig({
  base: './',
  worker: { format: 'es' },
  plugins: [
    vue({ features: { optionsAPI: false } }),
    !process.env.VITEST && vantStyles(),
    checkedAddresses,
    directImports,
    earlyFiles,
    importAgain,
    keptAssets,
    process.env.VITEST ? keptModules : localPlatform(),
  ],
  resolve: { alias },
  // A client that another port serves can sign in, too.
  server: { port, cors: { origin: defaultAllowedOrigins, credentials: true } },
  preview: { port, host: true, strictPort: true },
  build: {
    target: 'es2021',
    license: { fileName: 'licenses.md' },
    chunkSizeWarningLimit: 1500,
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: chunks,
        },
      },
    },
  },
  test: {
    experimental: { fsModuleCache: true, fsModuleCachePath: 'node_modules/.vitest-modules' },
    // Those in a browser mostly wait.
    maxWorkers: availableParallelism(),
    projects: [
      {
        extends: true,
        resolve: { alias: [{ find: /^vant$/, replacement: 'vant/lib/vant.cjs.js' }] },
        test: {
          name: 'client',
          environment: 'happy-dom',
          // The first test that opens a screen also waits for its files to be compiled.
          testTimeout: 30_000,
          hookTimeout: 30_000,
          isolate: false,
          pool: 'threads',
          // From version 25 on, Node has a storage of its own, which hides that of the page.
          execArgv: process.allowedNodeEnvironmentFlags.has('--experimental-webstorage')
            ? ['--no-experimental-webstorage']
            : [],
          include: ['{src,local-platform,tests}/**/*.test.ts'],
          exclude: ['tests/browser/**'],
          setupFiles: ['tests/setup.ts'],
          css: false,
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['tests/browser/*.test.ts'],
          globalSetup: 'tests/browser/setup.ts',
          // They share the processor with all other tests, and some are about a few hundred milliseconds.
          retry: 1,
          expect: { poll: { timeout: 10_000 } },
          testTimeout: 90_000,
          hookTimeout: 90_000,
        },
      },
    ],
  },
})
