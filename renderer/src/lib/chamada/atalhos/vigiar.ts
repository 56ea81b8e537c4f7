import { contarFalhas } from '#comum/contarFalhas.ts'
import { murelApp } from '../../../ponte.ts'
import type { Escopo, Ler } from '../../estado/escopo.ts'
import { atalhosDe, combosAtivos } from '../../preferencias/atalhos.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { useChamada } from '../../sala/estado.ts'
import { type Acoes, atalhosNaJanela } from './naJanela.ts'

/** The microphone stays open this long after the key is let go, or the last syllable would be cut. */
export const SOLTAR_MS = 200

const DESCANSO_MS = 2000
const MAIOR_DESCANSO_MS = 60_000

const combos = (ler: Ler) => combosAtivos(atalhosDe(ler(useConfig)))
const chaveCombos = (ler: Ler) => JSON.stringify(combos(ler))

/** The voice shortcuts: seen system-wide during a call, and by this window whenever that isn't so. */
export function vigiarAtalhos(escopo: Escopo, voz: { toggleMic(): unknown; toggleDeafen(): unknown }): void {
  const { ler, observar } = escopo
  const { setState: set } = escopo.store(useChamada)
  let soltura: ReturnType<typeof setTimeout> | undefined

  function segurar(pttApertado: boolean) {
    clearTimeout(soltura)
    set({ pttApertado })
  }

  const acoes: Acoes = {
    ptt(apertou) {
      if (apertou) return segurar(true)
      clearTimeout(soltura)
      soltura = setTimeout(segurar, SOLTAR_MS, false)
    },
    mutar: (apertou) => apertou && voz.toggleMic(),
    ensurdecer: (apertou) => apertou && voz.toggleDeafen(),
  }

  function vigiarNoSistema() {
    const { teclas } = murelApp
    const falhas = contarFalhas()
    let valendo = true
    let volta: ReturnType<typeof setTimeout> | undefined
    const responder = (teclasGlobais: boolean) => valendo && set({ teclasGlobais })

    function pedir() {
      teclas.definir(combos(ler)).then(
        ({ ativo }) => {
          if (ativo) falhas.deuCerto()
          responder(ativo)
        },
        () => responder(false),
      )
    }

    const parar = teclas.onEvento((evento) => {
      if (evento.tipo !== 'indisponivel') return acoes[evento.id](evento.tipo === 'apertou')
      // The release of a key that is held now would never be told.
      segurar(false)
      responder(false)
      clearTimeout(volta)
      volta = setTimeout(pedir, Math.min(DESCANSO_MS * 2 ** (falhas.falhou() - 1), MAIOR_DESCANSO_MS))
    })
    pedir()
    return () => {
      valendo = false
      clearTimeout(volta)
      parar()
      teclas.definir({}).catch(() => {})
    }
  }

  escopo.aoFim(() => clearTimeout(soltura))
  // The release of the old combination would never be told.
  observar(chaveCombos, () => segurar(false))
  observar(
    (ler) => [ler(useChamada).channel, chaveCombos(ler)],
    ([channel]) => channel && vigiarNoSistema(),
  )
  observar(
    (ler) => [ler(useChamada).teclasGlobais, chaveCombos(ler)],
    ([globais]) => globais || atalhosNaJanela(combos(ler), acoes),
  )
}
