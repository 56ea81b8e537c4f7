import type { Mascote } from '../../../comum/mascote/registro.ts'
import { PADRAO } from '../mascote/formas.ts'
import { experienciaDoNivel } from '../mascote/vida.ts'
import type { Morador } from './morador.ts'
import type { Mundo } from './mundo.ts'

/** Gives a server its pet, or changes it. */
export const adotar = (dono: Morador, servidor: string, mascote: Partial<Mascote> = {}) =>
  dono.fazer(`PUT /servers/${servidor}/mascote`, { ...PADRAO, ...mascote })

/** Spares a pet the weeks that a level takes: it is left just short of it. */
export function deixarPertoDoNivel({ pecas }: Mundo['servico'], servidor: string, nivel: number): void {
  pecas.banco.fazer('UPDATE mascote SET experiencia = ? WHERE servidor = ?', experienciaDoNivel(nivel) - 1, servidor)
}

/** The tavern has a grown cat; Ana's club is left for her to adopt one. */
export async function mascote({ servico, servidores: { taverna } }: Mundo): Promise<void> {
  await adotar(taverna.dono, taverna.id, {
    nome: 'Fumaça',
    gato: 'musgo',
    cor: '#9fe0c4',
    respostas: [
      { gatilho: 'mesa', resposta: 'Toda sexta às 20h, na Mesa principal. Tragam os dados; eu derrubo.' },
      { gatilho: 'ficha', resposta: 'O modelo está em #fichas. Comece no nível 3.' },
    ],
  })
  deixarPertoDoNivel(servico, taverna.id, 18)
}
