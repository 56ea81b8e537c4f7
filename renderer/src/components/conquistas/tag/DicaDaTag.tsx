/*
 * Holds what a tag tells about its achievement, in pieces that the cards and the cinematic use
 * too: the rarity's name, the list of requirements, and the tooltip that puts them together. The
 * tooltip moves itself back into the window when it is mounted.
 */
import type { Conquista, Parte } from '#comum/tipos/conquistas.ts'
import { data, nomeDaRaridade, nomeDoJogo, quantosTem, rotuloDaParte } from '../../../lib/conquistas/textos.ts'
import './DicaDaTag.css'

/** A rarity's name in its colour; it stands inside an element that carries the rarity. */
export const NomeDaRaridade = ({ raridade }: { raridade: string }) => (
  <span className="tg-raridade">{nomeDaRaridade(raridade)}</span>
)

export function Requisitos({ partes = [], comProgresso }: { partes?: Parte[] | undefined; comProgresso: boolean }) {
  // Nothing is drawn for a missing or empty list, which spares callers the check and leaves no
  // empty list for screen readers.
  if (!partes.length) return null
  return (
    <ul className="tg-partes">
      {partes.map((p) => (
        <li key={p.chave} data-ok={p.ok || undefined}>
          <span role="img" aria-label={p.ok ? 'Cumprido' : 'Falta'}>
            {p.ok ? '✓' : '○'}
          </span>
          {rotuloDaParte(p, comProgresso)}
        </li>
      ))}
    </ul>
  )
}

const MARGEM_PX = 16

/** The last tag of a row would push its tooltip out of the window. */
function caberNaJanela(dica: HTMLElement | null) {
  // React may call a ref with null when the element goes away.
  if (!dica) return
  // How far the right edge, with its margin, passes the window. An edge at 1290 in a window of
  // 1280 gives 1290 + 16 - 1280 = 26, so left becomes -26px; at 1264 or less the place is not
  // touched.
  const sobra = dica.getBoundingClientRect().right + MARGEM_PX - innerWidth
  if (sobra > 0) dica.style.left = `${-sobra}px`
}

/**
 * The id must be the one that the tag's aria-describedby names. Progress is asked for in the
 * requirements just while the achievement is locked.
 */
export function DicaDaTag({ id, c, bloqueada }: { id: string; c: Conquista; bloqueada: boolean }) {
  return (
    <span ref={caberNaJanela} id={id} className="tg-dica" role="tooltip">
      <strong>{c.nome}</strong>
      <span className="tg-dica-jogo">
        {nomeDoJogo(c.jogo)} · <NomeDaRaridade raridade={c.raridade} />
      </span>
      {c.descricao && <em>{c.descricao}</em>}
      {c.em ? <span>Desbloqueado em {data(c.em)}</span> : null}
      <Requisitos partes={c.progresso?.partes} comProgresso={bloqueada} />
      {typeof c.porcento === 'number' && (
        <span className="tg-dica-quantos">
          {c.quantos === 0
            ? 'Ninguém no Murel tem esta conquista ainda.'
            : `Apenas ${quantosTem(c.porcento)} do Murel tem esta conquista.`}
        </span>
      )}
    </span>
  )
}
