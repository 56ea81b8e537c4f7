import { useControles } from '../../../lib/chamada/controles.ts'
import type { Escopo } from '../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { isConversa } from '../../../lib/sala/salas.ts'
import { primeiroServidor, useServidores } from '../../../lib/servidores/useServidores.ts'

/** After the user has left or deleted a server: out of its call, and to another one at once, since it refuses them now. */
export async function deixarParaTras({ ler }: Escopo, servidor: string): Promise<void> {
  const { channel, servidorDaChamada } = ler(useChamada)
  if (channel && !isConversa(channel) && servidorDaChamada === servidor) ler(useControles).disconnect()
  const { servidores, recarregar } = ler(useServidores)
  const outro = primeiroServidor(servidores.filter(({ id }) => id !== servidor))
  if (outro) ler(useNavegacao).abrirServidor(outro.id)
  else ler(useNavegacao).abrirTela('descobrir')
  await recarregar()
}
