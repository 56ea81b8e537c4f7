import type { Carreira, PartidaRecente, PerfilLol as Perfil } from '#comum/lol/carreira.ts'
import { NOME_DA_ROTA } from '#comum/lol/rotas.ts'
import { decimal } from '#comum/numeros.ts'
import { NOME_DO_TIER, SEM_DIVISAO } from '#comum/ranques.ts'
import type { FilaLol } from '#comum/tipos/ranques.ts'
import { useApi } from '../../../../lib/estado/escopo.ts'
import { emLinha, kda, num } from '../../../../lib/jogos/formato.ts'
import { duracao, haQuanto } from '../../../../lib/jogos/lol/textos.ts'
import { useVinculos } from '../../../../lib/jogos/vinculos.ts'
import { plural } from '../../../../lib/pagina/plural.ts'
import { useCarga } from '../../../../lib/pagina/useCarga.ts'
import { Carregando, Falha } from '../../../base/estados/Estado.tsx'
import { tingido } from '../../../perfil/selos/tingido.ts'
import { Cabeca, Selo } from '../../Cabeca.tsx'
import { Num, Nums, Recado, Secao, Vincular } from '../../kit.tsx'
import { useAbrirAnalise } from './useAbrirAnalise.ts'
import './depois.css'

/** The career's own colours, quieter than those of the badges. */
const PATENTE: Record<string, string> = {
  IRON: '#7a7069',
  BRONZE: '#a1714a',
  SILVER: '#9aa6ad',
  GOLD: '#d2a441',
  PLATINUM: '#4fb3a5',
  EMERALD: '#4fa86c',
  DIAMOND: '#6c8fe0',
  MASTER: '#9b6cc7',
  GRANDMASTER: '#d4574f',
  CHALLENGER: '#e0c060',
}
const SEM_PATENTE = '#6b6b78'

const jogos = (n: number) => plural(n, 'jogo', 'jogos')
const nomeDaRota = (chave: string) => Object.values(NOME_DA_ROTA).find((nome) => nome.toUpperCase() === chave) ?? chave
const tomDaTaxa = (taxa: number) => (taxa >= 55 ? 'melhor' : taxa < 45 ? 'pior' : undefined)

function Ranque({ fila, e }: { fila: string; e: FilaLol | null | undefined }) {
  if (!e) return <Num rotulo={fila} valor="—" detalhe="sem partidas nesta fila" />
  const tier = e.tier?.toUpperCase()
  const nome = [NOME_DO_TIER.get(tier) ?? 'Sem ranqueada', !SEM_DIVISAO.has(tier) && e.divisao]
    .filter(Boolean)
    .join(' ')
  return (
    <Num
      rotulo={fila}
      valor={nome}
      detalhe={emLinha(
        `${e.pontos ?? 0} PdL`,
        `${e.vitorias ?? 0}V ${e.derrotas ?? 0}D`,
        typeof e.taxa === 'number' && `${e.taxa}%`,
      )}
      {...tingido(PATENTE[tier] ?? SEM_PATENTE)}
    />
  )
}

function Cabecalho({ riotId, perfil: { carreira, incompleto } }: { riotId: string | undefined; perfil: Perfil }) {
  const { taxa, partidas, vitorias, derrotas, sequencia } = carreira
  const seguidas =
    sequencia &&
    sequencia.quantas >= 2 &&
    `${sequencia.quantas} ${sequencia.venceu ? 'vitórias seguidas' : 'derrotas seguidas'}`
  return (
    <Cabeca
      tom={taxa >= 50 ? 'bom' : 'ruim'}
      figura={
        <Selo>
          <small>vitórias</small>
          <b>{taxa}%</b>
        </Selo>
      }
      titulo={riotId || 'Seu perfil'}
      linha={emLinha(plural(partidas, 'partida guardada', 'partidas guardadas'), `${vitorias}V ${derrotas}D`, seguidas)}
      alerta={incompleto && 'A Riot pediu para esperar: faltam as partidas mais novas.'}
    />
  )
}

function ComoJoga({ c }: { c: Carreira }) {
  const placar = [c.abates, c.mortes, c.assistencias].map(decimal).join(' / ')
  return (
    <Nums>
      <Num rotulo="KDA" valor={decimal(c.kda)} detalhe={`${placar} por partida`} />
      <Num rotulo="Participação em abates" valor={`${c.kp}%`} detalhe="do que o time matou passou por você" />
      <Num
        rotulo="CS por minuto"
        valor={decimal(c.csMin)}
        detalhe={`${Math.round(c.csMin * c.duracaoMin)} numa partida média`}
      />
      <Num rotulo="Dano por minuto" valor={num(c.danoMin)} detalhe="em campeões" />
      <Num rotulo="Visão por minuto" valor={decimal(c.visaoMin)} detalhe="pontuação de visão" />
      <Num rotulo="Ouro por minuto" valor={num(c.ouroMin)} />
      <Num rotulo="Duração média" valor={`${decimal(c.duracaoMin)} min`} />
      <Num rotulo="Mortes por partida" valor={decimal(c.mortes)} tom={c.mortes > 6 ? 'pior' : undefined} />
    </Nums>
  )
}

function Recente({ partida, onAbrir }: { partida: PartidaRecente; onAbrir: () => void }) {
  const { remake, venceu, campeao, fila, csMin, danoMin, duracaoS, quando } = partida
  const linhas = (
    <>
      <strong>{campeao}</strong>
      <small>{emLinha(remake ? 'remake' : venceu ? 'vitória' : 'derrota', fila)}</small>
      <small>{emLinha(kda(partida), `${decimal(csMin)} cs/min`, `${num(danoMin)} dano/min`)}</small>
      <em className="lol-miudo">{emLinha(duracao(duracaoS), haQuanto(quando))}</em>
    </>
  )
  if (remake) return <div className="kit-cartao lolfim-partida">{linhas}</div>
  return (
    <button
      type="button"
      className="kit-cartao lol-tom lolfim-partida"
      data-tom={venceu ? 'bom' : 'ruim'}
      aria-label={`Abrir a análise da partida de ${campeao}`}
      onClick={onAbrir}
    >
      {linhas}
    </button>
  )
}

/** The user's career. `onAbriu` hears that they asked for a match's analysis. */
export function PerfilLol({ onAbriu }: { onAbriu: () => void }) {
  const { carregando, dado, falha, recarregar } = useCarga(useApi().lolPerfil, useVinculos())
  const abrir = useAbrirAnalise()
  if (carregando) return <Carregando texto="Montando o seu perfil…" />
  if (falha) return <Falha texto={falha} onTentar={recarregar} />
  if (dado?.vinculado !== true) {
    return (
      <Vincular
        conta="riot"
        titulo="Vincule a sua conta da Riot em Configurações → Conexões"
        texto="É por ela que o Murel acha as suas partidas."
        botao="Vincular Riot"
      />
    )
  }
  if (!dado.perfil?.partidas) {
    return (
      <Recado>
        Ainda não guardei partidas suas. Jogue uma ranqueada com o Murel aberto — na próxima vez o perfil aparece aqui.
      </Recado>
    )
  }

  const { carreira, elo, rotas, campeoes, colegas, recentes } = dado.perfil
  return (
    <div className="lolfim-perfil">
      <Cabecalho riotId={dado.riotId} perfil={dado.perfil} />
      <Secao titulo="Ranque">
        <Nums>
          <Ranque fila="SoloQ" e={elo?.soloq} />
          <Ranque fila="Flex" e={elo?.flex} />
        </Nums>
      </Secao>
      <Secao titulo="Como você joga">
        <ComoJoga c={carreira} />
      </Secao>
      {rotas.length > 0 && (
        <Secao titulo="Por rota">
          <ul className="kit-fichas">
            {rotas.map(({ rota, partidas, vitorias }) => (
              <li key={rota}>
                <b>{nomeDaRota(rota)}</b> {jogos(partidas)} · {Math.round((100 * vitorias) / (partidas || 1))}%
              </li>
            ))}
          </ul>
        </Secao>
      )}
      <Secao titulo="Campeões">
        <Nums>
          {campeoes.map((c) => (
            <Num
              key={c.campeaoId}
              rotulo={c.campeao}
              valor={`${c.taxa}%`}
              detalhe={emLinha(jogos(c.partidas), `KDA ${decimal(c.kda)}`, `${decimal(c.csMin)} cs/min`)}
              tom={tomDaTaxa(c.taxa)}
            />
          ))}
        </Nums>
      </Secao>
      {colegas.length > 0 && (
        <Secao titulo="Quem joga com você">
          <ul className="kit-fichas">
            {colegas.map(({ puuid, riotId, partidas, taxa, murel }) => (
              <li key={puuid}>
                <b>{murel?.nome || riotId || 'Anônimo'}</b> {partidas} juntos · {taxa}% de vitória{' '}
                {murel && <em>Murel</em>}
              </li>
            ))}
          </ul>
        </Secao>
      )}
      <Secao
        titulo="Últimas partidas"
        extra={<p className="lol-miudo">Clique numa partida para abrir a análise dela.</p>}
      >
        <div className="lolfim-grade">
          {recentes.map((partida) => (
            <Recente
              key={partida.id}
              partida={partida}
              onAbrir={() => {
                abrir(partida.id)
                onAbriu()
              }}
            />
          ))}
        </div>
      </Secao>
    </div>
  )
}
