import type { Membro } from '../../presenca/membros.ts'
import { ehLocal, SEM_VOZ, vozDe } from '../ambiente.ts'
import { criarCamadas, type Slots } from '../camadas/index.ts'
import type { Ficha, OpcoesResolvidas } from '../ficha.ts'
import { nivelLocal, usarNivelLocal } from '../nivelLocal.ts'
import type { Paleta } from '../paleta.ts'
import { sementeDe } from '../semente.ts'
import type { Ponteiro, Preset, QuadroFx, Tremer } from '../tipos.ts'
import { criarGeometria } from './geometria.ts'
import { criarLinha } from './linha.ts'
import { animarNome } from './nome.ts'
import { type Nivel, qualidadeDe } from './qualidade.ts'
import { criarReacoes } from './reacoes.ts'
import { criarMomentos, ehEstado, seguirEstados, seguirNivel, seguirVozEPonteiro, sinaisIniciais } from './sinais.ts'

/** The floating card, a card drawn in a page, or a miniature. */
export type Contexto = 'popup' | 'previa' | 'vitrine'

export interface Montagem {
  /** The parent of the slots inside it. */
  cartao: HTMLElement
  slots: Slots
  preset: Preset
  qualidade?: Nivel
  contexto?: Contexto
  reduzido?: boolean
  /** The owner's account. */
  dono?: string | null
  /** Where a restarted effect goes on from. */
  tInicial?: number
  /** The caller keeps both of these current. */
  mouse?: Ponteiro
  vivo?: { paleta?: Paleta | null; perfil?: Membro | null }
  ficha?: Partial<Pick<Ficha, 'reage' | 'momentos' | 'letras'>>
  opcoes?: OpcoesResolvidas
  onTremer?: Tremer
  /** A layer got no WebGL context: only a start at "baixo" brings its 2D twin. */
  onSemGpu?: () => void
}

export const OPCOES_PADRAO: OpcoesResolvidas = { intensidade: 1, voz: true, fase: 0, cor: 'efeito' }

/** After the intro, before moments begin and before a window without the focus rests. */
const RESPIRO_S = 0.3

/** An effect on a card, without a clock: it moves only when it is stepped. */
export function criarExecucao(montagem: Montagem) {
  const { cartao, slots, preset, qualidade = 'ultra', contexto = 'popup', reduzido = false, dono = null } = montagem
  const { mouse = { x: 0, y: 0, dentro: false }, vivo = {}, ficha = {}, opcoes = OPCOES_PADRAO } = montagem
  const { onSemGpu = () => {} } = montagem
  const { reage = [], momentos = [], letras } = ficha
  let t = montagem.tInicial ?? 0
  let calado = false

  const q = qualidadeDe(qualidade, opcoes.intensidade)
  const geometria = criarGeometria(cartao, slots.fora)
  const { geo } = geometria
  const solto = !reduzido && contexto !== 'vitrine'
  const reacoes = criarReacoes({ ligado: solto })
  const semente = sementeDe(dono ?? vivo.perfil?.name)
  const p = { ...sinaisIniciais(geo, semente, opcoes), ...preset.params }
  const f: QuadroFx = {
    t,
    dt: 0,
    p,
    geo,
    q,
    reduzido,
    voz: SEM_VOZ,
    paleta: null,
    semente,
    perfil: null,
    mouse,
    reacoes,
  }

  const tremer: Tremer = (forca) => {
    if (!reduzido && !calado) montagem.onTremer?.(forca)
  }
  const linha = criarLinha<object>(p, { semChamadas: reduzido })
  preset.entrada?.(linha.tl, p, { tremer, geo })
  const nome = letras && solto && t === 0 ? animarNome({ cartao, slot: slots.frente, tl: linha.tl, ...letras }) : null

  const estados = reage.filter(ehEstado)
  const soltarNivel = opcoes.voz && reage.includes('nivel') && ehLocal(dono) ? usarNivelLocal() : null
  const andarMomentos = criarMomentos(momentos, p)
  const camadas = criarCamadas(preset.camadas, { slots, q, reduzido, tremer, onSemGpu, ...geometria })

  function velar(opacidade: string) {
    for (const slot of Object.values(slots)) if (slot) slot.style.opacity = opacidade
  }
  if (opcoes.intensidade < 1) velar(`${0.55 + 0.45 * opcoes.intensidade}`)

  const naIntro = () => t <= linha.duracao() + RESPIRO_S

  function lerOVivo() {
    f.paleta = vivo.paleta ?? null
    f.perfil = vivo.perfil ?? null
  }

  function andar(dt: number) {
    t += dt
    f.t = t
    f.dt = dt
    f.voz = opcoes.voz ? vozDe(dono) : SEM_VOZ
    linha.buscar(t)
    lerOVivo()
    if (soltarNivel) seguirNivel(f, nivelLocal())
    seguirEstados(f, estados)
    if (!reduzido && !naIntro()) andarMomentos(dt)
    seguirVozEPonteiro(f)
  }

  function emSilencio(fazer: () => void) {
    calado = true
    reacoes.calar(true)
    fazer()
    reacoes.calar(false)
    calado = false
  }

  function passo(dt: number) {
    andar(dt)
    camadas.quadro(f)
  }

  /** A step that nobody sees. */
  function ensaiar(dt: number) {
    andar(dt)
    camadas.ensaiar(f)
  }

  return {
    f,
    naIntro,
    passo,
    ensaiar,
    /** Nothing is shaken or knocked meanwhile. */
    emSilencio,
    agora: () => t,
    duracaoDaIntro: linha.duracao,
    temFisica: camadas.temFisica,
    acompanhar: geometria.acompanhar,
    terminarNome: () => nome?.parar(),
    /** Steps until then, and paints only the last step. */
    simular(ate: number, dt: number) {
      ensaiar(0)
      while (t + dt < ate) ensaiar(dt)
      passo(dt)
    },
    /** The same instant again, on the card as it is now. */
    redesenhar() {
      f.dt = 0
      lerOVivo()
      emSilencio(() => camadas.quadro(f))
    },
    /** Runs the physics layers on alone; the picture keeps its time. */
    assentar(passos: number, dt: number) {
      const adiante = { ...f, dt }
      for (let faltam = passos; faltam > 0; faltam--) {
        adiante.t += dt
        camadas.assentar(adiante)
      }
    },
    parar() {
      nome?.parar()
      soltarNivel?.()
      velar('')
      reacoes.parar()
      camadas.parar()
    },
  }
}

export type Execucao = ReturnType<typeof criarExecucao>
