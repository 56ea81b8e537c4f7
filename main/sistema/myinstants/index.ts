/*
 * Searches Myinstants and fetches its sounds through a request function given from outside, which
 * is Electron's default session in the running program. A call is checked first, then turned into
 * an address, and that address is also its key in the cache. Only when the cache has nothing fresh
 * is the file downloaded and, for a search, parsed.
 */
import { session } from 'electron'
import { sites } from '#comum/enderecos.ts'
import { ponte } from '#comum/ponte/index.ts'
import { soundboardSelection } from '#comum/soundboard.ts'
import type { BuscaDeSons } from '#comum/tipos/som.ts'
import { handleTrusted } from '../../ponte/portao.ts'
import { baixar, type Pedir, type Tipo } from './baixar.ts'
import { criarCache } from './cache.ts'
import { parseMyinstants } from './pagina.ts'

const MINUTO_MS = 60_000
const MAIOR_BUSCA = 80
const ULTIMA_PAGINA = 10_000

/**
 * The pattern ends at a semicolon or the end of the text, so "text/html; charset=utf-8" passes and
 * "text/html5" does not.
 */
const PAGINA: Tipo = {
  aceito: /^text\/html\s*(;|$)/i,
  maior: 2 * 1024 * 1024,
  recusa: 'O Myinstants está indisponível para busca agora. Tente novamente em instantes.',
}
const AUDIO: Tipo = {
  aceito: /^(audio\/mpeg|audio\/mp3|application\/octet-stream)\s*(;|$)/i,
  maior: 4 * 1024 * 1024,
  recusa: 'O Myinstants não disponibilizou esse áudio. Escolha outro ou tente novamente.',
}

function enderecoDaBusca(busca: string, pagina: number): string {
  const url = new URL(busca ? '/en/search/' : '/en/index/br/', sites.myinstants)
  if (busca) url.searchParams.set('name', busca)
  if (pagina > 1) url.searchParams.set('page', String(pagina))
  return url.href
}

/** The soundboard's way to the Myinstants site: its search, what is popular there, and the sounds themselves. */
export function createMyinstants(pedir: Pedir, agora = Date.now) {
  // Searches and sounds share this one cache, and with it the limits on bytes, entries and
  // simultaneous loads.
  const cached = criarCache(agora)

  // A 404 on page 1 is still an error. On a later page it becomes an ordinary empty result, which
  // the cache keeps like any other.
  async function lerPagina(busca: string, pagina: number): Promise<BuscaDeSons> {
    const achados = await baixar(pedir, enderecoDaBusca(busca, pagina), PAGINA).then(
      (html) => parseMyinstants(html.toString()),
      (erro) => {
        // Past its last page the site has nothing.
        if (pagina > 1 && erro.status === 404) return { sounds: [], hasMore: false }
        throw erro
      },
    )
    return { ...achados, query: busca, page: pagina }
  }

  return {
    async search(query = '', page = 1): Promise<BuscaDeSons> {
      // The length is measured before trimming, so surrounding spaces count towards the 80.
      const valida = typeof query === 'string' && query.length <= MAIOR_BUSCA
      if (!valida || !Number.isInteger(page) || page < 1 || page > ULTIMA_PAGINA) {
        throw new Error('Busca inválida. Use até 80 caracteres.')
      }
      const busca = query.trim()
      // Because the key is built from the trimmed text, " Risada " and "Risada" share one entry.
      return cached(enderecoDaBusca(busca, page), {
        vida: 5 * MINUTO_MS,
        carregar: () => lerPagina(busca, page),
        medir: (resultado) => Buffer.byteLength(JSON.stringify(resultado)),
      })
    },

    async audio(som: unknown): Promise<Uint8Array> {
      const { file } = soundboardSelection(som)
      const url = `${sites.myinstants}/media/sounds/${encodeURIComponent(file)}`
      const bytes = await cached(url, {
        vida: 30 * MINUTO_MS,
        carregar: () => baixar(pedir, url, AUDIO),
        medir: ({ length }) => length,
      })
      // The cache gives every caller the same buffer, so a copy goes out; otherwise a caller that
      // changed its bytes would spoil the kept sound.
      return new Uint8Array(bytes)
    },
  }
}

export function registrarMyinstants(): void {
  // The session exists only once the platform is ready.
  const { search, audio } = createMyinstants((url, opcoes) => session.defaultSession.fetch(url, opcoes))
  handleTrusted(ponte.myinstantsSearch, search)
  handleTrusted(ponte.myinstantsAudio, audio)
}
