import { estaTrancada } from '../../../lib/amigos/estado.ts'
import { useConversa } from '../../../lib/amigos/nomes.ts'
import { useConversas } from '../../../lib/amigos/useConversas.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useNomesDeVoz } from '../../../lib/nomesDeVoz.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { useLigacao } from '../../../lib/som/MurelSound.ts'
import { Chamada } from '../../Chamada/index.tsx'
import { Chamando } from './Chamando.tsx'

/** The centre's screen while the user is in the open conversation's call. */
export default function ChamadaDaConversa() {
  const room = useChamada((c) => c.room)
  const id = useChamada((c) => c.channel ?? '')
  const conversa = useConversa(id)
  const nome = useNomesDeVoz((n) => n.nomeDaSala(id))
  const desligar = useConversas((c) => c.desligar)
  const mudar = useNavegacao((n) => n.mudar)
  const { estado, alvo } = useLigacao()

  /** A direct call grows into a new group; a group takes more people in. */
  const adicionar = () =>
    mudar({ novoGrupo: conversa?.com ? { chamada: { inclui: [conversa.com.id] } } : { grupo: id, chamada: {} } })

  return (
    room && (
      <Chamada
        key={id}
        room={room}
        titulo={nome || 'Ligação'}
        sobreposto={estado === 'outgoing' && alvo === id && <Chamando id={id} />}
        onLeave={desligar}
        onAdicionar={conversa && !estaTrancada(conversa) ? adicionar : undefined}
      />
    )
  )
}
