import { OFICIAL } from '../../../../comum/tipos/servidores.ts'
import { useControles } from '../chamada/controles.ts'
import { useChamada } from '../chamada/estado.ts'
import { isConversa } from '../chamada/salas.ts'
import type { Escopo } from '../estado/escopo.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { useServidores } from './useServidores.ts'

/** After the user has left or deleted a server: out of its call, and back to the official one. */
export async function deixarParaTras({ ler }: Escopo, servidor: string): Promise<void> {
  const { channel, servidorDaChamada } = ler(useChamada)
  if (channel && !isConversa(channel) && servidorDaChamada === servidor) ler(useControles).disconnect()
  ler(useNavegacao).abrirServidor(OFICIAL)
  await ler(useServidores).recarregar()
}
