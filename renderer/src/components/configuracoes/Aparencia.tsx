import { TEMA_PADRAO, TEMAS } from '../../lib/tema/index.ts'
import { murelApp } from '../../ponte.ts'
import type { PropsDaAba } from './abas.ts'
import { Bloco } from './Bloco.tsx'

export default function Aparencia({ config, onConfigChange }: PropsDaAba) {
  const atual = config.tema ?? TEMA_PADRAO
  return (
    <Bloco titulo="Temas especiais">
      {Object.entries(TEMAS).map(([id, tema]) => (
        <button key={id} type="button" aria-pressed={id === atual} onClick={() => onConfigChange({ tema: id })}>
          {tema.nome}
        </button>
      ))}
      <button type="button" onClick={() => murelApp.aplicarIcone('gotico')}>
        ícone
      </button>
    </Bloco>
  )
}
