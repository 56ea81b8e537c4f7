import { type Ficha, RARIDADES } from '../../../lib/fx/ficha.ts'
import { tingido } from '../selos/tingido.ts'
import './Raridade.css'

const CORES: Record<Ficha['raridade'], string> = {
  raro: '#a9d4ff',
  epico: '#d9b8ff',
  mitico: '#ffb3c1',
  beyond: '#9333ea',
}

/** What gives an element an effect's rarity and its colour. */
export const daRaridade = (raridade: Ficha['raridade']) => ({ 'data-raridade': raridade, ...tingido(CORES[raridade]) })

/** The tag beside an effect's name. */
export const Raridade = ({ raridade }: Pick<Ficha, 'raridade'>) => (
  <em className="efeito-raridade" {...daRaridade(raridade)}>
    {RARIDADES[raridade]}
  </em>
)
