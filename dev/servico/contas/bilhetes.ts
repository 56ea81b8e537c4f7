import type { Banco } from '../banco.ts'
import { Recusa } from '../recusa.ts'
import { marca, novoCodigo, novoToken } from './segredos.ts'

const PRAZO_MS = 10 * 60_000
const TENTATIVAS = 5

interface Guardado {
  tipo: string
  conta: string | null
  dados: string
  codigo: string | null
  tentativas: number
  expira: number
}

/** What a sign-in or a contact change has reached so far, kept under a ticket that the app sends back. */
export function criarBilhetes(banco: Banco) {
  function ler(id: string | undefined, tipo: string): Guardado {
    const bilhete = id && banco.um<Guardado>('SELECT * FROM bilhete WHERE id = ? AND tipo = ?', marca(id), tipo)
    if (!bilhete || bilhete.expira <= Date.now()) throw new Recusa(400, 'Este passo expirou. Comece de novo.')
    return bilhete
  }

  return {
    /** A new ticket; with `digitos` it also has a code, to be sent to the user by another road. */
    fazer<T extends object>(tipo: string, conta: string | null, dados: T, digitos = 0) {
      const ticket = novoToken()
      const codigo = digitos ? novoCodigo(digitos) : null
      banco.fazer(
        'INSERT INTO bilhete (id, tipo, conta, dados, codigo, expira) VALUES (?, ?, ?, ?, ?, ?)',
        marca(ticket),
        tipo,
        conta,
        JSON.stringify(dados),
        codigo && marca(codigo),
        Date.now() + PRAZO_MS,
      )
      return { ticket, codigo: codigo ?? '' }
    },
    ver<T>(id: string | undefined, tipo: string): { conta: string | null; dados: T } {
      const { conta, dados } = ler(id, tipo)
      return { conta, dados: JSON.parse(dados) }
    },
    /** Counts a try; after the fifth wrong one the ticket is worth nothing. */
    conferir(id: string | undefined, tipo: string, certo: (codigo: string | null) => boolean): void {
      const { codigo, tentativas } = ler(id, tipo)
      if (tentativas >= TENTATIVAS) throw new Recusa(429, 'Tentativas demais. Comece de novo.')
      if (certo(codigo)) return
      banco.fazer('UPDATE bilhete SET tentativas = tentativas + 1 WHERE id = ?', marca(id ?? ''))
      throw new Recusa(400, 'Código errado.')
    },
    gastar: (id: string | undefined) => banco.fazer('DELETE FROM bilhete WHERE id = ?', marca(id ?? '')),
    gastarDe: (conta: string, tipo: string) =>
      banco.fazer('DELETE FROM bilhete WHERE conta = ? AND tipo LIKE ?', conta, tipo),
  }
}

export type Bilhetes = ReturnType<typeof criarBilhetes>
