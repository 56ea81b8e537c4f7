import type { Mencionavel } from '#comum/mencoes.ts'
import { type Alcance, LEGENDA_MAX, type Msg } from '#comum/tipos/mensagens.ts'
import type { Gif } from '../api/giphy.ts'
import { definirStore } from '../estado/escopo.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { mutedChannels } from '../preferencias/pessoas.ts'
import { useChamada } from '../sala/estado.ts'
import { sfxMessageSent } from '../som/tons.ts'
import { ESPERE_OS_ANEXOS, uploadFiles } from './anexos.ts'
import { type Chegada, criarCaixaDeSaida } from './caixaDeSaida.ts'
import { encaminhar, mandarGif } from './enviadas.ts'
import { type Destino, type EstadoDaSala, type EstadoDoChat, SEM_SALA } from './estado.ts'
import { type Historico, salaDoPacote, seguirHistorico } from './historico.ts'
import { useRascunhos } from './useRascunhos.ts'

const INICIO: EstadoDoChat = { ...SEM_SALA, busy: {} }

/** The one chat: the open room's messages, and whatever is on its way to any room. */
export const useChat = definirStore(INICIO, (dono) => {
  const { set, get, escopo } = dono
  const { api, ler } = escopo
  let historico: Historico | undefined
  /** The room that is open ahead of its screen, until that screen takes it over. */
  let adiantada: string | undefined

  /** Whatever waited for the service asks again for its room: another may be open by now. */
  const seAberta = (room: string) => (historico?.room === room ? historico : undefined)

  const chegada: Chegada = {
    add: (msg) => seAberta(msg.room)?.add(msg),
    tocar(room) {
      if (!mutedChannels(ler(useConfig))[room] && !ler(useChamada).deafened) sfxMessageSent()
    },
  }
  const caixa = criarCaixaDeSaida(dono, chegada)

  function fechar() {
    historico?.parar()
    historico = undefined
    adiantada = undefined
    set(SEM_SALA)
  }
  escopo.aoFim(fechar)

  function seguir(room: string) {
    fechar()
    set({ room, lista: caixa.daSala(room) })
    historico = seguirHistorico(dono, room, (lidas) => {
      caixa.conferir(room, lidas)
      ler(useRascunhos).conferir(room, lidas)
    })
  }

  /** Uses up the reply target, and takes the view to the bottom. */
  function comecarEnvio() {
    const { respondendo, envios } = get()
    set({ respondendo: null, envios: envios + 1 })
    return respondendo
  }

  escopo.observar(
    (ler) => ler(useChamada).room,
    (chamada) => {
      const ouvir = (bytes: Uint8Array) => salaDoPacote(bytes) === historico?.room && historico?.sync()
      chamada?.on('dataReceived', ouvir)
      return () => chamada?.off('dataReceived', ouvir)
    },
  )

  return {
    /** Answers what closes the room again. */
    abrir(room: string): () => void {
      if (adiantada !== room) seguir(room)
      adiantada = undefined
      return fechar
    },
    /** Reads a room whose screen is about to be drawn; answers what closes it if that screen never came. */
    adiantar(room: string): () => void {
      seguir(room)
      adiantada = room
      return () => adiantada === room && fechar()
    },
    sync: () => historico?.sync(),
    /** Something is unsent or half written, in any room: it ends with the sign-in. */
    temPendente: () =>
      Object.values(get().busy).some(Boolean) ||
      !caixa.vazia() ||
      Object.values(ler(useRascunhos).porSala).some(({ texto, anexos }) => texto.trim() || anexos.length),
    carregarAntigas: () => historico?.carregarAntigas(),
    /** What the screen changes by itself. */
    mudar: (mudanca: Partial<Pick<EstadoDaSala, 'respondendo' | 'dialogo' | 'query' | 'aviso'>>) => set(mudanca),

    send: (room: string, text: string, membros: readonly Mencionavel[]) =>
      caixa.enviar(room, text, membros, comecarEnvio()),
    retry: caixa.retry,

    async enviarAnexos(room: string, files: readonly File[], text: string, membros: readonly Mencionavel[]) {
      const respondendo = comecarEnvio()
      const cabe = text.length <= LEGENDA_MAX
      const legenda = { texto: cabe ? text : '', replyTo: respondendo?.id ?? '' }
      const { voltam, nota } = await uploadFiles(dono, chegada, { room, files, legenda })
      // Whoever signed in since would be its author.
      if (escopo.fim.aborted) return
      ler(useRascunhos).retirar(room, ESPERE_OS_ANEXOS)
      const nenhum = voltam.length === files.length
      if (voltam.length) ler(useRascunhos).devolver(room, nenhum ? text : '', voltam, nota)
      if (!nenhum && !cabe) caixa.enviar(room, text, membros)
      if (nenhum && seAberta(room)) set({ respondendo: get().respondendo ?? respondendo })
    },

    async enviarGif(room: string, gif: Gif) {
      chegada.add(await mandarGif(api, room, gif))
      chegada.tocar(room)
    },

    async editar({ room, id }: Msg, text: string) {
      const editada = await api.editMessage(room, id, text)
      seAberta(room)?.trocar(editada)
    },

    async confirmDelete({ room, id }: Msg, scope: Alcance) {
      await api.deleteMessage(room, id, scope)
      if (!seAberta(room)) return
      historico?.remover([id])
      set({ dialogo: null })
    },

    async confirmarEncaminhar(msg: Msg, destino: Destino) {
      chegada.add(await encaminhar(api, msg, destino.room))
      if (!seAberta(msg.room)) return
      set({ dialogo: null, aviso: `Encaminhada para ${destino.nome || 'a conversa'}.` })
      chegada.tocar(msg.room)
    },

    async confirmarLimpar(room: string, scope: Alcance) {
      await api.clearHistory(room, scope)
      if (!seAberta(room)) return
      historico?.esvaziar()
      set({
        dialogo: null,
        aviso: scope === 'everyone' ? 'Histórico excluído para todos.' : 'Histórico excluído para você.',
      })
    },
  }
})
