import { type Atalho, IDS_ATALHO } from '#comum/tipos/teclas.ts'
import type { Combos } from '../../preferencias/atalhos.ts'
import { ehTeclaF, SHIFT } from '../../preferencias/teclas.ts'

const ACOES: Record<Atalho, string> = { ptt: 'Aperte para falar', mutar: 'Mutar', ensurdecer: 'Ensurdecer' }

/** Below it lie the mouse's buttons, Ctrl, Alt and the other keys that write nothing. */
const ESPACO = 32

const iguais = (a: readonly number[], b: readonly number[]) => a.length === b.length && a.every((vk) => b.includes(vk))

const escreve = (vk: number) => vk === SHIFT || (vk >= ESPACO && !ehTeclaF(vk))

/** What the user should know of one action's shortcut, among those in force. */
export function avisoDoAtalho(id: Atalho, combos: Combos): string | undefined {
  const combo = combos[id]
  if (!combo.length) return id === 'ptt' ? 'Escolha uma tecla: sem ela, ninguém escuta você.' : undefined
  const outro = IDS_ATALHO.find((outro) => outro !== id && iguais(combo, combos[outro]))
  if (outro) return `É o mesmo atalho de “${ACOES[outro]}”: os dois vão disparar juntos.`
  if (id === 'ptt' || !combo.every(escreve)) return undefined
  return 'Sem Ctrl ou Alt, este atalho também dispara enquanto você digita em outros programas.'
}
