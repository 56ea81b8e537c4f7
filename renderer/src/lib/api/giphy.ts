import { apis, hospedeiros } from '#comum/enderecos.ts'

/** A GIF as the picker and the chat show it. */
export interface Gif {
  provider: 'giphy'
  id: string
  name: string
  url: string
  previewUrl: string
  /** Its page on the GIF site. */
  sourceUrl: string
  credit: string
  w: number
  h: number
}

export interface PaginaDeGifs {
  results: Gif[]
  source: 'GIPHY'
  /** Where the next page begins; null after the last. */
  next: number | null
}

const VALIDADE_MS = 5 * 60_000
const ESPERA_MS = 12_000
const POR_PAGINA = 24
const POR_LOTE = 50
const MAIOR_TERMO = 50
const TETO_DA_BUSCA = 4999
const TETO_DO_MOMENTO = 499
const RESPOSTA_INVALIDA = 'Resposta inválida do GIPHY.'

const validId = (id: unknown): id is string => typeof id === 'string' && /^[a-z\d]{1,100}$/i.test(id)

const HOST_DE_MIDIA = new RegExp(`^(media\\d*|i)\\.${hospedeiros.giphy.replace('.', '\\.')}$`)

/** An address that may be shown: GIF records come from outside and end up in the page. */
function mediaUrl(valor: unknown): string {
  if (typeof valor === 'string' && URL.canParse(valor)) {
    const { protocol, hostname, username, password, port } = new URL(valor)
    if (protocol === 'https:' && HOST_DE_MIDIA.test(hostname) && !username && !password && !port) return valor
  }
  throw new Error('GIF inválido.')
}

interface Imagem {
  url?: string
  width?: unknown
  height?: unknown
}

interface Item {
  id?: unknown
  title?: string
  username?: string
  user?: { display_name?: string }
  images?: Record<string, Imagem | undefined>
}

function fromGiphy({ id, title, username, user, images = {} }: Item): Gif {
  if (!validId(id)) throw new Error(RESPOSTA_INVALIDA)
  const inteira = images['downsized_medium']?.url ? images['downsized_medium'] : images['original']
  const previa = images['fixed_width']?.url ? images['fixed_width'] : inteira
  return {
    provider: 'giphy',
    id,
    name: (title || 'GIF').slice(0, 200),
    url: mediaUrl(inteira?.url),
    previewUrl: mediaUrl(previa?.url),
    sourceUrl: `https://${hospedeiros.giphy}/gifs/${id}`,
    credit: (user?.display_name || username || '').slice(0, 100),
    w: Number(inteira?.width) || 200,
    h: Number(inteira?.height) || 200,
  }
}

interface Lista {
  data: Item[]
  pagination?: { count?: number; total_count?: number }
}

type Espera = { resolve: (gif: Gif) => void; reject: (erro: unknown) => void }

/** GIFs straight from GIPHY, with the key that the service hands out. */
export function createGiphyClient(getConfig: () => Promise<{ apiKey?: string | undefined }>) {
  let chave: { valor: string; desde: number } | undefined
  let buscando: Promise<string> | undefined
  const pedidos = new Map<string, Espera[]>()
  let marcado = false

  async function buscarChave(): Promise<string> {
    const { apiKey } = await getConfig()
    if (!apiKey) throw new Error('A busca de GIFs ainda não foi configurada.')
    chave = { valor: apiKey, desde: Date.now() }
    return apiKey
  }

  function chaveAtual(): string | Promise<string> {
    if (chave && Date.now() - chave.desde < VALIDADE_MS) return chave.valor
    buscando ??= buscarChave().finally(() => {
      buscando = undefined
    })
    return buscando
  }

  async function pedir(caminho: string, parametros: Record<string, string>, signal?: AbortSignal): Promise<Lista> {
    const apiKey = await chaveAtual()
    signal?.throwIfAborted()
    const consulta = new URLSearchParams({ api_key: apiKey, rating: 'pg-13', ...parametros })
    const prazo = AbortSignal.timeout(ESPERA_MS)
    const resposta = await fetch(`${apis.giphy}/v1/gifs${caminho}?${consulta}`, {
      signal: signal ? AbortSignal.any([signal, prazo]) : prazo,
      credentials: 'omit',
      referrerPolicy: 'no-referrer',
      cache: 'no-store',
    }).catch(() => {
      signal?.throwIfAborted()
      throw new Error('Não consegui conectar ao GIPHY. Tente novamente.')
    })
    if (resposta.status === 429) {
      throw new Error('O GIPHY atingiu o limite de buscas. Aguarde um pouco e tente novamente.')
    }
    if (resposta.status === 401 || resposta.status === 403) {
      chave = undefined
      throw new Error('O GIPHY recusou a chave de acesso. Avise o administrador do Murel.')
    }
    if (!resposta.ok) throw new Error('O GIPHY está indisponível agora. Tente novamente.')
    const lido = await resposta.json().catch(() => undefined)
    if (lido?.meta?.status !== 200 || !Array.isArray(lido.data)) throw new Error(RESPOSTA_INVALIDA)
    return lido
  }

  /** Everything asked for in one turn goes out together. */
  function marcar() {
    if (marcado) return
    marcado = true
    setTimeout(enviarLote)
  }

  async function enviarLote() {
    marcado = false
    const lote = new Map([...pedidos].slice(0, POR_LOTE))
    for (const id of lote.keys()) pedidos.delete(id)
    if (pedidos.size) marcar()
    try {
      const { data } = await pedir('', { ids: [...lote.keys()].join() })
      const achados = new Map(data.map(fromGiphy).map((gif) => [gif.id, gif]))
      for (const [id, esperas] of lote) {
        const gif = achados.get(id)
        for (const { resolve, reject } of esperas) {
          if (gif) resolve(gif)
          else reject(new Error('Este GIF não está mais disponível.'))
        }
      }
    } catch (erro) {
      for (const { reject } of [...lote.values()].flat()) reject(erro)
    }
  }

  return {
    /** A page of a search, or of what is trending when the text is blank. */
    async search(
      q = '',
      { offset = 0, signal }: { offset?: number; signal?: AbortSignal } = {},
    ): Promise<PaginaDeGifs> {
      const termo = q.slice(0, MAIOR_TERMO)
      const busca = Boolean(termo.trim())
      const teto = busca ? TETO_DA_BUSCA : TETO_DO_MOMENTO
      const inicio = Math.floor(Math.min(teto, Math.max(0, Number(offset) || 0)))
      const pagina = { limit: `${POR_PAGINA}`, offset: `${inicio}` }
      const { data, pagination } = busca
        ? await pedir('/search', { q: termo, lang: 'pt', ...pagina }, signal)
        : await pedir('/trending', pagina, signal)
      const next = inicio + (pagination?.count ?? 0)
      const ha = next > inicio && next <= teto && next < (pagination?.total_count ?? 0)
      return { results: data.map(fromGiphy), source: 'GIPHY', next: ha ? next : null }
    },

    get(id: string): Promise<Gif> {
      if (!validId(id)) return Promise.reject(new Error('GIF inválido.'))
      return new Promise((resolve, reject) => {
        pedidos.set(id, [...(pedidos.get(id) ?? []), { resolve, reject }])
        marcar()
      })
    },
  }
}
