import type { SyntheticEvent } from 'react'
import type { ItemDoFortnite } from '../../../../../comum/tipos/fortnite.ts'
import { num } from '../../../lib/jogos/formato.ts'
import { corDoItem, descontoDe } from '../../../lib/jogos/fortnite/loja.ts'
import { tingido } from '../../perfil/selos/tingido.ts'
import './ItemDaLoja.css'

/** Leaves the glow alone, in place of the browser's mark of a broken picture. */
const esconder = (e: SyntheticEvent<HTMLElement>) => e.currentTarget.toggleAttribute('hidden', true)

export const ArteDoItem = ({ src }: { src: string }) => (
  <img key={src} loading="lazy" src={src} alt="" draggable={false} onError={esconder} />
)

export function ItemDaLoja({ item }: { item: ItemDoFortnite }) {
  const { nome, imagem, tipo, preco, precoCheio } = item
  const desconto = descontoDe(item)
  return (
    <li className="fn-item" {...tingido(corDoItem(item))}>
      <div className="fn-item-arte">
        {imagem && <ArteDoItem src={imagem} />}
        {desconto !== null && <span>{`-${desconto}%`}</span>}
      </div>
      <b title={nome}>{nome}</b>
      {tipo && <small>{tipo}</small>}
      <p>
        <i aria-hidden="true">V</i>
        {num(preco)}
        {desconto !== null && <s>{num(precoCheio)}</s>}
      </p>
    </li>
  )
}
