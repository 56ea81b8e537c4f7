// The barest app on the same shell: one window, one line of text, one request that answers nothing.
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { app, BrowserWindow, ipcMain } from 'electron'

app.setPath('userData', process.env['MUREL_DADOS'] ?? '')
ipcMain.handle('vazio', () => undefined)
await app.whenReady()
const servidor = createServer((_, resposta) => {
  resposta.setHeader('content-type', 'text/html; charset=utf-8')
  resposta.end('<!doctype html><title>vazia</title><p>Murel')
})
servidor.listen(0, '127.0.0.1', () => {
  const { port } = servidor.address() as AddressInfo
  const preload = join(import.meta.dirname, 'janela-vazia.preload.cjs')
  const janela = new BrowserWindow({ width: 1200, height: 780, show: false, webPreferences: { preload } })
  janela.once('ready-to-show', () => janela.show())
  janela.loadURL(`http://127.0.0.1:${port}/index.html`)
  console.log('renderer servido em', port)
})
