import type { Tabela } from '#comum/lol/patch.ts'
import { definirStore } from '../../../estado/escopo.ts'
import { obter } from './sondar.ts'

/** It belongs to nobody's account, so it outlives a sign-out. */
let tabelaDoPatch: Tabela | null = null

const SEM_TABELA: { tabela: Tabela | null } = { tabela: null }

export const useTabela = definirStore(SEM_TABELA, ({ set, escopo }) => {
  function guardar(tabela: Tabela | null) {
    tabelaDoPatch = tabela
    set({ tabela })
  }
  if (tabelaDoPatch) guardar(tabelaDoPatch)
  else escopo.aoFim(obter(escopo.api.lolDados, (tabela) => tabela?.pronto, guardar))
  return {}
})
