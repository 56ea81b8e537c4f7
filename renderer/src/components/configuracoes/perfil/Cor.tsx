import { onConfigChange, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { Avatar, colorFor } from '../../base/pessoa/Avatar.tsx'
import { IconEditar } from '../../icons/index.ts'
import { NomeFx } from '../../NomeFx/index.tsx'
import { useVisual } from './useVisual.ts'

const PALETA = ['#7e58ff', '#4f8ef7', '#3fb6a8', '#49c07b', '#e6b93c', '#f0803c', '#ef5f7a', '#b45cff']

const usar = (cor: string) => onConfigChange({ cor })

export function Cor() {
  const { nome, avatar, cor, corAtual } = useVisual()
  const estilo = useConfig((c) => c.nomeEstilo)
  return (
    <>
      <div className="cfg-perfil-tintas">
        <button
          type="button"
          className="cfg-perfil-tinta"
          style={{ background: colorFor(nome) }}
          title="Automático — sai do seu nome"
          aria-label="Cor automática"
          aria-pressed={!cor}
          onClick={() => usar('')}
        >
          A
        </button>
        {PALETA.map((pronta) => (
          <button
            key={pronta}
            type="button"
            className="cfg-perfil-tinta"
            style={{ background: pronta }}
            aria-label={`Usar a cor ${pronta}`}
            aria-pressed={pronta === cor}
            onClick={() => usar(pronta)}
          />
        ))}
        <label
          className="cfg-perfil-tinta"
          style={{ background: corAtual }}
          title="Escolher outra cor"
          data-escolhida={(cor && !PALETA.includes(cor)) || undefined}
        >
          <IconEditar size={14} />
          <input type="color" aria-label="Escolher outra cor" value={corAtual} onChange={(e) => usar(e.target.value)} />
        </label>
      </div>
      <div className="cfg-perfil-amostra">
        <Avatar name={nome} src={avatar} cor={corAtual} size={36} />
        <strong>
          <NomeFx nome={nome} estilo={estilo} cor={cor} />
        </strong>
        <small className="cfg-dica">é assim que o seu nome sai no chat e na lista de membros</small>
      </div>
    </>
  )
}
