import { OFICIAL } from '#comum/tipos/servidores.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { useMembros } from '../../presenca/useMembros.ts'
import { useChamada } from '../../sala/estado.ts'
import { TV_ROOMS } from '../../sala/salas.ts'
import type { Sessao } from '../sessao/sessao.ts'
import { createVoiceMoveReceiver, type VoiceMove } from './receptor.ts'

/** Follows a moderator to another room of the call's server, and keeps the notice that says so. */
export function serMovido(escopo: Escopo, sessao: Sessao) {
  const { api, ler } = escopo
  const { getState: get, setState: set } = escopo.store(useChamada)

  function onMoved({ id, by, room, destination }: VoiceMove) {
    const quem = ler(useMembros).porConta.get(by)
    const por = { nome: quem?.exibicao || 'Um moderador', avatar: quem?.avatar ?? null, cor: quem?.cor ?? '' }
    set({ movido: { id, por, origem: room, destino: destination } })
  }

  const receber = createVoiceMoveReceiver({
    getRoom: () => get().room,
    async allowedRooms() {
      const { servidorDaChamada } = get()
      const { channels } = await api.channelCatalog(servidorDaChamada)
      const deVoz = channels.filter(({ kind }) => kind === 'voice')
      return [...deVoz, ...(servidorDaChamada === OFICIAL ? TV_ROOMS : [])].map(({ id }) => id)
    },
    async switchRoom(id) {
      if (get().connectingTo) throw new Error('Espere a troca de chamada atual terminar.')
      return sessao.irPara(id)
    },
    confirm: api.confirmVoiceMove,
    onMoved,
    onError: ler(useFaixas).setError,
  })

  escopo.observar(
    (ler) => [ler(useChamada).channel, ler(useChamada).room?.localParticipant.sid],
    ([channel, sid]) => channel && sid && api.subscribeVoiceMoves(channel, sid, receber),
  )

  return {
    voltarPara: (id: string): void => void sessao.irPara(id),
    fecharMovido: (): void => set({ movido: null }),
  }
}
