// Takes a picture of a running app's windows: `npm run foto [-- folder]`. It finds the app through its user data folder.
import { readFileSync } from 'node:fs'
import { homedir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'

const dados =
  process.env['MUREL_DADOS'] ?? join(process.env['XDG_CONFIG_HOME'] ?? join(homedir(), '.config'), 'murel-app')
const pasta = process.argv[2] ?? '.'
const [porta, caminho] = readFileSync(join(dados, 'Chromium/DevToolsActivePort'), 'utf8').split('\n')
const navegador = await chromium.connectOverCDP(`ws://127.0.0.1:${porta}${caminho}`)
const [contexto] = navegador.contexts()
contexto?.on('dialog', () => {})
for (const pagina of contexto?.pages() ?? []) {
  if (!pagina.url().startsWith('http')) continue
  const nome = new URL(pagina.url()).pathname.replace(/^\/|\.html$/g, '') || 'index'
  await pagina.screenshot({ path: join(pasta, `${nome}.png`) })
  console.log(join(pasta, `${nome}.png`))
}
await navegador.close()
