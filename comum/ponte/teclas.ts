import type { CombosDeTeclas, EventoDeTecla } from '../tipos/teclas.ts'
import { evento, pedido } from './linhas.ts'

/** Voice shortcuts that work while another program has the focus. */
export const teclas = {
  definir: pedido<[combos: CombosDeTeclas], { ativo: boolean }>('teclas:definir'),
  onEvento: evento<[EventoDeTecla]>('teclas:evento'),
}
