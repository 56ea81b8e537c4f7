import { useCallback, useState } from 'react'
import type { Foco, MetaPessoal, Metas } from '#comum/lol/carreira.ts'
import { decimal } from '#comum/numeros.ts'
import { useApi } from '../../../../lib/estado/escopo.ts'
import { textoDaReferencia } from '../../../../lib/jogos/lol/textos.ts'
import { useCarga } from '../../../../lib/pagina/useCarga.ts'
import { Botao } from '../../../base/controles/Botao.tsx'
import { Secao } from '../../kit.tsx'
import './MetasLol.css'

const valor = (n: number, { unidade }: MetaPessoal) => `${decimal(n)}${unidade}`
const chaveDe = ({ campeaoId, rota }: Foco) => `${campeaoId}|${rota}`

/** The recent matches, oldest first. */
function Bolinhas({ meta }: { meta: MetaPessoal }) {
  const { batidas, ultimas } = meta
  if (!ultimas.length) return null
  return (
    <span
      className="lolmetas-bolinhas"
      role="img"
      aria-label={`Bateu a meta em ${batidas} das últimas ${ultimas.length} partidas`}
    >
      {ultimas.toReversed().map((uma, i) => (
        <i
          // biome-ignore lint/suspicious/noArrayIndexKey: a match has nothing but its place here
          key={i}
          data-bateu={uma.bateu || undefined}
          title={`${valor(uma.valor, meta)}${uma.bateu ? ' — bateu' : ''}`}
        />
      ))}
    </span>
  )
}

function Meta({ meta }: { meta: MetaPessoal }) {
  const noNivel = meta.situacao === 'no-nivel'
  const alvo = valor(meta.meta, meta)
  const numeros = {
    Você: valor(meta.atual, meta),
    Meta: noNivel ? `manter ${alvo}` : `${alvo} ${meta.sentido < 0 ? 'ou menos' : 'ou mais'}`,
    ...(typeof meta.referencia === 'number' && { 'High elo': valor(meta.referencia, meta) }),
  }
  return (
    <li className="kit-cartao lolmetas-meta" data-principal={meta.principal || undefined}>
      <header>
        <strong>{meta.nome}</strong>
        <Bolinhas meta={meta} />
      </header>
      <dl>
        {Object.entries(numeros).map(([rotulo, numero]) => (
          <div key={rotulo}>
            <dt>{rotulo}</dt>
            <dd>{numero}</dd>
          </div>
        ))}
      </dl>
      {noNivel && <small>Já no nível do high elo</small>}
    </li>
  )
}

const Lista = ({ metas }: { metas: MetaPessoal[] }) => (
  <ul className="lolmetas-lista">
    {metas.map((meta) => (
      <Meta key={meta.id} meta={meta} />
    ))}
  </ul>
)

function Plano({ plano, onEscolher }: { plano: Metas; onEscolher: (foco: Foco | undefined) => void }) {
  const { foco, referencia, altoElo, opcoes, metas } = plano
  const outras = metas.filter(({ principal }) => !principal)
  return (
    <>
      {foco && (
        <div className="lolmetas-foco">
          <select
            aria-label="Campeão das metas"
            value={chaveDe(foco)}
            onChange={(e) => onEscolher(opcoes.find((opcao) => chaveDe(opcao) === e.target.value))}
          >
            {opcoes.map((opcao) => (
              <option key={chaveDe(opcao)} value={chaveDe(opcao)}>
                {opcao.campeao} · {opcao.nomeRota} ({opcao.partidas})
              </option>
            ))}
          </select>
          <p className="lol-miudo">
            {foco.baseRota
              ? `Poucas partidas de ${foco.campeao}: base nas suas últimas ${foco.partidasBase} de ${foco.nomeRota}.`
              : `Base: suas últimas ${foco.partidasBase} partidas de ${foco.campeao}.`}
          </p>
        </div>
      )}
      <Lista metas={metas.filter(({ principal }) => principal)} />
      {outras.length > 0 && (
        <details className="lolmetas-outras">
          <summary className="kit-dobra">Outras metas ({outras.length})</summary>
          <Lista metas={outras} />
        </details>
      )}
      <p className="lol-miudo">{textoDaReferencia(plano)}</p>
      {referencia && altoElo?.pausada && (
        <p className="lol-miudo">
          {altoElo.motivo === 'chave'
            ? 'A coleta do high elo parou (a Riot recusou a chave do servidor): os números acima param de se atualizar.'
            : 'A coleta do high elo parou por uma falha e tenta de novo em até 1 hora.'}
        </p>
      )}
      {plano.incompleto && (
        <p className="lol-miudo">A Riot pediu calma no meio da busca: algumas partidas recentes ainda não entraram.</p>
      )}
    </>
  )
}

function Poucas({ plano: { minimo, partidas } }: { plano: Metas }) {
  const faltam = minimo - partidas
  return (
    <p className="kit-cartao lol-miudo">
      Jogue mais {faltam} {faltam > 1 ? 'partidas' : 'partida'} de fila com rota (ranqueada ou normal) e as metas
      aparecem aqui.
    </p>
  )
}

export function MetasLol() {
  const api = useApi()
  // Each new record is a new request; an empty one leaves the choice to the service.
  const [escolha, setEscolha] = useState<Partial<Foco>>({})
  const { carregando, dado } = useCarga(useCallback(() => api.lolMetas(escolha), [api, escolha]))
  if (dado?.vinculado === false || dado?.erro === 'indisponivel') return null

  function miolo() {
    if (carregando) {
      return (
        // biome-ignore lint/a11y/noNoninteractiveTabindex: holds the focus of the selector, which is away meanwhile
        <p className="kit-cartao lol-miudo" tabIndex={0}>
          Montando suas metas…
        </p>
      )
    }
    if (dado?.erro || !dado?.metas) {
      return (
        <div className="kit-cartao lolmetas-foco" role="alert">
          {dado?.erro === 'limite' ? 'A Riot pediu para esperar um pouco.' : 'Não consegui montar as metas agora.'}
          <Botao tamanho="pequeno" onClick={() => setEscolha({ ...escolha })}>
            Tentar de novo
          </Botao>
        </div>
      )
    }
    if (dado.metas.status === 'poucas') return <Poucas plano={dado.metas} />
    return <Plano plano={dado.metas} onEscolher={(foco) => setEscolha({ ...foco })} />
  }
  return <Secao titulo="Metas pessoais">{miolo()}</Secao>
}
