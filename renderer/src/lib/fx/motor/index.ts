import { juntos } from '../../estado/gatilhos.ts'
import { carregarFisica } from '../fisica.ts'
import { useOrcamento } from '../orcamento.ts'
import { criarExecucao, type Montagem } from './execucao.ts'

export interface Motor {
  /** The last frame stays on the screen, and the time stands. */
  pausar(sim: boolean): void
  /** For a picture that stands still, when the palette has changed. */
  redesenhar(): void
  agora(): number
  parar(): void
}

export interface MontagemDoMotor extends Montagem {
  /** Starts as a still picture. */
  pausado?: boolean
  onPerdeuGpu?: () => void
}

const MAIOR_PASSO_S = 0.05
/** Frames come a little early or late. */
const FOLGA_MS = 2
const PASSO_PARADO_S = 1 / 30
const QUADRO_PARADO_S = 2.6
const DEPOIS_DA_INTRO_S = 0.6
const PASSOS_ATE_ASSENTAR = 240

/** The time of a still picture: the intro and its flashes are over. */
export const instanteParado = (duracaoDaIntro: number): number =>
  Math.max(QUADRO_PARADO_S, duracaoDaIntro + DEPOIS_DA_INTRO_S)

/** The event doesn't bubble. A layer that gives its own context back has left the slot before it is heard. */
function ouvirPerdas({ slots, onPerdeuGpu }: MontagemDoMotor) {
  const fim = new AbortController()
  for (const slot of Object.values(slots)) {
    slot?.addEventListener('webglcontextlost', () => onPerdeuGpu?.(), { capture: true, signal: fim.signal })
  }
  return () => fim.abort()
}

/** Plays a preset on a card. It asks for frames only while somebody could see them. */
export function montarFx(montagem: MontagemDoMotor): Motor {
  const { preset, reduzido = false } = montagem
  let pausado = reduzido || Boolean(montagem.pausado)
  // A still picture is worked out from the start: in one step from later on, layers that fill in time would be empty,
  // and the whole intro's flashes would fall on it at once.
  const execucao = criarExecucao(pausado ? { ...montagem, tInicial: 0 } : montagem)
  const { geo, q } = execucao.f
  let parado = false
  let pedido = 0
  let ultimoMs = 0
  /** The measuring of the card that a still picture's bodies came to rest on. */
  let assentadoEm = 0

  const deveAndar = () => !parado && !pausado && geo.w > 0 && (useOrcamento.getState().naFrente || execucao.naIntro())

  function quadro(agoraMs: number) {
    pedido = deveAndar() ? requestAnimationFrame(quadro) : 0
    const passouMs = agoraMs - ultimoMs
    if (!pedido || passouMs < 1000 / q.fps - FOLGA_MS) return
    ultimoMs = agoraMs
    execucao.passo(Math.min(MAIOR_PASSO_S, passouMs / 1000))
  }

  function acordar() {
    if (pedido || !deveAndar()) return
    ultimoMs = performance.now()
    pedido = requestAnimationFrame(quadro)
  }

  function descansar() {
    cancelAnimationFrame(pedido)
    pedido = 0
  }

  function redesenhar() {
    if (pausado && assentadoEm && assentadoEm !== geo.versaoBlocos) assentar()
    else if (!pedido && !parado) execucao.redesenhar()
    acordar()
  }

  function assentar() {
    if (parado || !pausado) return
    assentadoEm = geo.versaoBlocos
    execucao.emSilencio(() => execucao.assentar(PASSOS_ATE_ASSENTAR, PASSO_PARADO_S))
    execucao.redesenhar()
  }

  function congelarNoCiclo() {
    const daVitrine = reduzido ? undefined : preset.quadroDaVitrine
    const alvo = daVitrine ?? instanteParado(execucao.duracaoDaIntro())
    execucao.emSilencio(() => execucao.simular(alvo, PASSO_PARADO_S))
    execucao.terminarNome()
    // The layer itself warns of a library that doesn't come.
    if (execucao.temFisica) carregarFisica().then(assentar, () => {})
  }

  if (pausado) congelarNoCiclo()
  // A restart passes the whole intro in one step, which shouldn't shake the card again.
  else if (montagem.tInicial) execucao.emSilencio(() => execucao.passo(0))
  else execucao.passo(0)
  acordar()

  const soltar = juntos(ouvirPerdas(montagem), execucao.acompanhar(redesenhar), useOrcamento.subscribe(acordar))

  return {
    redesenhar,
    agora: execucao.agora,
    pausar(sim) {
      pausado = sim || reduzido
      if (!pausado) return acordar()
      descansar()
      execucao.terminarNome()
    },
    parar() {
      parado = true
      descansar()
      soltar()
      execucao.parar()
    },
  }
}
