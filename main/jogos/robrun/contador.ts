/*
 * Turns the game's log into finished runs with their money. A follower hands over new lines, each
 * becomes an event for the run reader, and its result may start a screen reading or end a run.
 * Amounts read from the screen go back through the same reader. A run that ends while its readings
 * are pending is reported only after they settle, with the late amounts added. Opening the game
 * starts the follower, and closing it stops it after a delay.
 */
import type { AcaoDePartida } from '#comum/robrun/contadores.ts'
import type { EstadoRobrunAuto, FimDeCorrida } from '#comum/robrun/corrida.ts'
import { corridaParaAcao, criarLeitorRobrun, type Resultado } from './corridas.ts'
import { lerLinha } from './linhas.ts'
import { seguirArquivo } from './seguidor.ts'
import { criarLeitorDeVendas, type LeitorDeTela } from './vendas.ts'

/** The game writes its last lines as it goes. */
const ESPERA_DO_FIM_MS = 8000

interface Opcoes {
  caminhoLog: string
  leitorTela: LeitorDeTela
  lerPrefs: () => { lerTela?: boolean }
  avisarCorrida: (acao: AcaoDePartida, fim: FimDeCorrida) => void
  avisarEstado: (estado: EstadoRobrunAuto) => void
  log: (texto: string) => void
}

/** A sale whose amount is being looked for. It settles with the amounts that came after its run had ended. */
interface Leitura {
  corridaId: number
  tardios: Promise<number[]>
}

/** Counts the user's runs from the game's log, and their money from the screen. */
export function criarRobrunAuto({ caminhoLog, leitorTela, lerPrefs, avisarCorrida, avisarEstado, log }: Opcoes) {
  const corridas = criarLeitorRobrun()
  const lerAviso = criarLeitorDeVendas(leitorTela, log)
  const leituras = new Set<Leitura>()
  let seguidor: ReturnType<typeof seguirArquivo> | undefined
  let parada: NodeJS.Timeout | undefined
  let ultima: EstadoRobrunAuto['ultima'] = null

  // A preference that was never set counts as on.
  const lerTela = () => lerPrefs().lerTela !== false
  const estado = (): EstadoRobrunAuto => ({
    ligado: Boolean(seguidor),
    lerTela: lerTela(),
    lendoTela: leituras.size > 0,
    ...corridas.retrato(),
    ultima,
  })
  const avisar = () => avisarEstado(estado())

  function concluir(fim: FimDeCorrida) {
    const acao = corridaParaAcao(fim)
    // Set before avisar, so that the state sent out already includes this run.
    ultima = { acao, fim, em: Date.now() }
    log(`corrida: ${fim.motivo} $ ${fim.dinheiro} (${fim.vendas} vendas, ${fim.lidas} lidas)`)
    avisarCorrida(acao, fim)
    avisar()
  }

  /** Nothing may await this: one of the readings that it waits for can be the one that ended the run. */
  async function encerrar(fim: FimDeCorrida) {
    const pendentes = [...leituras].filter(({ corridaId }) => corridaId === fim.id)
    // Without pending readings the run is reported at once, before encerrar returns.
    if (!pendentes.length) return concluir(fim)
    const tardios = (await Promise.all(pendentes.map((leitura) => leitura.tardios))).flat()
    // With 5000 counted before the end and a late [700], the run closes with 5700 and one more
    // reading in lidas.
    const dinheiro = tardios.reduce((soma, valor) => soma + valor, fim.dinheiro)
    concluir({ ...fim, dinheiro, lidas: fim.lidas + tardios.length })
  }

  // Feeds each amount to the run and returns those that came after its end, for encerrar to add. A
  // failed reading is logged and counts as no amounts, so it can't hold the run back.
  async function contarAvisos(corridaId: number): Promise<number[]> {
    const valores = await lerAviso().catch((erro: Error) => {
      log(`leitura falhou: ${erro.message}`)
      return []
    })
    const tardios: number[] = []
    for (const valor of valores) {
      const resultado = corridas.aplicar({ tipo: 'valor', valor, corridaId })
      if ('tardio' in resultado) tardios.push(valor)
      else tratar(resultado)
    }
    return tardios
  }

  function lerVenda(corridaId: number) {
    const leitura: Leitura = {
      corridaId,
      tardios: contarAvisos(corridaId).finally(() => {
        // Removed before avisar, or the state would still say that the screen is being read.
        leituras.delete(leitura)
        avisar()
      }),
    }
    // Happens before contarAvisos gets past its first await, so a run that ends later in the same
    // batch of lines finds this reading in the set.
    leituras.add(leitura)
  }

  function tratar(resultado: Resultado) {
    // The reading starts before the end is handled, so encerrar would wait for it if one result
    // brought both.
    if ('lerTela' in resultado && lerTela()) lerVenda(resultado.corridaId)
    if ('fim' in resultado && resultado.fim) encerrar(resultado.fim)
  }

  function aoLer(linhas: string[]) {
    const eventos = linhas.map(lerLinha).filter((evento) => evento !== null)
    for (const evento of eventos) {
      if (evento.tipo !== 'item') log(`evento: ${JSON.stringify(evento)}`)
      tratar(corridas.aplicar(evento))
    }
    if (eventos.length) avisar()
  }

  function cancelarParada() {
    clearTimeout(parada)
    parada = undefined
  }

  function comecar() {
    cancelarParada()
    // If the game reopens during the delay, the same follower goes on from where it was and only
    // the stop is cancelled.
    seguidor ??= seguirArquivo({
      caminho: caminhoLog,
      aoComecar(byte) {
        log(`acompanhando ${caminhoLog} a partir do byte ${byte}`)
        avisar()
      },
      aoLer,
      aoRecomecar() {
        corridas.reiniciar()
        avisar()
      },
      aoFalhar: (erro) => log(`log: ${erro.message}`),
    })
  }

  function parar() {
    cancelarParada()
    if (!seguidor) return
    seguidor.parar()
    seguidor = undefined
    avisar()
  }

  function pararDaquiAPouco() {
    // A second closing doesn't prolong a wait that is already running.
    if (!seguidor || parada) return
    const esta = setTimeout(async () => {
      await seguidor?.lerNovo()
      // The game may have come back during that reading.
      if (parada === esta) parar()
    }, ESPERA_DO_FIM_MS)
    // Kept for the comparison above: cancelarParada clears it, so a stop cancelled during the last
    // reading no longer matches.
    parada = esta
  }

  return { estado, jogoAberto: (aberto: boolean) => (aberto ? comecar() : pararDaquiAPouco()), destruir: parar }
}
