/*
 * Presents a newly unlocked achievement in a dialog over the window. Timers move it through the
 * stages of its script, and the stage is written on the root for the style sheet and decides what
 * is mounted: the prologue before the name arrives, the impact from then on. With reduced motion
 * it goes straight to the last stage, with no timers, prologue or impact. Closing and adding to
 * the profile are left to the caller, which has to unmount the dialog.
 */
import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import type { Conquista } from '#comum/tipos/conquistas.ts'
import { type Etapa, etapasDe, ROTEIROS } from '../../../lib/conquistas/roteiros.ts'
import { eTopo, nomeDoJogo, quantosTem } from '../../../lib/conquistas/textos.ts'
import { useOrcamento } from '../../../lib/fx/orcamento.ts'
import { useCamada } from '../../../lib/pagina/camadas.ts'
import { useFocoEmprestado } from '../../../lib/pagina/foco.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconX } from '../../icons/index.ts'
import { NomeDaRaridade } from '../tag/DicaDaTag.tsx'
import { Tag } from '../tag/Tag.tsx'
import { Prologo } from './Prologo.tsx'
import './DesbloqueioConquista.css'

/**
 * A random number from de up to, but not including, ate.
 */
const sortear = (de: number, ate: number) => de + Math.random() * (ate - de)

/**
 * Drawn once, when the module loads, so a new render does not move the shards. They stand 20
 * degrees apart and stray by at most 7: the first ends at 7 and the second starts at 13. So no two
 * angles are equal, and the angle can serve as the React key.
 */
const ESTILHACOS = Array.from({ length: 18 }, (_, i) => ({
  '--angulo': `${Math.round(20 * i + sortear(-7, 7))}deg`,
  '--distancia': `${Math.round(sortear(120, 230))}px`,
  '--dura': `${sortear(0.55, 1).toFixed(2)}s`,
  '--escala': sortear(0.6, 1.4).toFixed(2),
}))

/**
 * Each spark has its own 2.5% strip of the width: the first lies between 0.1% and 2.4%, the second
 * starts at 2.6%, and the fortieth ends by 99.9%. The strips do not touch even after rounding to
 * one decimal, which keeps the position unique as a key.
 */
const FAISCAS = Array.from({ length: 40 }, (_, i) => ({
  '--de': `${(2.5 * i + sortear(0.1, 2.4)).toFixed(1)}%`,
  '--tamanho': `${sortear(3, 9).toFixed(1)}px`,
  '--sobe': `${Math.round(sortear(35, 105))}vh`,
  '--deriva': `${Math.round(sortear(-60, 60))}px`,
  '--ja': `${sortear(-7, 0).toFixed(2)}s`,
}))

const Faiscas = () => (
  <i className="cine-faiscas">
    {FAISCAS.map((faisca) => (
      <i key={faisca['--de']} style={faisca as CSSProperties} />
    ))}
  </i>
)

const Impacto = () => (
  <span className="cine-impacto" aria-hidden="true">
    <i className="cine-clarao" />
    <i className="cine-onda" />
    <i className="cine-onda" />
    {ESTILHACOS.map((estilhaco) => (
      <i key={estilhaco['--angulo']} className="cine-estilhaco" style={estilhaco as CSSProperties} />
    ))}
  </span>
)

/** The stage that the cinematic has reached; without motion it is the last one from the start. */
function useEtapa(c: Conquista, reduzido: boolean): Etapa {
  // Starts in the first stage of the list, so the first render already has a stage to show.
  const [etapa, setEtapa] = useState(etapasDe(c)[0][0])
  useEffect(() => {
    if (reduzido) return
    // The timers are all started together, so each time counts from the start of the cinematic and
    // not from the stage before. With entries at 0, 900 and 2000 ms, the third comes 2000 ms after
    // the start, not 2900.
    const relogios = etapasDe(c).map(([proxima, ms]) => setTimeout(() => setEtapa(proxima), ms))
    // Clears those still pending, so closing early leaves no timer to set the state of a dialog
    // that is gone.
    return () => relogios.forEach(clearTimeout)
  }, [c, reduzido])
  // Also covers the setting being turned on midway: the effect clears its timers and the last
  // stage shows at once.
  return reduzido ? 'rotulo' : etapa
}

interface Props {
  c: Conquista
  /** The BEYOND achievements held in the games, which the last prologue lets go of. */
  beyonds?: readonly Conquista[]
  /**
   * Without room on the profile the button is left out, not disabled.
   */
  podeDestacar?: boolean
  onDestacar: () => void
  /**
   * Called by the close button, the continue button, a click on the backdrop and the layer's own
   * closing.
   */
  onFechar: () => void
}

/** Presents a new achievement over the whole window. */
export function DesbloqueioConquista({ c, beyonds = [], podeDestacar = true, onDestacar, onFechar }: Props) {
  const reduzido = useOrcamento((o) => o.reduzido)
  const etapa = useEtapa(c, reduzido)
  // Both hooks below work on this root element. Its tabIndex of -1 lets code focus it without
  // making it a Tab stop.
  const dialogo = useRef<HTMLDivElement>(null)
  useFocoEmprestado(dialogo)
  useCamada(dialogo, onFechar, { tab: 'preso' })

  // Undefined for an animation without a script. The text above the tag follows from it: a script
  // shows its own phrase, a top rarity without one shows the fixed line, and the others show
  // neither.
  const roteiro = ROTEIROS.get(c.animacao)
  const topo = eTopo(c.raridade)
  // True in the two stages that show the name. It swaps the prologue for the impact, so the two
  // are never mounted together.
  const chegou = etapa === 'nome' || etapa === 'rotulo'
  // Rendered into the body so that no ancestor clips the dialog. The backdrop closes it only when
  // the click lands on the root itself; clicks on what is inside have another target.
  return createPortal(
    // biome-ignore lint/a11y/useKeyWithClickEvents: a click on the backdrop; the keyboard has Escape
    <div
      ref={dialogo}
      className="cine"
      role="dialog"
      aria-modal="true"
      aria-live="polite"
      aria-label={`Conquista desbloqueada: ${c.nome}`}
      tabIndex={-1}
      data-etapa={etapa}
      data-raridade={c.raridade}
      data-animacao={c.animacao}
      data-noite={topo || Boolean(roteiro) || undefined}
      data-roteiro={roteiro && ''}
      // The second half of a double click belongs to what opened it.
      onClick={(e) => e.detail < 2 && e.target === e.currentTarget && onFechar()}
    >
      <i className="cine-raios" />
      {topo && <i className="cine-cena" />}
      <Faiscas />
      {!chegou && <Prologo c={c} beyonds={beyonds} />}
      <BotaoIcone className="cine-fechar" rotulo="Fechar" onClick={onFechar}>
        <IconX size={20} />
      </BotaoIcone>
      <div className="cine-meio">
        {roteiro && <p className="cine-frase">{roteiro.frase}</p>}
        {topo && !roteiro && <p className="cine-alem">YOU WENT BEYOND.</p>}
        <div className="cine-alvo">
          {chegou && !reduzido && <Impacto />}
          <span className="cine-tag">
            <Tag c={c} tamanho="grande" comDica={false} />
            <i className="cine-varredura" />
          </span>
        </div>
        <p className="cine-carimbo">Conquista desbloqueada</p>
        <p className="cine-linha">
          {nomeDoJogo(c.jogo)} · <NomeDaRaridade raridade={c.raridade} />
          {typeof c.porcento === 'number' && (c.quantos ?? 0) > 0 && ` · ${quantosTem(c.porcento)} do Murel tem`}
        </p>
        <div className="cine-botoes">
          {podeDestacar && (
            <Botao estilo="cheio" onClick={onDestacar}>
              Adicionar ao perfil
            </Botao>
          )}
          <Botao className="cine-continuar" onClick={onFechar}>
            Continuar
          </Botao>
        </div>
      </div>
    </div>,
    document.body,
  )
}
