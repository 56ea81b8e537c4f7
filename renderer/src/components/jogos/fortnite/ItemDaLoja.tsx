import type { ItemDoFortnite } from '#comum/tipos/fortnite.ts'
import { num } from '../../../lib/jogos/formato.ts'
import { corDoItem, descontoDe } from '../../../lib/jogos/fortnite/loja.ts'
import { Imagem } from '../../base/Imagem.tsx'
import { tingido } from '../../perfil/selos/tingido.ts'
import './ItemDaLoja.css'

export function ItemDaLoja({ item }: { item: ItemDoFortnite }) {
  const { nome, imagem, tipo, preco, precoCheio } = item
  const desconto = descontoDe(item)
  return (
    <li className="fn-item" {...tingido(corDoItem(item))}>
      <div className="fn-item-arte">
        <Imagem fontes={[imagem]} loading="lazy" />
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
