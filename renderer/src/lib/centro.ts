import { derivar } from './estado/escopo.ts'
import type { Navegacao, TelaAberta, TelaDeJogo } from './navegacao/navegacao.ts'
import { useNavegacao } from './navegacao/useNavegacao.ts'
import { useChamada } from './sala/estado.ts'
import { isConversa } from './sala/salas.ts'
import { useSalasDeVoz } from './servidores/useSalasDeVoz.ts'
import { useServidorAberto } from './servidores/useServidores.ts'

export type TelaDoCentro = TelaAberta | TelaDeJogo | 'chamada' | 'conversaEmChamada'

/** What decides the centre, besides where the user went. */
export interface Situacao extends Navegacao {
  semServidor: boolean
  /** The room of the call that the user is in. */
  channel: string | null
  servidorDaChamada: string
  /** A watch-together room is joined and can be drawn. */
  naTv: boolean
}

/** The screen that takes the whole centre of server mode, leaving no place for chat or call. */
function telaPorCima(s: Situacao): TelaDoCentro | null {
  if (s.semServidor && s.telaAberta !== 'loja') return 'descobrir'
  return s.telaAberta ?? s.telaPartidas
}

export function telaDoCentro(s: Situacao): TelaDoCentro | null {
  if (s.privado) return s.channel && s.channel === s.privado.conversa ? 'conversaEmChamada' : null
  const nesteServidor = s.channel && !isConversa(s.channel) && s.servidorDaChamada === s.servidorAtual
  return telaPorCima(s) ?? (nesteServidor && !s.naTv ? 'chamada' : null)
}

export function centroDe(s: Situacao) {
  const tela = telaDoCentro(s)
  const coberto = Boolean(telaPorCima(s))
  const emChamadaVisivel = tela === 'chamada' || tela === 'conversaEmChamada'
  /** The room whose chat is open. */
  const activeText = (s.privado ? s.privado.conversa : !coberto && s.textChannel) || null
  const comChat = activeText && (s.chatNaChamada || !emChamadaVisivel)
  return {
    tela,
    activeText,
    emChamadaVisivel,
    /** What stands below the screen. */
    abaixo: comChat ? ('chat' as const) : s.privado && !activeText ? ('amigos' as const) : null,
    tvNoCentro: s.naTv && !s.tvMinimizada && !s.privado && !s.settingsOpen && !coberto,
    membrosVisiveis: s.showMembers && !s.privado && tela !== 'loja' && tela !== 'descobrir',
  }
}

/** What the centre column shows. */
export const useCentro = derivar((ler) => {
  const { room, channel, servidorDaChamada, tvRoom, murelToken, connectingTo } = ler(useChamada)
  // A watch-together room is connected a moment before it is shown, and gets no stage meanwhile.
  const aCaminhoDaTv = connectingTo && ler(useSalasDeVoz).ehSalaTv(channel)
  return centroDe({
    ...ler(useNavegacao),
    semServidor: ler(useServidorAberto).semServidor,
    channel: room && !aCaminhoDaTv ? channel : null,
    servidorDaChamada,
    naTv: Boolean(tvRoom && murelToken),
  })
})
