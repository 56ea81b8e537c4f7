import { useState } from 'react'
import type { AcaoRobrun, RegistroRobrun, Totais } from '#comum/robrun/contadores.ts'
import { inteiro } from '#comum/robrun/formato.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Campo } from '../../base/controles/Campo.tsx'

const CAMPOS: [keyof Totais, string][] = [
  ['dinheiro', 'Dinheiro total já feito ($)'],
  ['kills', 'Total de Kills'],
  ['mortes', 'Total de Mortes'],
  ['saques', 'Saques extraídos'],
  ['partidas', 'Total de partidas'],
]

interface Props {
  dados: RegistroRobrun
  salvando: boolean
  onAcao: (acao: AcaoRobrun) => void
}

/** Filled when it opens; a run that ends meanwhile doesn't change what is being typed. */
function Correcao({ dados, salvando, onAcao }: Props) {
  const [aoAbrir] = useState(dados)

  function salvarTotais(form: HTMLFormElement) {
    const campos = new FormData(form)
    const total = (nome: keyof Totais) => Number(campos.get(nome)) || 0
    onAcao({
      tipo: 'definir',
      dinheiro: total('dinheiro'),
      kills: total('kills'),
      mortes: total('mortes'),
      saques: total('saques'),
      partidas: total('partidas'),
    })
  }

  return (
    <form
      onSubmit={(e) => {
        e.preventDefault()
        salvarTotais(e.currentTarget)
      }}
    >
      <div className="robrun-campos">
        {CAMPOS.map(([nome, rotulo]) => (
          <Campo key={nome} rotulo={rotulo}>
            {(ligacao) => (
              <input {...ligacao} name={nome} type="number" min={0} step={1} defaultValue={inteiro(aoAbrir[nome])} />
            )}
          </Campo>
        ))}
      </div>
      <div className="robrun-linha">
        <Botao type="submit" estilo="cheio" tamanho="pequeno" aria-disabled={salvando}>
          {salvando ? 'Salvando…' : 'Salvar totais'}
        </Botao>
        <Botao
          className="robrun-ao-fim"
          estilo="perigo"
          tamanho="pequeno"
          aria-disabled={salvando}
          onClick={() => onAcao({ tipo: 'zerar' })}
        >
          Zerar contador
        </Botao>
      </div>
    </form>
  )
}

/** What is counted by hand. A button that waits is only `aria-disabled`, so that it keeps the keyboard for the next kill. */
export function Kills(props: Props) {
  const { dados, salvando, onAcao } = props
  const [corrigindo, setCorrigindo] = useState(false)
  const somar = (kills: number) => () => onAcao({ tipo: 'somar', kills })
  return (
    <section className="kit-cartao robrun-bloco" aria-label="Kills">
      <h3>Kills</h3>
      <p>
        O jogo não grava as kills em lugar nenhum que o Murel possa ler, então elas ainda são no clique, aqui ou no
        overlay.
      </p>
      <div className="robrun-linha" data-cada-clique>
        <Botao estilo="cheio" tamanho="pequeno" aria-disabled={salvando} onClick={somar(1)}>
          +1 Kill
        </Botao>
        <Botao tamanho="pequeno" aria-disabled={salvando} onClick={somar(5)}>
          +5 Kills
        </Botao>
        <Botao tamanho="pequeno" aria-disabled={salvando} disabled={!dados.kills} onClick={somar(-1)}>
          −1
        </Botao>
      </div>
      <details className="robrun-correcao" onToggle={(e) => setCorrigindo(e.currentTarget.open)}>
        <summary className="kit-dobra">Corrigir os totais</summary>
        {corrigindo && <Correcao {...props} />}
      </details>
    </section>
  )
}
