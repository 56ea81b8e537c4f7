import { join } from 'node:path'
import type { Session } from 'electron'
import { dragoes } from '../../../comum/enderecos.ts'
import { type Buscar, gravarCache, lerCache } from './dragao.ts'
import { baixarTabelas, saoTabelas, traduzir } from './traducao.ts'

const VALE_MS = 6 * 3_600_000
/** How long a picture waits for the very first tables. */
const ESPERA_MS = 5000

/** Pages ask CommunityDragon for League's pictures; those that Riot's own host has are fetched from there. */
export function instalarImagensLol(
  sessao: Pick<Session, 'webRequest' | 'fetch'>,
  { pastaCache, buscar = (url, opcoes) => sessao.fetch(url, opcoes) }: { pastaCache: string; buscar?: Buscar },
): void {
  const arquivo = join(pastaCache, 'lol-imagens-ddragon.json')
  const cache = lerCache(arquivo)
  let tabelas = saoTabelas(cache['tabelas']) ? cache['tabelas'] : null
  let em = tabelas ? Number(cache['em']) : 0
  let baixando: Promise<void> | undefined

  async function baixar() {
    try {
      tabelas = await baixarTabelas(buscar)
      em = Date.now()
      gravarCache(arquivo, { tabelas })
    } catch (erro) {
      console.warn('[imagens-lol] Data Dragon indisponível:', (erro as Error).message)
    }
    baixando = undefined
  }

  function atualizar() {
    if (Date.now() - em < VALE_MS) return
    baixando ??= baixar()
  }

  atualizar()
  sessao.webRequest.onBeforeRequest({ urls: [`${dragoes.comunidade}/*`] }, async ({ url, resourceType }, responder) => {
    if (resourceType !== 'image') return responder({})
    if (!tabelas && baixando) await Promise.race([baixando, new Promise((fim) => setTimeout(fim, ESPERA_MS))])
    else atualizar()
    const redirectURL = traduzir(url, tabelas)
    responder(redirectURL ? { redirectURL } : {})
  })
}
