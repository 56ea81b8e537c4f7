import type { Configuracao } from '../tipos/configuracao.ts'
import { pedido } from './linhas.ts'

export const configuracao = {
  loadConfig: pedido<[], Configuracao & { lolAutoAceitar?: boolean; lolSoPresente?: boolean }>('cfg:load'),
  /** Saves the whole record; the keys that the privileged process owns keep its values. */
  saveConfig: pedido<[registro: Configuracao], true>('cfg:save'),
}
