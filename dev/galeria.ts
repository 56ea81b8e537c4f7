// Shows the pages' shared pieces in every theme: `npm run galeria`.
import { join } from 'node:path'
import react from '@vitejs/plugin-react'
import { createServer } from 'vite'
import { raiz } from './construir.ts'

const servidor = await createServer({
  configFile: false,
  root: join(raiz, 'dev/galeria'),
  cacheDir: join(raiz, 'node_modules/.vite/galeria'),
  plugins: [react()],
  server: { host: '127.0.0.1', port: 5174 },
})
await servidor.listen()
servidor.printUrls()
