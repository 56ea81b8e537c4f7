/*
 * Draws an achievement as a pill whose classes carry its rarity, animation, size and state. Unless
 * the caller turns it off, hover or focus mounts the tooltip, and leaving or blur unmounts it, so
 * it is measured anew at each opening. The top rarities also follow the pointer, through a ref
 * that does not redraw the component.
 */
import { useId, useState } from 'react'
import type { Conquista } from '#comum/tipos/conquistas.ts'
import { eTopo } from '../../../lib/conquistas/textos.ts'
import { DicaDaTag } from './DicaDaTag.tsx'
import { seguirPonteiro } from './seguirPonteiro.ts'
import './raridades.css'
import './Tag.css'

export type TamanhoDaTag = 'mini' | 'normal' | 'grande'

interface Props {
  c: Conquista
  tamanho?: TamanhoDaTag
  bloqueada?: boolean
  /** Tells about the achievement on hover and focus. */
  comDica?: boolean
}

/** An achievement as it is worn: a pill whose look climbs with its rarity. */
export function Tag({ c, tamanho = 'normal', bloqueada = false, comDica = true }: Props) {
  const [aberta, setAberta] = useState(false)
  const dica = useId()
  // False and missing entries are filtered out and the rest joined with a prefix. A locked mini
  // unbound without animation becomes "tg tg-unbound tg-beyond tg-mini tg-off", so unbound also
  // takes the beyond styles.
  const marcas = [
    c.raridade,
    c.raridade === 'unbound' && 'beyond',
    c.animacao,
    tamanho,
    bloqueada && 'off',
    aberta && 'aberta',
  ]
  // When this is false the spread adds nothing: the tag gets no handlers and is no Tab stop. The
  // description is named just while open, since the tooltip is not in the page otherwise.
  const comoDica = comDica && {
    tabIndex: 0,
    'aria-describedby': aberta ? dica : undefined,
    onPointerEnter: () => setAberta(true),
    onPointerLeave: () => setAberta(false),
    onFocus: () => setAberta(true),
    onBlur: () => setAberta(false),
  }
  return (
    <span
      ref={eTopo(c.raridade) ? seguirPonteiro : undefined}
      className={['tg', ...marcas.filter(Boolean)].join(' tg-')}
      data-raridade={c.raridade}
      {...comoDica}
    >
      <span className="tg-fundo" aria-hidden="true" />
      <span className="tg-arte" aria-hidden="true" />
      <span className="tg-brilho" aria-hidden="true" />
      <b className="tg-nome">{c.nome}</b>
      {aberta && <DicaDaTag id={dica} c={c} bloqueada={bloqueada} />}
    </span>
  )
}
