import type { Mascote } from '#comum/mascote/registro.ts'
import { horaDe } from '../mascote/avisos.ts'
import { PADRAO } from '../mascote/formas.ts'
import { experienciaDoNivel } from '../mascote/vida.ts'
import { relogio } from '../relogio.ts'
import type { Morador } from './morador.ts'
import type { Mundo } from './mundo.ts'

const MINUTO_MS = 60_000

/** Gives a server its pet, or changes it. */
export const adotar = (dono: Morador, servidor: string, mascote: Partial<Mascote> = {}) =>
  dono.fazer(`PUT /servers/${servidor}/mascote`, { ...PADRAO, ...mascote })

/** A pet's one notice, at "HH:MM". */
export const avisoDas = (hora: string, texto: string): Partial<Mascote> => ({
  avisosDeVoz: { ligado: true, voz: 'gotico', lista: [{ hora, texto }] },
})

/** Moves the service's clock on to when it is next "HH:MM" in Brasília. */
export function adiantarAte(hora: string): void {
  let alvo = Math.ceil(relogio.agora() / MINUTO_MS) * MINUTO_MS
  while (horaDe(alvo) !== hora) alvo += MINUTO_MS
  relogio.adiantar(alvo - relogio.agora())
}

/** Spares a pet the weeks that a level takes: it is left short of it by so many points. */
export function deixarPertoDoNivel({ pecas }: Mundo['servico'], servidor: string, nivel: number, falta = 1): void {
  pecas.banco.fazer(
    'UPDATE mascote SET experiencia = ? WHERE servidor = ?',
    experienciaDoNivel(nivel) - falta,
    servidor,
  )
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
  deixarPertoDoNivel(servico, taverna.id, 18, 120)
}
