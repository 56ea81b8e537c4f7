import { textoDoServico } from '#comum/json.ts'
import { campo, cheio, limpar } from '#comum/limpeza.ts'
import { type EstadoDaLoja, estadoDaLoja } from '#comum/loja/estado.ts'
import { type SituacaoDoPedido, situacaoDoPedido } from '#comum/loja/pedido.ts'
import { MAIOR_ANEXO, type Msg, mensagemGuardada } from '#comum/tipos/mensagens.ts'
import { type Novidades, novidades } from '#comum/tipos/novidades.ts'
import { enviarBytes, guardarBytes } from './bytes.ts'
import type { Authed } from './estrada.ts'
import { comForma, consulta, FalhaDaApi, MAIOR_ESPERA_MS, recusa, rota } from './operacoes.ts'

/** It is asked every few seconds, and a browser has only six connections for all that the page asks. */
const ESPERA_DO_PEDIDO_MS = 10_000

const SEM_NOVIDADES = 'Não consegui carregar as novidades.'

/** Operations whose answers follow no common rule. */
export function criarProprias(authed: Authed) {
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
      return enviarBytes(authed, path, file, 'Falha no upload', {
        forma: mensagemGuardada,
        tipo: 'application/octet-stream',
      })
    },

    /** Keeps a cover picture; answers the id that the profile then carries. */
    subirCapa: (file: File): Promise<string> =>
      guardarBytes(authed, '/perfil/capa', file, 'Não consegui subir a capa.', { forma: campo('id', cheio) }),

    /** The release notes, or only `naoMudou` when they are still those of the tag. */
    async novidades(etag?: string): Promise<Novidades | { naoMudou: true }> {
      const resposta = await authed('/novidades', {
        cache: 'no-store',
        headers: etag ? { 'if-none-match': etag } : {},
        signal: AbortSignal.timeout(15_000),
      })
      if (resposta.status === 304) return { naoMudou: true }
      if (!resposta.ok) throw await recusa(resposta, SEM_NOVIDADES)
      return {
        ...comForma(novidades, await textoDoServico(resposta), SEM_NOVIDADES),
        etag: resposta.headers.get('etag'),
      }
    },

    /** It carries the payer's CPF, and an order's status a gift code: neither may rest in the browser's cache. */
    async lojaEstado(serverId?: string | null): Promise<EstadoDaLoja | null> {
      const resposta = await authed(consulta('/loja/estado', { server: serverId }), {
        cache: 'no-store',
        signal: AbortSignal.timeout(MAIOR_ESPERA_MS),
      })
      return resposta.ok ? limpar(estadoDaLoja, await resposta.json()) : null
    },
    async lojaStatusCheckout(pedidoId: string): Promise<SituacaoDoPedido | null> {
      const resposta = await authed(rota`/loja/checkout/${pedidoId}`, {
        cache: 'no-store',
        signal: AbortSignal.timeout(ESPERA_DO_PEDIDO_MS),
      })
      return resposta.ok ? limpar(situacaoDoPedido, await resposta.json().catch(() => null)) : null
    },
  }
}
