/*
 * Runs one local HTTP server that acts for many sites: the first path segment picks the handler in
 * SITES, and the rest is handed on as an address on that host. The caller shares pedidos and
 * caidos with the running server, to read what was asked and to take things down between requests.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { imagensDoFortnite } from './fortnite.ts'
import { giphy, midiaDoGiphy } from './giphy.ts'
import { communityDragon, dataDragon } from './lol/sites.ts'
import { myinstants } from './myinstants.ts'
import { SITES_DO_ROBLOX } from './roblox.ts'
import type { Site } from './site.ts'
import { spotify } from './spotify.ts'
import { imagensDaSteam } from './steam/imagens.ts'
import { apiDoValorant } from './valorant/api.ts'
import { midiaDoValorant } from './valorant/midia.ts'
import { dadosDaRiot } from './valorant/riot.ts'
import { SITES_DE_VIDEO } from './videos/index.ts'
import { youtube } from './youtube/index.ts'

const SITES: Record<string, Site> = {
  'www.myinstants.com': myinstants,
  'www.youtube.com': youtube,
  'api.giphy.com': giphy,
  'media1.giphy.com': midiaDoGiphy,
  'api.spotify.com': spotify,
  'media.valorant-api.com': midiaDoValorant,
  'valorant-api.com': apiDoValorant,
  'pd.na.a.pvp.net': dadosDaRiot,
  'fortnite-api.com': imagensDoFortnite,
  'cdn.cloudflare.steamstatic.com': imagensDaSteam,
  'raw.communitydragon.org': communityDragon,
  'ddragon.leagueoflegends.com': dataDragon,
  ...SITES_DE_VIDEO,
  ...SITES_DO_ROBLOX,
}

/**
 * Plays outside sites on loopback, each under its own name: `/www.site.com/path`. The stand-in for Electron asks here
 * when `MUREL_FORA` holds this address.
 */
export async function abrirFora() {
  const pedidos: string[] = []
  const caidos = new Set<string>()
  const servidor = createServer((pedido, resposta) => {
    // '/api.giphy.com/v1/gifs?ids=a' splits into 'api.giphy.com' and '/v1/gifs?ids=a', so the
    // query stays with the path.
    const [, nome = '', caminho = ''] = pedido.url?.match(/^\/([^/]+)(.*)$/) ?? []
    const site = SITES[nome]
    // A part is looked for in the whole address, host included, so 'api.giphy.com' takes down a
    // site and '/v1/gifs' a path. These requests end before they are recorded.
    if (!site || [...caidos].some((parte) => pedido.url?.includes(parte))) return resposta.writeHead(502).end()
    pedidos.push(caminho)
    // Has to come before the handler, which sends the headers; writeHead keeps those set here. It
    // lets pages of another origin read the answer.
    resposta.setHeader('access-control-allow-origin', '*')
    site(new URL(caminho, `https://${nome}`), resposta, pedido)
  })
  // Port 0 lets the system pick a free one, which address() can give only once the server is
  // listening.
  await new Promise<void>((pronto) => servidor.listen(0, '127.0.0.1', pronto))
  return {
    endereco: `http://127.0.0.1:${(servidor.address() as AddressInfo).port}`,
    /** Every path that was asked for, oldest first. */
    pedidos,
    /** What is down: sites, or parts of a path. */
    caidos,
    // close() alone waits for open connections, and a sound such as sem-fim.mp3 would hold one for
    // good.
    fechar() {
      servidor.close()
      servidor.closeAllConnections()
    },
  }
}
