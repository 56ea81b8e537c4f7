// The app itself, with nineteen other windows to choose from.
import { app, BrowserWindow } from 'electron'

await import('../../dist/main/index.js' as string)
await app.whenReady()
for (let i = 1; i < 20; i++) {
  const janela = new BrowserWindow({ title: `Janela ${i}`, width: 1280, height: 720 })
  const cor = `hsl(${i * 18} 60% 40%)`
  janela.loadURL(`data:text/html,<title>outra</title><body style="background:${cor};font:200px serif">${i}`)
}
