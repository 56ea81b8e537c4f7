/*
 * Draws the short scene that comes before a scripted achievement's phrase. The animation's name
 * picks one of four drawings from a map, and any other name draws nothing. The drawings hold no
 * state or timers: they give markup with an index on repeated pieces, and the style sheet moves
 * them.
 */
import type { CSSProperties, ReactNode } from 'react'
import type { Conquista } from '#comum/tipos/conquistas.ts'
import { Tag } from '../tag/Tag.tsx'

interface Props {
  c: Conquista
  beyonds: readonly Conquista[]
}

/** Its place among its siblings, which the style sheet turns into a delay. */
const vez = (i: number) => ({ '--i': i }) as CSSProperties

/**
 * The list is followed by the same places plus 3, giving 28 lines: 1 becomes #001 and later #004,
 * and 100 becomes #100 and later #103.
 */
const POSICOES = [1, 2, 3, 7, 12, 19, 27, 41, 58, 64, 77, 88, 93, 100]
const rankings = [...POSICOES, ...POSICOES.map((posicao) => posicao + 3)]
  .map((posicao) => `#${String(posicao).padStart(3, '0')}`)
  .join('\n')
const QUATRO = [0, 1, 2, 3]

/**
 * The four columns hold the same text; only their index tells them apart.
 */
const Ranking = () => (
  <div className="cine-ranking">
    {QUATRO.map((i) => (
      <p key={i} style={vez(i)}>
        {rankings}
      </p>
    ))}
  </div>
)

/**
 * Counts LEVEL 7, 8, 9 and 10, then gives a large 10 and four more copies of it, each told apart
 * by a data-canto from 0 to 3.
 */
const Niveis = () => (
  <>
    {QUATRO.map((i) => (
      <p key={i} className="cine-nivel" style={vez(i)}>
        LEVEL <b>{7 + i}</b>
      </p>
    ))}
    <p className="cine-dez">10</p>
    {QUATRO.map((i) => (
      <p key={i} className="cine-caco" data-canto={i}>
        10
      </p>
    ))}
  </>
)

const Protocolo = () => (
  <div className="cine-painel">
    <p>{'SYS // TACTICAL PROTOCOL v7.03'}</p>
    <p>INTEGRITY ........ 100%</p>
    <p>AUTH ............. VALID</p>
    <p>RANK ............. RADIANT</p>
    <p>
      OVERRIDE ......... <b>UNAUTHORIZED</b>
    </p>
    <i />
  </div>
)

/**
 * Shows the first three in the order given, without tooltips. With none held it is an empty box.
 */
const Despedida = ({ beyonds }: Props) => (
  <div className="cine-despedida">
    {beyonds.slice(0, 3).map((c, i) => (
      <span key={c.id} style={vez(i)}>
        <Tag c={c} comDica={false} />
      </span>
    ))}
  </div>
)

/**
 * The key type admits undefined because an achievement may have no animation; looking that up
 * simply finds nothing.
 */
const PROLOGOS = new Map<string | undefined, (props: Props) => ReactNode>([
  ['gc_beyond_club', Ranking],
  ['fc_beyond_ten', Niveis],
  ['val_beyond_protocol', Protocolo],
  ['murel_unbound', Despedida],
])

/** What plays before the phrase of an achievement that has a script. */
export function Prologo(props: Props) {
  const Desenho = PROLOGOS.get(props.c.animacao)
  if (!Desenho) return null
  return (
    <div className="cine-prologo" aria-hidden="true">
      <Desenho {...props} />
    </div>
  )
}
