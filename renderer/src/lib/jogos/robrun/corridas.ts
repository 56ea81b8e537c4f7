import { ehRegistro } from '#comum/json.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { AcaoDePartida, RegistroRobrun } from '#comum/robrun/contadores.ts'
import { insistir } from '../../api/insistir.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { guardado } from '../../pagina/guardado.ts'

interface Corrida {
  acao: AcaoDePartida
  /** How many runs the service had counted when this one was sent. */
  antes?: number
}

const ehCorrida = (lida: unknown): lida is Corrida => ehRegistro(lida) && ehRegistro(lida['acao'])

/** The user's finished runs: each is kept, also while the app is closed, until the service has taken it. */
export function criarCorridas({ api, fim }: Pick<Escopo, 'api' | 'fim'>) {
  const chave = guardado(`murel.corridas.${api.name}`)
  const lidas = chave.lerJson()
  const esperando = new Set(Array.isArray(lidas) ? lidas.filter(ehCorrida) : [])
  const gravar = () => chave.gravar(esperando.size ? JSON.stringify([...esperando]) : null)

  async function enviar(corrida: Corrida): Promise<RegistroRobrun> {
    const totais = await api.robrunPainel().catch((falha) => {
      // Whatever refuses them, it isn't the run that is refused.
      throw new Error(textoDaFalha(falha))
    })
    const { partidas = 0 } = totais
    // It was taken, and only the answer got lost.
    if (corrida.antes !== undefined && partidas > corrida.antes) return totais
    corrida.antes = partidas
    gravar()
    return api.robrunContador(corrida.acao)
  }

  /** What it answers fails only with the sign-in's end, or when the service refuses the run, which is then dropped. */
  const entrega = (corrida: Corrida) => async () => {
    try {
      return await insistir(() => enviar(corrida), fim)
    } finally {
      if (!fim.aborted) {
        esperando.delete(corrida)
        gravar()
      }
    }
  }

  return {
    /** Sends those that were left over. */
    deAntes: [...esperando].map(entrega),
    /** Answers what sends it. */
    guardar(acao: AcaoDePartida) {
      const corrida = { acao }
      esperando.add(corrida)
      gravar()
      return entrega(corrida)
    },
  }
}
