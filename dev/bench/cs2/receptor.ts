// The barest receiver on the same shell: each post goes to a page that writes one text of it.
import { createServer } from 'node:http'
import { join } from 'node:path'
import { json } from 'node:stream/consumers'
import { app, BrowserWindow } from 'electron'

app.setPath('userData', process.env['MUREL_DADOS'] ?? '')
await app.whenReady()
const preload = join(import.meta.dirname, 'receptor.preload.cjs')
const janela = new BrowserWindow({ width: 1200, height: 780, webPreferences: { preload } })
const servidor = createServer(async (pedido, resposta) => {
  const post = pedido.method === 'POST' && (await json(pedido))
  resposta.setHeader('content-type', 'text/html').end(post ? 'ok' : '<!doctype html><p class="cs-vivo">Murel')
  if (post) janela.webContents.send('post', post)
})
servidor.listen(0, '127.0.0.1', () => {
  const { port } = servidor.address() as { port: number }
  janela.loadURL(`http://127.0.0.1:${port}/index.html`)
  console.log('renderer servido em', port)
})
