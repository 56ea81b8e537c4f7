import { useNomeDaConversa } from '../../../lib/amigos/nomes.ts'
import { useModeracao } from '../../../lib/moderacao.ts'
import { useMembro } from '../../../lib/presenca/useMembros.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { isConversa, nomeDaSala } from '../../../lib/sala/salas.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'
import { useNomesDeVoz } from '../../../lib/servidores/useNomesDeVoz.ts'
import { Faixa } from '../../base/tela/Faixa.tsx'

function Entrando({ sala }: { sala: string }) {
  const nome = useNomesDeVoz((n) => nomeDaSala(sala, n.nomesDeVoz))
  const conversa = useNomeDaConversa(sala) || 'a conversa'
  return (
    <Faixa tipo="espera">{isConversa(sala) ? `Entrando na chamada com ${conversa}…` : `Entrando em ${nome}…`}</Faixa>
  )
}

function Movendo({ target, destination }: { target: string; destination: string }) {
  const quem = useMembro(target)?.exibicao || 'membro'
  const sala = useCommunity((c) => c.voiceNames[destination] ?? destination)
  return <Faixa tipo="espera">{`Movendo ${quem} para #${sala}…`}</Faixa>
}

/** Names the room that is being joined. */
export function FaixaDeEntrada() {
  const connectingTo = useChamada((c) => c.connectingTo)
  return connectingTo && <Entrando sala={connectingTo} />
}

/** Names whom the user is moving, until they arrive. */
export function FaixaDeMudanca() {
  const movingUser = useModeracao((m) => m.movingUser)
  return movingUser && <Movendo {...movingUser} />
}
