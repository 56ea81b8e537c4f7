import { useConversas } from '../../lib/amigos/useConversas.ts'
import { useCentro } from '../../lib/centro.ts'
import { useControles } from '../../lib/chamada/controles.ts'
import { useFala } from '../../lib/chamada/fala/useFala.ts'
import { acompanharTela } from '../../lib/chamada/tela/useTela.ts'
import { useChat } from '../../lib/chat/useChat.ts'
import { useChatNotifications } from '../../lib/chat/useChatNotifications.ts'
import type { Escopo, Ler } from '../../lib/estado/escopo.ts'
import { publicarAmbiente } from '../../lib/fx/ambiente.ts'
import { aquietarEnfeites } from '../../lib/fx/aquietar.ts'
import { informarOrcamento } from '../../lib/fx/orcamento.ts'
import { acompanharLol } from '../../lib/jogos/lol/useTracker.ts'
import { repassarRobrun } from '../../lib/jogos/robrun/repasse.ts'
import { retirarAvisoVencido } from '../../lib/navegacao/useFaixas.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { precarregarCapaPropria } from '../../lib/perfil/capas.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { useMembrosDoServidor } from '../../lib/presenca/useMembrosDoServidor.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { acompanharServidores } from '../../lib/servidores/acompanhar.ts'
import { useSalasDeVoz } from '../../lib/servidores/useSalasDeVoz.ts'
import { vigiarGestao } from '../../lib/servidores/vigiarGestao.ts'
import { Sobreposicao } from '../../lib/sobreposicao.ts'
import { acompanharSons } from '../../lib/som/acompanhar.ts'
import { useSoundboard } from '../../lib/soundboard/useSoundboard.ts'

function pouparDesenho({ observar, aoFim }: Escopo) {
  observar((ler) => ({ coberto: ler(useNavegacao).settingsOpen }), informarOrcamento)
  aoFim(() => informarOrcamento({ coberto: false }))
}

/** Tells the card effects of the call. */
function AmbienteFx({ observar, aoFim }: Escopo) {
  observar(
    (ler) => ({ sala: ler(useChamada).room, transmitindo: ler(useChamada).sharing, falando: ler(useFala).quemFala }),
    publicarAmbiente,
  )
  aoFim(() => publicarAmbiente({ sala: null, transmitindo: false }))
}

const canalAberto = (ler: Ler) => ler(useCentro).abaixo === 'chat' && ler(useCentro).activeText

/** The first channel's messages travel while the screen is drawn. */
function adiantarChat({ ler, observar }: Escopo) {
  const primeiro = canalAberto(ler)
  if (!primeiro) return
  const desistir = ler(useChat).adiantar(primeiro)
  observar(canalAberto, (canal) => canal !== primeiro && desistir())
}

/**
 * What runs from sign-in to sign-out, whatever is on the screen. Other stores start with their first reader. Requests
 * queue for a few connections in this order, so what the first screen shows stands first.
 */
export const EFEITOS_DA_TELA: readonly ((escopo: Escopo) => unknown)[] = [
  acompanharServidores,
  adiantarChat,
  ({ store }) => store(useMembros),
  ({ store }) => store(useMembrosDoServidor),
  vigiarGestao,
  retirarAvisoVencido,
  ({ store }) => store(useSalasDeVoz),
  ({ store }) => store(useControles),
  ({ store }) => store(useSoundboard),
  acompanharTela,
  Sobreposicao,
  pouparDesenho,
  AmbienteFx,
  aquietarEnfeites,
  acompanharLol,
  precarregarCapaPropria,
  acompanharSons,
  ({ store }) => store(useChatNotifications),
  ({ store }) => store(useConversas),
  repassarRobrun,
]
