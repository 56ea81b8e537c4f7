import { tingido } from '../perfil/selos/tingido.ts'
import './NomeDoMascote.css'

/** In the pet's colour, as far as the theme lets that be read. */
export const NomeDoMascote = ({ nome, cor }: { nome: string; cor: string | undefined }) => (
  <span className="mascote-nome" {...(cor && tingido(cor))}>
    {nome}
  </span>
)
