import { create } from 'zustand'

export interface Aviso {
  id: number
  tipo: 'certo' | 'erro' | 'nota'
  texto: string
}

const DURACAO_MS = 5000
const MAIS_JUNTOS = 4

export const useAvisos = create<readonly Aviso[]>(() => [])
let ultimo = 0

export const fecharAviso = (id: number): void =>
  useAvisos.setState((avisos) => avisos.filter((aviso) => aviso.id !== id), true)

/** Says something in passing, from anywhere in the page. An error stays until it is read. */
export function avisar(texto: string, tipo: Aviso['tipo'] = 'nota'): void {
  const id = ++ultimo
  useAvisos.setState((avisos) => [...avisos.slice(1 - MAIS_JUNTOS), { id, tipo, texto }], true)
  if (tipo !== 'erro') setTimeout(fecharAviso, DURACAO_MS, id)
}
