import { OFICIAL } from '#comum/tipos/servidores.ts'
import { derivar } from '../estado/escopo.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { useMembros } from '../presenca/useMembros.ts'
import { useMembrosDoServidor } from '../presenca/useMembrosDoServidor.ts'
import { useChamada } from '../sala/estado.ts'
import { isConversa } from '../sala/salas.ts'
import { useCommunity } from '../servidores/useCommunity.ts'
import { effectsMuted } from './preferencias.ts'
import { useSoundboard } from './useSoundboard.ts'

/** The button that opens the soundboard, wherever it stands. Only conversations and the official server have one. */
export function useBotaoDoSoundboard() {
  const oferecido = useChamada((c) => isConversa(c.channel) || c.servidorDaChamada === OFICIAL)
  const silenciado = useSoundboard((s) => effectsMuted(s.prefs))
  const mudar = useNavegacao((n) => n.mudar)
  if (!oferecido) return null
  return {
    rotulo: 'Efeitos sonoros',
    title: silenciado ? 'Efeitos sonoros — silenciados para você' : 'Efeitos sonoros',
    'data-silenciado': silenciado || undefined,
    onClick: () => mudar({ soundboardOpen: true }),
  }
}

/** Whether the user may set the entry sounds of the call's server, and whose. */
export const useSonsDeEntrada = derivar((ler) => {
  const { channel, servidorDaChamada } = ler(useChamada)
  const { server, can } = ler(useCommunity)
  const naTela = server === servidorDaChamada
  const daCasa = servidorDaChamada === OFICIAL && ler(useConfig).account?.role === 'admin'
  return {
    isAdmin: !isConversa(channel) && (daCasa || (naTela && can('sounds.entry'))),
    members: naTela ? ler(useMembrosDoServidor).membrosDaTela : ler(useMembros).membros,
  }
})
