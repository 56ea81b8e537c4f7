import { join } from 'node:path'
import type { WebRequest } from 'electron'
import { dragoes } from '#comum/enderecos.ts'
import { type Buscar, gravarCache, lerCache } from './dragao.ts'
import { baixarTabelas, saoTabelas, traduzir } from './traducao.ts'

const VALE_MS = 6 * 3_600_000
/** How long a picture waits for the very first tables. */
const ESPERA_MS = 5000

/** Pages ask CommunityDragon for League's pictures; those that Riot's own host has are fetched from there. */
export function instalarImagensLol(
  sessao: { webRequest: Pick<WebRequest, 'onBeforeRequest'>; fetch: Buscar },
  { pastaCache, buscar = (url, opcoes) => sessao.fetch(url, opcoes) }: { pastaCache: string; buscar?: Buscar },
): void {
  const arquivo = join(pastaCache, 'lol-imagens-ddragon.json')
  const cache = lerCache(arquivo)
  let tabelas = saoTabelas(cache['tabelas']) ? cache['tabelas'] : null
  let em = tabelas ? Number(cache['em']) : 0
  let baixando: Promise<void> | undefined
  /** Every picture tries again, so only the first failure in a row is told. */
  let falhou = false

  async function baixar() {
    try {
      tabelas = await baixarTabelas(buscar)
      em = Date.now()
      falhou = false
      gravarCache(arquivo, { tabelas })
    } catch (erro) {
      if (!falhou) console.warn('[imagens-lol] Data Dragon indisponível:', (erro as Error).message)
      falhou = true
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
