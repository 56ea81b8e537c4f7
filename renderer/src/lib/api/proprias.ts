import { limpar } from '#comum/limpeza.ts'
import { type EstadoDaLoja, estadoDaLoja } from '#comum/loja/estado.ts'
import type { SituacaoDoPedido } from '#comum/loja/pedido.ts'
import type { RespostaDaAnalise, RespostaDasMetas } from '#comum/lol/carreira.ts'
import type { RespostaDaPartida } from '#comum/lol/jogadores.ts'
import { lerMensagem, MAIOR_ANEXO, type Msg } from '#comum/tipos/mensagens.ts'
import { enviarBytes } from './bytes.ts'
import type { Authed } from './estrada.ts'
import { consulta, FalhaDaApi, lerCorpo, type Resposta, recusa, rota } from './operacoes.ts'

/** Operations whose answers follow no common rule. */
export function criarProprias(authed: Authed) {
  /** A League answer for a screen that must go on whatever happens: each outcome has its word. */
  async function semFalha<R>(
    pedido: () => Promise<Response>,
    { porStatus, rede, ler }: { porStatus: (status: number) => R; rede: R; ler: (resposta: R) => R },
  ): Promise<R> {
    try {
      const resposta = await pedido()
      return resposta.ok ? ler(await resposta.json()) : porStatus(resposta.status)
    } catch {
      return rede
    }
  }

  return {
    async upload(
      room: string,
      file: File,
      w?: number,
      h?: number,
      { texto, replyTo }: { texto?: string; replyTo?: string } = {},
    ): Promise<Msg> {
      if (file.size > MAIOR_ANEXO) throw new FalhaDaApi('O limite é 50 MB por arquivo.')
      const path = consulta('/upload', {
        room,
        name: file.name || 'arquivo',
        mime: file.type || 'application/octet-stream',
        w: w || undefined,
        h: h || undefined,
        text: texto,
        replyTo,
      })
      return lerMensagem(await enviarBytes(authed, path, file, 'Falha no upload', { tipo: 'application/octet-stream' }))
    },

    /** Keeps a cover picture; answers the id that the profile then carries. */
    subirCapa: async (file: File): Promise<string> =>
      (await enviarBytes(authed, '/perfil/capa', file, 'Não consegui subir a capa.'))['id'] as string,

    /** The release notes, or only `naoMudou` when they are still those of the tag. */
    async novidades(etag?: string): Promise<Resposta> {
      const resposta = await authed('/novidades', {
        cache: 'no-store',
        headers: etag ? { 'if-none-match': etag } : {},
        signal: AbortSignal.timeout(15_000),
      })
      if (resposta.status === 304) return { naoMudou: true }
      if (!resposta.ok) throw await recusa(resposta, 'Não consegui carregar as novidades.')
      return { ...(await lerCorpo(resposta)), etag: resposta.headers.get('etag') }
    },

    /** It carries the payer's CPF, and an order's status a gift code: neither may rest in the browser's cache. */
    async lojaEstado(serverId?: string | null): Promise<EstadoDaLoja | null> {
      const resposta = await authed(consulta('/loja/estado', { server: serverId }), { cache: 'no-store' })
      return resposta.ok ? limpar(estadoDaLoja, await resposta.json()) : null
    },
    async lojaStatusCheckout(pedidoId: string): Promise<SituacaoDoPedido | null> {
      const resposta = await authed(rota`/loja/checkout/${pedidoId}`, { cache: 'no-store' })
      return resposta.ok ? resposta.json().catch(() => null) : null
    },

    /** The players of the running match, once it has begun. */
    riotPartida: () =>
      semFalha<RespostaDaPartida>(() => authed('/riot/partida'), {
        porStatus: (status) => ({ partida: null, erro: status === 429 ? 'limite' : 'servidor' }),
        rede: { partida: null, erro: 'rede' },
        ler: ({ partida = null, vinculado }) => ({ partida, vinculado: vinculado !== false }),
      }),
    /** The analysis of a finished match, the last one without an id. */
    lolAnalisar: (gameId: number | string | null = null) =>
      semFalha<RespostaDaAnalise>(
        () =>
          authed('/lol/analise', {
            method: 'POST',
            headers: { 'content-type': 'application/json' },
            body: JSON.stringify({ gameId }),
          }),
        {
          porStatus: (status) => ({ status: status === 429 ? 'limite' : 'erro' }),
          rede: { status: 'erro' },
          ler: (resposta) => ({ ...resposta }),
        },
      ),
    /** Personal goals; without a champion and lane the service takes the most played one. */
    lolMetas: ({ campeaoId, rota }: { campeaoId?: number | string; rota?: string } = {}) =>
      semFalha<RespostaDasMetas>(
        () => authed(consulta('/lol/metas', campeaoId && rota ? { campeao: campeaoId, rota } : {})),
        {
          porStatus: (status) => ({ erro: { 429: 'limite', 404: 'indisponivel' }[status] ?? 'falha' }),
          rede: { erro: 'falha' },
          ler: (resposta) => ({ ...resposta }),
        },
      ),
  }
}
