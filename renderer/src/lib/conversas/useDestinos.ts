import { derivar } from '../estado/escopo.ts'
import { useCommunity } from '../servidores/useCommunity.ts'
import { useServidorAberto } from '../servidores/useServidores.ts'
import type { Destino } from './estado.ts'

/** Where a message can be forwarded to. */
export const useDestinos = derivar((ler) => {
  const { text, textNames } = ler(useCommunity)
  const grupo = ler(useServidorAberto).servidorAberto?.nome ?? 'Servidor'
  return { destinos: text.map((room): Destino => ({ room, nome: textNames[room] ?? room, tipo: 'canal', grupo })) }
})
