import { acharCliente, lerFase, pedir } from './cliente.ts'

const RITMO_PARADO = 6000
const RITMO_NA_FILA = 1000
const NA_FILA = ['Lobby', 'Matchmaking', 'ReadyCheck']

interface Opcoes {
  /** Another folder that the client may be installed in. */
  pasta: string | undefined
  presente: () => boolean
  /** Once for each match, whose check stays open until all ten have answered. */
  aoAceitar: () => void
  /** A match was found and left alone, since the user is away. */
  aoIgnorar: () => void
}

/** Accepts each match that the client finds. Answers what stops it. */
export function vigiarFila({ pasta, presente, aoAceitar, aoIgnorar }: Opcoes): () => void {
  let vivo = true
  let relogio: NodeJS.Timeout | undefined
  let anterior: string | null = null
  let aceita = false

  /** Answers whether a match may be found any moment. */
  async function olhar(): Promise<boolean> {
    const cliente = await acharCliente(pasta)
    if (!cliente) return false
    const fase = await lerFase(cliente)
    if (fase !== anterior) console.log(`[lol] fase: ${fase ?? 'cliente fechado'}`)
    anterior = fase
    // A match stays the same one while its phase can't be read.
    if (fase && fase !== 'ReadyCheck') aceita = false
    if (fase === 'ReadyCheck' && vivo) {
      if (!presente()) aoIgnorar()
      else if (await pedir('/lol-matchmaking/v1/ready-check/accept', cliente, 'POST')) {
        if (!aceita) aoAceitar()
        aceita = true
      }
    }
    return NA_FILA.includes(fase ?? '')
  }

  async function passo() {
    const naFila = await olhar().catch(() => false)
    if (vivo) relogio = setTimeout(passo, naFila ? RITMO_NA_FILA : RITMO_PARADO)
  }

  passo()
  return () => {
    vivo = false
    clearTimeout(relogio)
  }
}
