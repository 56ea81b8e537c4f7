import { murelApp } from '../../../ponte.ts'
import type { Escopo, Ler } from '../../estado/escopo.ts'
import { atalhosDe, combosAtivos } from '../../preferencias/atalhos.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { useChamada } from '../../sala/estado.ts'
import { type Acoes, atalhosNaJanela } from './naJanela.ts'

/** The microphone stays open this long after the key is let go, or the last syllable would be cut. */
export const SOLTAR_MS = 200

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
    let valendo = true
    const responder = (teclasGlobais: boolean) => valendo && set({ teclasGlobais })
    const parar = teclas.onEvento((evento) => {
      if (evento.tipo !== 'indisponivel') return acoes[evento.id](evento.tipo === 'apertou')
      // The release of a key that is held now would never be told.
      segurar(false)
      responder(false)
    })
    teclas.definir(combos(ler)).then(
      ({ ativo }) => responder(ativo),
      () => responder(false),
    )
    return () => {
      valendo = false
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
