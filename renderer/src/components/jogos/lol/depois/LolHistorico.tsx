import type { Historico } from '#comum/lol/carreira.ts'
import { decimal } from '#comum/numeros.ts'
import { useApi } from '../../../../lib/estado/escopo.ts'
import { emLinha, kda } from '../../../../lib/jogos/formato.ts'
import { quando, tendencia } from '../../../../lib/jogos/lol/textos.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { useVinculos } from '../../../../lib/jogos/vinculos.ts'
import { useCarga } from '../../../../lib/pagina/useCarga.ts'
import { Botao } from '../../../base/controles/Botao.tsx'
import { Num, Nums, Secao, Vincular } from '../../kit.tsx'
import { IconeCampeao } from '../pecas.tsx'
import { MetasLol } from './MetasLol.tsx'
import { useAbrirAnalise } from './useAbrirAnalise.ts'
import './depois.css'

const DUPLAS_MOSTRADAS = 5

const MEDIAS = [
  ['Nota média', 'nota'],
  ['CS/min', 'csMin'],
  ['KDA', 'kda'],
] as const

function Partidas({ historico }: { historico: Historico }) {
  const abrir = useAbrirAnalise()
  return (
    <>
      <Nums>
        <Num rotulo="Partidas" valor={historico.partidas} detalhe={`${historico.vitorias} vitórias`} />
        {MEDIAS.map(([rotulo, campo]) => (
          <Num
            key={campo}
            rotulo={rotulo}
            valor={decimal(historico.media?.[campo] ?? '—')}
            detalhe={tendencia(historico.tendencia?.[campo])}
          />
        ))}
      </Nums>
      <div className="lolfim-lista">
        {historico.ultimas.map((partida) => {
          const { id, venceu, campeao, campeaoId, nomeFila, inicio, letra = '—' } = partida
          return (
            <button
              key={id}
              type="button"
              className="kit-cartao lol-tom lolfim-partida lolfim-linha"
              data-tom={venceu ? 'bom' : 'ruim'}
              aria-label={`${venceu ? 'Vitória' : 'Derrota'} de ${campeao}, nota ${letra}. Abrir análise`}
              onClick={() => abrir(id)}
            >
              <IconeCampeao id={campeaoId} nome={campeao} />
              <span>
                <strong>{campeao}</strong>
                <small>{emLinha(nomeFila, quando(inicio))}</small>
              </span>
              <span className="lolfim-kda">{kda(partida)}</span>
              <b className="lol-tom" data-tom={letra}>
                {letra}
              </b>
            </button>
          )
        })}
      </div>
    </>
  )
}

export function LolHistorico() {
  const api = useApi()
  const { carregando, dado } = useCarga(api.lolHistorico, useVinculos())
  const duplas = useCarga(api.lolGrupo).dado?.duplas.slice(0, DUPLAS_MOSTRADAS) ?? []
  const analisarUltima = useTracker((t) => t.analisarUltima)
  if (carregando) return null
  if (dado?.vinculado === false) {
    return (
      <Vincular
        conta="riot"
        titulo="Vincule sua conta da Riot para ver sua evolução"
        texto="Configurações → Conexões → Meu elo no League."
        botao="Vincular Riot"
      />
    )
  }
  const analisar = (
    <Botao tamanho="pequeno" onClick={analisarUltima}>
      Analisar a última partida
    </Botao>
  )
  return (
    <>
      <MetasLol />
      <Secao titulo="Suas partidas analisadas" extra={analisar}>
        {dado?.historico?.partidas ? (
          <Partidas historico={dado.historico} />
        ) : (
          <p className="kit-cartao lol-miudo">
            Quando uma partida termina com o Murel aberto, a análise aparece aqui sozinha.
          </p>
        )}
      </Secao>
      {duplas.length > 0 && (
        <Secao titulo="Duplas do grupo">
          <ul className="kit-fichas">
            {duplas.map(({ nomes, exibicoes, taxa, partidas }) => (
              <li key={nomes.join()}>
                {(exibicoes ?? nomes).join(' + ')} <b>{taxa}%</b> em {partidas}
              </li>
            ))}
          </ul>
        </Secao>
      )}
    </>
  )
}
