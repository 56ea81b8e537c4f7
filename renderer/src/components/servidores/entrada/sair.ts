import { OFICIAL } from '#comum/tipos/servidores.ts'
import { useControles } from '../../../lib/chamada/controles.ts'
import type { Escopo } from '../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { isConversa } from '../../../lib/sala/salas.ts'
import { useServidorAberto, useServidores } from '../../../lib/servidores/useServidores.ts'

/** After the user has left or deleted a server: out of its call, and to the official one, or else the first of the list. */
export async function deixarParaTras({ ler }: Escopo, servidor: string): Promise<void> {
  const { channel, servidorDaChamada } = ler(useChamada)
  if (channel && !isConversa(channel) && servidorDaChamada === servidor) ler(useControles).disconnect()
  if (ler(useServidorAberto).noOficial) ler(useNavegacao).abrirServidor(OFICIAL)
  await ler(useServidores).recarregar()
}
