/** What the user says to find company for a game. */
export interface Squad {
  jogo: string
  recado: string | null
  /** When the offer ends. */
  ate: number
}

const CHAVE = 'murel:squad'
const EVENTO = 'murel:squad'

function lerGuardado(): Squad | null {
  try {
    const squad: Squad = JSON.parse(localStorage.getItem(CHAVE) ?? 'null')
    return squad?.jogo && squad.ate > Date.now() ? squad : null
  } catch {
    return null
  }
}

let atual = lerGuardado()

export function definirSquad(squad: Squad | null): void {
  atual = squad?.jogo ? { jogo: squad.jogo, recado: squad.recado || null, ate: Number(squad.ate) } : null
  try {
    if (atual) localStorage.setItem(CHAVE, JSON.stringify(atual))
    else localStorage.removeItem(CHAVE)
  } catch {
    // It lasts as long as the page.
  }
  window.dispatchEvent(new CustomEvent(EVENTO, { detail: atual }))
}

/** The user's own offer; one whose time is over is dropped, aloud, when it is next looked at. */
export function meuSquad(): Squad | null {
  if (atual && atual.ate <= Date.now()) definirSquad(null)
  return atual
}

export function aoMudarSquad(fn: (squad: Squad | null) => void): () => void {
  const ouvir = (e: Event) => fn((e as CustomEvent).detail)
  window.addEventListener(EVENTO, ouvir)
  return () => window.removeEventListener(EVENTO, ouvir)
}
