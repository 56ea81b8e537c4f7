import { useModeracao } from '../../../lib/moderacao.ts'
import { useNomesDeVoz } from '../../../lib/nomesDeVoz.ts'
import { useMembro } from '../../../lib/presenca/useMembros.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { isConversa } from '../../../lib/sala/salas.ts'
import { Faixa } from '../../base/tela/Faixa.tsx'

function Entrando({ sala }: { sala: string }) {
  const nome = useNomesDeVoz((n) => n.nomeDaSala(sala))
  const onde = isConversa(sala) ? `na chamada com ${nome || 'a conversa'}` : `em ${nome}`
  return <Faixa tipo="espera">{`Entrando ${onde}…`}</Faixa>
}

function Movendo({ target, destination }: { target: string; destination: string }) {
  const quem = useMembro(target)?.exibicao || 'membro'
  const sala = useNomesDeVoz((n) => n.nomeDaSala(destination))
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
