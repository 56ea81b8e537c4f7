import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { avisos } from './dev/avisos/index.ts'
import { semAnuncio } from './dev/semAnuncio.ts'

const raiz = import.meta.dirname
const paginas = readdirSync(resolve(raiz, 'renderer')).filter((nome) => nome.endsWith('.html'))
const servico = process.env['MUREL_SERVICO']
const site = process.env['MUREL_SITE']

/** One build for the pages, the privileged process and the preload: `vite build --app`. */
export default defineConfig({
  root: resolve(raiz, 'renderer'),
  plugins: [react(), avisos(), semAnuncio()],
  define: { ...(servico && { __SERVICO__: JSON.stringify(servico) }), ...(site && { __SITE__: JSON.stringify(site) }) },
  optimizeDeps: { rolldownOptions: { plugins: [semAnuncio()] } },
  // Worklets are modules.
  worker: { format: 'es' },
  server: { host: '127.0.0.1', port: 5173, strictPort: true },
  build: {
    target: 'chrome140',
    emptyOutDir: true,
    chunkSizeWarningLimit: 1000,
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
  },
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
