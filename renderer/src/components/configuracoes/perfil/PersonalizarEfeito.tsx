import {
  type Ficha,
  normalizarOpcoes,
  type OpcaoDoEfeito,
  type Opcoes,
  opcoesParaGuardar,
} from '../../../lib/fx/ficha.ts'
import { Radio, Radios } from '../../base/controles/Radio.tsx'
import './PersonalizarEfeito.css'

type Valor = Opcoes[string]

const A_SUA = { id: 'auto', nome: 'A sua', dica: 'Sorteada pela sua conta: cada pessoa tem a própria' }

interface PropsDoControle {
  opcao: OpcaoDoEfeito
  valor: Valor | undefined
  onMudar: (valor: Valor) => void
}

function Controle({ opcao, valor, onMudar }: PropsDoControle) {
  if (opcao.tipo === 'liga') {
    return (
      <label className="personalizar-liga">
        <input type="checkbox" checked={valor === true} onChange={(e) => onMudar(e.target.checked)} />
        {opcao.rotulo}
      </label>
    )
  }
  const escolhas: readonly { id: Valor; nome: string; dica?: string }[] =
    opcao.tipo === 'fase' ? [A_SUA, ...opcao.valores.map((nome, id) => ({ id, nome }))] : opcao.valores
  return (
    <div>
      <p>{opcao.rotulo}</p>
      <Radios rotulo={opcao.rotulo} className="personalizar-escolhas">
        {escolhas.map(({ id, nome, dica }) => (
          <Radio key={nome} title={dica} marcado={id === valor} onEscolher={() => onMudar(id)}>
            {nome}
          </Radio>
        ))}
      </Radios>
    </div>
  )
}

interface Props {
  ficha: Ficha
  /** As a profile stores them. */
  valores: unknown
  /** Gets only what differs from the defaults. */
  onMudar: (opcoes: Opcoes) => void
}

/** An effect's options, as its owner sets them; nothing for an effect that has none. */
export function PersonalizarEfeito({ ficha, valores, onMudar }: Props) {
  const opcoes = Object.entries(ficha.opcoes)
  const atuais = normalizarOpcoes(ficha, valores)
  if (!opcoes.length) return null
  return (
    <fieldset className="personalizar">
      <legend>Personalizar {ficha.nome}</legend>
      {opcoes.map(([chave, opcao]) => (
        <Controle
          key={chave}
          opcao={opcao}
          valor={atuais[chave]}
          onMudar={(valor) => onMudar(opcoesParaGuardar(ficha, { ...atuais, [chave]: valor }))}
        />
      ))}
    </fieldset>
  )
}
