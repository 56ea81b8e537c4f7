import { publicacaoDe } from '../../../lib/chamada/sala.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { isConversa } from '../../../lib/sala/salas.ts'

/** What the user's call knows of somebody else right now. */
export function useNaChamada(conta: string) {
  // The whole store: the room changes inside, and says so through `versao`.
  const { room, channel } = useChamada()
  const participante = room?.remoteParticipants.get(conta)
  const somDaTela = participante && publicacaoDe(participante, 'screen_share_audio')
  return {
    emSalaDeServidor: Boolean(participante) && !isConversa(channel),
    vozNoServidor: Boolean(participante && publicacaoDe(participante, 'microphone')?.isMuted),
    temAudioDeTela: Boolean(somDaTela),
    audioNoServidor: Boolean(somDaTela?.isMuted),
  }
}
