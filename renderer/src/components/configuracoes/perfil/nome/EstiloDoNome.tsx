import { type ReactNode, useDeferredValue, useState } from 'react'
import {
  COMBOS_NOME,
  comMudanca,
  coresDoNome,
  EFEITOS_NOME,
  estiloDoNome,
  FONTES_NOME,
  mesmoEstilo,
  type NomeEstilo,
  PALETAS_NOME,
  RARIDADES_NOME,
} from '../../../../lib/nomeEstilo/index.ts'
import { nomeMostrado, onConfigChange, useConfig } from '../../../../lib/preferencias/configuracao.ts'
import { Botao } from '../../../base/controles/Botao.tsx'
import { Radio, Radios } from '../../../base/controles/Radio.tsx'
import { Avatar } from '../../../base/pessoa/Avatar.tsx'
import { NomeFx } from '../../../NomeFx/index.tsx'
import { useVisual } from '../useVisual.ts'
import './EstiloDoNome.css'

type Par = NonNullable<NomeEstilo['cores']>

const CORES_INICIAIS: Par = ['#ffd36b', '#ff3b8d']

const FONTES = [{ id: undefined, nome: 'Padrão', texto: 'A letra de sempre do Murel.' }, ...FONTES_NOME]
const EFEITOS = [{ id: undefined, nome: 'Nenhum', texto: 'Parado, só fonte e cor.', raridade: null }, ...EFEITOS_NOME]
const MARCAS: Record<string, string> = { perfil: '●', personalizada: '+' }

interface Props {
  estilo: NomeEstilo
}

const gravar = (estilo: NomeEstilo) => onConfigChange({ nomeEstilo: { ...estilo } })

/** The user's own name in a style. Two dozen of them follow the nickname, each after the key has been painted. */
function Amostra({ estilo, vivo = false }: Props & { vivo?: boolean }) {
  const nome = useDeferredValue(useConfig(nomeMostrado))
  const cor = useConfig((c) => c.cor)
  return (
    <span className="cfg-nome-amostra" aria-hidden={!vivo}>
      <NomeFx nome={nome} estilo={estilo} cor={cor} vivo={vivo} />
    </span>
  )
}

const Grupo = ({ titulo, children }: { titulo: string; children: ReactNode }) => (
  <div className="cfg-nome-grupo">
    <h4>{titulo}</h4>
    {children}
  </div>
)

function Palco({ estilo }: Props) {
  const { nome, avatar, cor } = useVisual()
  return (
    <div className="cfg-nome-palco">
      <span className="ficha">Murel+ · liberado no lançamento</span>
      <Amostra estilo={estilo} vivo />
      <div className="cfg-nome-chat" aria-hidden="true">
        <Avatar name={nome} src={avatar} cor={cor} size={30} />
        <p>
          <Amostra estilo={estilo} vivo /> <small>hoje às 21:40</small>
        </p>
        <p>bora uma ranked?</p>
      </div>
    </div>
  )
}

const Prontos = ({ estilo }: Props) => (
  <fieldset className="cfg-nome-grade" aria-label="Estilos prontos">
    {COMBOS_NOME.map((combo) => (
      <button
        key={combo.id}
        type="button"
        className="cfg-nome-item"
        aria-pressed={mesmoEstilo(combo.estilo, estilo)}
        onClick={() => gravar(combo.estilo)}
      >
        <Amostra estilo={combo.estilo} />
        <small>{combo.nome}</small>
      </button>
    ))}
  </fieldset>
)

const Fontes = ({ estilo }: Props) => (
  <Radios rotulo="Fonte do nome" className="cfg-nome-grade">
    {FONTES.map(({ id: fonte, nome, texto }) => (
      <Radio
        key={nome}
        className="cfg-nome-item"
        rotulo={nome}
        title={texto}
        marcado={estilo.fonte === fonte}
        onEscolher={() => gravar(comMudanca(estilo, { fonte }))}
      >
        <Amostra estilo={comMudanca(estilo, { fonte, efeito: undefined })} />
        <small>{nome}</small>
      </Radio>
    ))}
  </Radios>
)

const pintura = (cores: readonly string[]) => (cores.length > 1 ? `linear-gradient(135deg, ${cores.join()})` : cores[0])

function Paletas({ estilo }: Props) {
  const cor = useConfig((c) => c.cor)
  // Remembered while another palette is tried.
  const [ultimoPar, setUltimoPar] = useState(estilo.cores ?? CORES_INICIAIS)
  const cores = estilo.cores ?? ultimoPar
  const [comeco, fim] = cores

  function usarPar(par: Par) {
    setUltimoPar(par)
    gravar(comMudanca(estilo, { paleta: 'personalizada', cores: par }))
  }

  return (
    <>
      <Radios rotulo="Cor do nome" className="cfg-perfil-tintas">
        <Radio
          className="cfg-perfil-tinta"
          style={{ background: 'var(--accent-2)', color: 'var(--bg-0)', textShadow: 'none' }}
          rotulo="Cor padrão"
          title="Padrão — o lilás de sempre"
          marcado={!estilo.paleta}
          onEscolher={() => gravar(comMudanca(estilo, { paleta: undefined }))}
        >
          A
        </Radio>
        {PALETAS_NOME.map(({ id: paleta, nome }) => (
          <Radio
            key={paleta}
            className="cfg-perfil-tinta"
            style={{ background: pintura(coresDoNome({ paleta, cores }, cor) ?? []) }}
            rotulo={nome}
            title={nome}
            marcado={estilo.paleta === paleta}
            onEscolher={() => gravar(comMudanca(estilo, { paleta, cores }))}
          >
            {MARCAS[paleta]}
          </Radio>
        ))}
      </Radios>
      {estilo.cores && (
        <div className="cfg-nome-par">
          <label>
            <input
              type="color"
              aria-label="Cor do começo"
              value={comeco}
              onChange={(e) => usarPar([e.target.value, fim])}
            />
            Começo
          </label>
          <label>
            <input
              type="color"
              aria-label="Cor do fim"
              value={fim}
              onChange={(e) => usarPar([comeco, e.target.value])}
            />
            Fim
          </label>
        </div>
      )}
    </>
  )
}

const Efeitos = ({ estilo }: Props) => (
  <Radios rotulo="Efeito do nome" className="cfg-nome-grade">
    {EFEITOS.map(({ id: efeito, nome, texto, raridade }) => {
      const marca = raridade && RARIDADES_NOME[raridade]
      return (
        <Radio
          key={nome}
          className="cfg-nome-item"
          rotulo={marca ? `${nome}, ${marca.nome}` : nome}
          title={texto}
          marcado={estilo.efeito === efeito}
          onEscolher={() => gravar(comMudanca(estilo, { efeito }))}
        >
          <Amostra estilo={comMudanca(estilo, { efeito })} />
          <small>
            {nome} {marca && <em style={{ color: marca.cor, background: marca.fundo }}>{marca.nome}</em>}
          </small>
        </Radio>
      )
    })}
  </Radios>
)

/** The style of the user's name. Every choice is drawn as their own name wearing it, and moves under the pointer. */
export function EstiloDoNome() {
  const estilo = estiloDoNome(useConfig((c) => c.nomeEstilo))
  const props = { estilo: estilo ?? {} }
  return (
    <>
      <Palco {...props} />
      <Grupo titulo="Prontos para usar">
        <Prontos {...props} />
      </Grupo>
      <Grupo titulo="Fonte">
        <Fontes {...props} />
      </Grupo>
      <Grupo titulo="Cor e degradê">
        <Paletas {...props} />
      </Grupo>
      <Grupo titulo="Efeito">
        <Efeitos {...props} />
      </Grupo>
      {estilo && (
        <Botao tamanho="pequeno" onClick={() => gravar({})}>
          Voltar ao nome comum
        </Botao>
      )}
    </>
  )
}
