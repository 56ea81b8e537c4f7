/*
 * Builds the app's one Roblox reader, with the log folder and a fetch that has a deadline, and
 * answers the page's requests to join a server.
 */
import { join } from 'node:path'
import { app, net, shell } from 'electron'
import { ponte } from '#comum/ponte/index.ts'
import { handleTrusted } from '../../ponte/portao.ts'
import { criarRoblox, linkParaEntrar } from './index.ts'

const PRAZO_MS = 6000

export const roblox = criarRoblox({
  pasta: join(process.env['LOCALAPPDATA'] || app.getPath('appData'), 'Roblox', 'logs'),
  async buscarJson(url) {
    const resposta = await net.fetch(url, { signal: AbortSignal.timeout(PRAZO_MS) })
    // fetch resolves on HTTP errors too, while criarRoblox expects a rejection.
    if (!resposta.ok) throw new Error(String(resposta.status))
    return resposta.json()
  },
})

export function registrarRoblox(): void {
  handleTrusted(ponte.robloxEntrar, (convite) => {
    const link = linkParaEntrar(convite)
    if (link) shell.openExternal(link).catch(() => {})
    // Tells that the invitation gave a link, not that Roblox opened.
    return link !== null
  })
}
