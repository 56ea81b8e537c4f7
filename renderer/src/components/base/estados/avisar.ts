import { useSyncExternalStore } from 'react'

export interface Aviso {
  id: number
  tipo: 'certo' | 'erro' | 'nota'
  texto: string
}

const DURACAO_MS = 5000
const MAIS_JUNTOS = 4

let avisos: readonly Aviso[] = []
let ultimo = 0
const ouvintes = new Set<() => void>()

function trocar(novos: readonly Aviso[]) {
  avisos = novos
  for (const ouvir of ouvintes) ouvir()
}

export const fecharAviso = (id: number): void => trocar(avisos.filter((aviso) => aviso.id !== id))

/** Says something in passing, from anywhere in the page. An error stays until it is read. */
export function avisar(texto: string, tipo: Aviso['tipo'] = 'nota'): void {
  const id = ++ultimo
  trocar([...avisos.slice(1 - MAIS_JUNTOS), { id, tipo, texto }])
  if (tipo !== 'erro') setTimeout(fecharAviso, DURACAO_MS, id)
}

const assinar = (ouvir: () => void) => {
  ouvintes.add(ouvir)
  return () => {
    ouvintes.delete(ouvir)
  }
}

export const useAvisos = (): readonly Aviso[] => useSyncExternalStore(assinar, () => avisos)
