import type { FormaDeCargo } from '#comum/tipos/gestao.ts'
import { baixar, buscar, enviarBytes } from '../bytes.ts'
import type { Authed } from '../estrada.ts'
import { type EstadoDoFluxo, type EventoDoServico, subscribeEvents } from '../fluxo.ts'
import { FalhaDaApi, operarTodas, RAPIDA, recusa, rota } from '../operacoes.ts'
import { eventos, torneios } from './agenda.ts'
import { canais } from './canais.ts'
import { moderacao } from './moderacao.ts'
import { convites, descoberta, mascote, servidores, servidorMudado } from './servidores.ts'

const MAIOR_IMAGEM = 4 * 1024 * 1024

const linhas = {
  ...canais,
  ...eventos,
  ...torneios,
  ...servidores,
  ...mascote,
  ...convites,
  ...descoberta,
  ...moderacao,
}

type TipoDeImagem = 'icone' | 'capa'

/** Everything that concerns communities: channels, roles, events, members, the pet, invites and moderation. */
export function createCommunityApi(authed: Authed) {
  const { createRole, changeRole, ...operacoes } = operarTodas(authed, linhas, RAPIDA)

  return {
    ...operacoes,
    /** A new role without an id, a changed one with it. */
    saveRole: (id: string | undefined, body: FormaDeCargo, server?: string) =>
      id ? changeRole(id, body, server) : createRole(body, server),

    /** Tells what changed in the user's servers: catalogs, events or tournaments. */
    subscribeChannels: (
      onEvent: (evento: EventoDoServico) => void,
      onStatus?: (estado: EstadoDoFluxo) => void,
    ): (() => void) => subscribeEvents(authed, '/channels/events', onEvent, onStatus),

    audioDoMascote: (id: string, audio: string) =>
      buscar(authed, rota`/servers/${id}/mascote/voz/${audio}`, 'Não consegui carregar a voz do mascote.', {
        signal: AbortSignal.timeout(15_000),
      }).then((resposta) => resposta.arrayBuffer()),
    imagemServidor: (id: string, tipo: TipoDeImagem) =>
      baixar(authed, rota`/servers/${id}/imagem/${tipo}`, 'sem imagem'),
    async anexoDaDenuncia(id: string): Promise<Blob> {
      const resposta = await authed(rota`/platform/denuncias/${id}/anexo`, {
        cache: 'no-store',
        signal: AbortSignal.timeout(30_000),
      })
      if (!resposta.ok) throw await recusa(resposta, 'Não consegui abrir o anexo.')
      // Plain bytes, whatever they call themselves: an HTML or SVG at this page's origin could run.
      return new Blob([await resposta.blob()], { type: 'application/octet-stream' })
    },
    async enviarImagemServidor(id: string, tipo: TipoDeImagem, arquivo: File) {
      if (arquivo.size > MAIOR_IMAGEM) throw new FalhaDaApi('A imagem tem até 4 MB.')
      return enviarBytes(authed, rota`/servers/${id}/imagem/${tipo}`, arquivo, 'Não consegui enviar a imagem.', {
        forma: servidorMudado,
      })
    },
  }
}
