import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { avisos } from './dev/avisos.ts'

const raiz = import.meta.dirname
const paginas = readdirSync(resolve(raiz, 'renderer')).filter((nome) => nome.endsWith('.html'))

/** Settings that a build carries: the service it offers, and where outside web services are played. */
const define = Object.fromEntries(
  (['SERVICO', 'FORA'] as const).flatMap((nome) => {
    const valor = process.env[`MUREL_${nome}`]
    return valor ? [[`__${nome}__`, JSON.stringify(valor)]] : []
  }),
)

/** One build for the pages, the privileged process and the preload: `vite build --app`. */
export default defineConfig({
  root: resolve(raiz, 'renderer'),
  plugins: [react(), avisos()],
  define,
  server: { host: '127.0.0.1', port: 5173, strictPort: true },
  build: { target: 'chrome140', emptyOutDir: true, chunkSizeWarningLimit: 1000, assetsInlineLimit: 0 },
  builder: {},
  environments: {
    client: {
      build: {
        outDir: resolve(raiz, 'dist/renderer'),
        rolldownOptions: { input: paginas.map((pagina) => resolve(raiz, `renderer/${pagina}`)) },
      },
    },
    main: {
      consumer: 'server',
      resolve: { noExternal: true, external: ['electron', 'koffi', 'electron-updater'] },
      build: {
        target: 'node24',
        outDir: resolve(raiz, 'dist/main'),
        copyPublicDir: false,
        rolldownOptions: {
          input: resolve(raiz, 'main/index.ts'),
          external: ['electron', 'koffi', 'electron-updater', /^node:/],
          output: { entryFileNames: '[name].js', chunkFileNames: '[name].js' },
        },
      },
    },
    preload: {
      consumer: 'server',
      resolve: { noExternal: true },
      build: {
        outDir: resolve(raiz, 'dist/preload'),
        copyPublicDir: false,
        rolldownOptions: {
          input: resolve(raiz, 'bridge/preload.ts'),
          external: ['electron'],
          // A sandboxed preload is one CommonJS file.
          output: { format: 'cjs', entryFileNames: '[name].cjs' },
        },
      },
    },
  },
})
