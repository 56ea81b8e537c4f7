import { insistir } from '../api/insistir.ts'
import type { Escopo } from '../estado/escopo.ts'
import { umaPorVez } from '../estado/gatilhos.ts'
import { type Assunto, ouvirComunidade } from './useAvisos.ts'
import { useServidorAberto } from './useServidores.ts'

interface Lista<T> {
  pedir: (server: string) => Promise<T>
  /** Another server was opened, or none. */
  esvaziar: (server: string | null) => void
  /** `antiga` is what this server answered when it was open last, until the new answer is there. */
  receber: (resposta: T, antiga?: boolean) => void
  falhar?: (falha: unknown) => void
  /** What reloads it besides the service's notices; answers what stops that. */
  gatilhos?: (recarregar: () => void) => () => void
}

/**
 * Keeps something of the open server current; an answer about another one waits until that is open again. Answers its
 * reload, which never fails: null stands for no answer.
 */
export function acompanharLista<T>(escopo: Escopo, assunto: Assunto, lista: Lista<T>): () => Promise<T | null> {
  const nada = async () => null
  let recarregar: () => Promise<T | null> = nada
  /** Whoever comes back to a server sees at once what it had. */
  const ultimas = new Map<string | null, T>()

  function acompanhar(server: string) {
    const fim = new AbortController()
    const carregar = umaPorVez(async () => {
      if (fim.signal.aborted) return null
      try {
        const resposta = await lista.pedir(server)
        ultimas.set(server, resposta)
        if (!fim.signal.aborted) lista.receber(resposta)
        return resposta
      } catch (falha) {
        if (!fim.signal.aborted) lista.falhar?.(falha)
        throw falha
      }
    })
    recarregar = () => carregar().catch(() => null)
    insistir(carregar, fim.signal).catch(() => {})
    const calar = ouvirComunidade(escopo, assunto, recarregar)
    const parar = lista.gatilhos?.(recarregar)
    return () => {
      fim.abort()
      recarregar = nada
      calar()
      parar?.()
    }
  }

  escopo.observar(
    (ler) => ler(useServidorAberto).servidorValido,
    (server) => {
      lista.esvaziar(server)
      const ultima = ultimas.get(server)
      if (ultima) lista.receber(ultima, true)
      return server && acompanhar(server)
    },
  )
  return () => recarregar()
}
