import { textoDaFalha } from '#comum/ponte/falha.ts'
import { type Canal, type Catalogo, OFICIAL, type Permissao } from '#comum/tipos/servidores.ts'
import { noCompasso } from '../estado/compasso.ts'
import { definirStore, type Escopo } from '../estado/escopo.ts'
import { juntos, naJanela } from '../estado/gatilhos.ts'
import { igual } from '../estado/igual.ts'
import { acompanharLista } from './acompanharLista.ts'
import { ouvirComunidade } from './useAvisos.ts'
import { useServidores } from './useServidores.ts'

const RECARGA_MS = 60_000

const defaults: Canal[] = [
  ...['geral', 'jogos', 'papo'].map((id) => ({ id, kind: 'text' as const })),
  ...['geral', 'jogos', 'papo', 'musica'].map((id) => ({ id, kind: 'voice' as const })),
].map((canal) => ({ ...canal, name: canal.id, protected: true }))

const nomes = (canais: Canal[]): Record<string, string> => Object.fromEntries(canais.map(({ id, name }) => [id, name]))

function vista({ channels, permissions }: Catalogo) {
  const deTexto = channels.filter(({ kind }) => kind === 'text')
  const deVoz = channels.filter(({ kind }) => kind === 'voice')
  return {
    channels,
    permissions,
    text: deTexto.map(({ id }) => id),
    voice: deVoz.filter(({ sala }) => sala !== 'youtube').map(({ id }) => id),
    tv: deVoz.filter(({ sala }) => sala === 'youtube').map(({ id, name }) => ({ id, label: name })),
    textNames: nomes(deTexto),
    voiceNames: nomes(deVoz),
    trancados: new Set(deVoz.filter(({ trancado }) => trancado).map(({ id }) => id)),
    /** Select its answer, `useCommunity((c) => c.can('voice.lock'))`. The service decides in the end. */
    can: (permissao: Permissao) => permissions.includes(permissao),
  }
}

const inicial = (server: string | null) => ({
  ...vista({ channels: server === OFICIAL ? defaults : [], permissions: [] }),
  server,
  ready: false,
  error: '',
})

/** The open server's catalog. `versao` grows with every change of catalogs that the service tells. */
export const useCommunity = definirStore({ ...inicial(null), versao: 0 }, ({ set, get, escopo }) => {
  const refresh = acompanharLista(escopo, 'catalog', {
    async pedir(server) {
      try {
        return await escopo.api.channelCatalog(server)
      } catch (falha) {
        // The user may not be in this server, or no longer: then the list opens another one, and there is nothing to tell.
        await escopo.ler(useServidores).recarregar()
        throw falha
      }
    },
    esvaziar: (server) => set(inicial(server)),
    receber(catalogo, antigo = false) {
      const mesmo = igual(catalogo.channels, get().channels) && igual(catalogo.permissions, get().permissions)
      set({ ...(!mesmo && vista(catalogo)), ready: !antigo, error: '' })
    },
    falhar: (falha) => set({ error: textoDaFalha(falha) }),
    gatilhos: (recarregar) => juntos(noCompasso(recarregar, RECARGA_MS), naJanela(['focus', 'online'], recarregar)),
  })
  escopo.aoFim(ouvirComunidade(escopo, 'catalog', () => set(({ versao }) => ({ versao: versao + 1 }))))
  return { refresh }
})

/** Calls back when the user's rights in the open server are no longer what they were; answers what stops it. */
export const aoMudarDireitos = ({ store }: Escopo, fazer: () => void): (() => void) =>
  store(useCommunity).subscribe((agora, antes) => {
    // Between two servers nothing is ready.
    if (antes.ready && agora.ready && !igual(agora.permissions, antes.permissions)) fazer()
  })
