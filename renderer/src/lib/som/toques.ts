import { shallow } from 'zustand/shallow'
import type { Copia, Mesa, Relogios } from './mesa.ts'
import type { RegistroDeSons } from './registro.ts'

type Sentido = 'incoming' | 'outgoing'
type Repouso = 'idle' | 'connected'
type Sala = string | null | undefined

export interface EstadoDaLigacao {
  estado: Sentido | Repouso
  /** The conversation whose ring plays. */
  alvo: string | null
  /** Nobody answered the user's call. */
  motivo: 'tempo' | null
}

/** The rings of conversation calls: one at a time, over a call or over nothing. */
export function criarToques(registro: RegistroDeSons, mesa: Mesa, timers: Relogios) {
  let base: Repouso = 'idle'
  let toque: { sentido: Sentido; alvo: string | null; copias: Copia[]; limite: number } | undefined
  let retrato: EstadoDaLigacao = { estado: base, alvo: null, motivo: null }
  const assinantes = new Set<(retrato: EstadoDaLigacao) => void>()

  function avisar(motivo: EstadoDaLigacao['motivo'] = null) {
    const novo = { estado: toque?.sentido ?? base, alvo: toque?.alvo ?? null, motivo }
    if (shallow(novo, retrato)) return
    retrato = novo
    for (const assinante of [...assinantes]) assinante(novo)
  }

  function pararLoop() {
    for (const copia of toque?.copias ?? []) copia.cortar()
    timers.clearTimeout(toque?.limite)
    toque = undefined
  }

  function iniciarLoop(sentido: Sentido, alvo: string | null) {
    pararLoop()
    const id = `call-${sentido}`
    const { loop, ganho } = registro[id] ?? {}
    if (!loop) return
    const limite = timers.setTimeout(() => {
      pararLoop()
      avisar(sentido === 'outgoing' ? 'tempo' : null)
    }, loop.maxMs)
    const este: typeof toque = { sentido, alvo, copias: [], limite }
    toque = este
    // Every cycle goes on the audio clock at once: the timers of a hidden page would limp.
    const agendar = (buffer: AudioBuffer) => {
      if (toque !== este) return
      for (let ms = 0; ms < loop.maxMs; ms += loop.cadaMs) {
        este.copias.push(mesa.tocar(buffer, 'chamadas', ganho, ms / 1000))
      }
    }
    mesa
      .preparar(id)
      .then(agendar)
      .catch(() => {})
  }

  const combina = (sala: Sala) => !sala || !toque?.alvo || sala === toque.alvo

  const parar = (sentido: Sentido) => (conversa?: Sala) => {
    if (toque?.sentido === sentido && combina(conversa)) pararLoop()
    avisar()
  }

  return {
    startIncomingCall(conversa: Sala = null): void {
      if (toque?.sentido !== 'incoming' || toque.alvo !== conversa) iniciarLoop('incoming', conversa)
      avisar()
    },
    stopIncomingCall: parar('incoming'),
    startOutgoingCall(conversa: Sala = null): void {
      if (toque?.sentido === 'incoming') return
      iniciarLoop('outgoing', conversa)
      avisar()
    },
    stopOutgoingCall: parar('outgoing'),
    /** Somebody else is in the user's room. */
    callConnected(sala?: Sala): void {
      base = 'connected'
      if (combina(sala)) pararLoop()
      avisar()
    },
    /** The room that the user is in or is entering, or none. */
    callRoom(sala: Sala = null): void {
      base = 'idle'
      if (toque?.sentido === 'outgoing' && toque.alvo !== sala) pararLoop()
      avisar()
    },
    /** The same object until something in it changes. */
    estadoLigacao: (): EstadoDaLigacao => retrato,
    assinar(assinante: (retrato: EstadoDaLigacao) => void): () => void {
      assinantes.add(assinante)
      return () => assinantes.delete(assinante)
    },
  }
}
