import type { Servidor } from '#comum/tipos/servidores.ts'
import { insistir } from '../api/insistir.ts'
import { ouAchar } from '../api/ouAchar.ts'
import { definirStore, derivar } from '../estado/escopo.ts'
import { naJanela } from '../estado/gatilhos.ts'
import { igual } from '../estado/igual.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'

/** The user's servers, in the service's order. `equipe`: the user is of the platform's staff. */
export const useServidores = definirStore(
  {
    servidores: [] as readonly Servidor[],
    equipe: false,
    carregado: false,
    /** The server that the user leaves or deletes, until the list has lost it: that may be late. */
    saindoDe: null as string | null,
  },
  ({ set, get, escopo }) => {
    let pedidos = 0
    let aplicado = 0

    async function pedir(): Promise<readonly Servidor[]> {
      const este = ++pedidos
      const resposta = await escopo.api.servidores()
      escopo.fim.throwIfAborted()
      // A slow answer from before a join would close the server that was just opened.
      if (este < aplicado) return get().servidores
      aplicado = este
      const servidores = igual(resposta.servidores, get().servidores) ? get().servidores : resposta.servidores
      set({ servidores, equipe: resposta.equipe, carregado: true })
      // Whoever comes back to it may lose it anew.
      const { saindoDe } = get()
      if (saindoDe && !tem(servidores, saindoDe)) set({ saindoDe: null })
      return servidores
    }

    /** Answers the list, or null when it can't be had. */
    const recarregar = () => pedir().catch(() => null)

    insistir(pedir, escopo.fim).catch(() => {})
    escopo.aoFim(naJanela(['focus'], recarregar))
    return {
      recarregar,
      /** Runs what takes the user out of a server: that it leaves the list is no news to them. */
      async deixar(saindoDe: string, sair: () => Promise<unknown>): Promise<void> {
        set({ saindoDe })
        try {
          await sair()
        } catch (falha) {
          set({ saindoDe: null })
          throw falha
        }
      },
      /** Runs what puts the user into a server. An invite for one works once, so after a failure the list decides. */
      entrar: (id: string, pedir: () => Promise<unknown>): Promise<unknown> =>
        ouAchar(pedir, async () => (await recarregar())?.find((servidor) => servidor.id === id)),
    }
  },
)

export const tem = (servidores: readonly Servidor[], procurado: string): boolean =>
  servidores.some(({ id }) => id === procurado)

/** Where somebody with these servers begins: the official one, if they are in it. */
export const primeiroServidor = (servidores: readonly Servidor[]): Servidor | undefined =>
  servidores.find(({ oficial }) => oficial) ?? servidores[0]

/** The open server. Until the list is there, the official one counts as open. */
export const useServidorAberto = derivar((ler) => {
  const { servidores, carregado } = ler(useServidores)
  const { servidorAtual } = ler(useNavegacao)
  const servidorAberto = servidores.find(({ id }) => id === servidorAtual) ?? null
  return {
    servidorAberto,
    /** Its id, or null while the list lacks it. */
    servidorValido: !carregado || servidorAberto ? servidorAtual : null,
    semServidor: carregado && !servidores.length,
    noOficial: !carregado || servidores.some(({ oficial }) => oficial),
  }
})
