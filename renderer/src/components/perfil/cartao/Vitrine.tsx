import type { Conquista } from '#comum/tipos/conquistas.ts'
import { Tag, type TamanhoDaTag } from '../../conquistas/tag/Tag.tsx'

/** The achievements that somebody wears. No tooltips: the card is narrow and scrolls, and would cut them off. */
export function Vitrine({ tags, tamanho = 'mini' }: { tags: readonly Conquista[]; tamanho?: TamanhoDaTag }) {
  if (!tags.length) return null
  return (
    <div className="uc-fila">
      {tags.map((c) => (
        <Tag key={c.id} c={c} tamanho={tamanho} comDica={false} />
      ))}
    </div>
  )
}
