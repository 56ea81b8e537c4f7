import { createStore } from 'zustand'

const CHAVE = 'murel:aviso-login'
/** Counts the words left; the word itself outlives a reload. */
const deixados = createStore(() => 0)

/**
 * Leaves a word for the next sign-in screen. That screen may be there already: the session that ends with a request can
 * be gone before the request's own answer arrives.
 */
export function deixarAviso(texto: string): void {
  sessionStorage.setItem(CHAVE, texto)
  deixados.setState((quantos) => quantos + 1)
}

/** Hands a sign-in screen the word that was left for it, now or as it comes. Each word is given once. */
export function receberAviso(receber: (texto: string) => void): () => void {
  const tomar = () => {
    const texto = sessionStorage.getItem(CHAVE)
    if (texto === null) return
    sessionStorage.removeItem(CHAVE)
    receber(texto)
  }
  tomar()
  return deixados.subscribe(tomar)
}
