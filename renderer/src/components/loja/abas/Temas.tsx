import type { CSSProperties } from 'react'
import { onConfigChange, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { TEMA_PADRAO, TEMAS, type TemaDoApp } from '../../../lib/tema/index.ts'
import { Secao } from '../pecas/blocos.tsx'
import './Temas.css'

function Janela({ fundo }: { fundo: TemaDoApp['fundo'] }) {
  const [a, b, c] = fundo?.cores ?? []
  return (
    <span
      className="loja-tema-janela"
      aria-hidden="true"
      data-vivo={fundo && ''}
      style={{ '--fundo-a': a, '--fundo-b': b, '--fundo-c': c } as CSSProperties}
    >
      <span className="loja-tema-trilho">
        <i />
        <i />
        <i />
      </span>
      <span className="loja-tema-canais">
        <i />
        <i />
        <i />
      </span>
      <span className="loja-tema-chat">
        <i />
        <i />
        <i />
      </span>
    </span>
  )
}

export function Temas() {
  const temaAtual = useConfig((c) => c.tema || TEMA_PADRAO)
  return (
    <Secao
      titulo="Temas"
      nota="As cores do app inteiro. O tema é só seu: ninguém mais vê. Os vivos têm um fundo animado que pausa sozinho quando você transmite a tela."
    >
      <div className="loja-temas">
        {Object.entries(TEMAS).map(([tema, { nome, descricao, vars, fundo, claro }]) => (
          <button
            key={tema}
            type="button"
            className="loja-tema"
            style={vars}
            data-escuro={!claro || undefined}
            aria-pressed={tema === temaAtual}
            onClick={() => onConfigChange({ tema })}
          >
            <Janela fundo={fundo} />
            <strong>
              {nome} {fundo && <em>vivo</em>} {tema === temaAtual && <em data-uso>em uso</em>}
            </strong>
            <small>{descricao}</small>
          </button>
        ))}
      </div>
    </Secao>
  )
}
