import { useControles } from '../../lib/chamada/controles.ts'
import { useNomesDeVoz } from '../../lib/nomesDeVoz.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { Chamada } from './index.tsx'

/** The centre's screen while the user is in a voice channel of the open server. */
export default function ChamadaDoServidor() {
  const room = useChamada((c) => c.room)
  const channel = useChamada((c) => c.channel ?? '')
  const titulo = useNomesDeVoz((n) => n.nomeDaSala(channel))
  const disconnect = useControles((c) => c.disconnect)
  return room && <Chamada key={channel} room={room} titulo={titulo} onLeave={disconnect} />
}
