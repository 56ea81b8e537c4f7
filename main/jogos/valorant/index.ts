import { type PerfilValorantLocal, RIOT_CALADA } from '#comum/tipos/valorant.ts'
import { obterCatalogoValorant } from './catalogo.ts'
import { descobrirShardPeloLog, lerLockfileRiot, lerSessao } from './maquina.ts'
import { partidaDe, ranqueDe } from './resumo.ts'
import { dadosDoJogador } from './riot.ts'

/** The profile of whoever is signed in to the Riot Client on this machine. */
export async function lerDadosValorantLocal(): Promise<PerfilValorantLocal> {
  const lockfile = await lerLockfileRiot()
  if (!lockfile) return { disponivel: false, motivo: 'Riot Client fechado' }
  const sessao = await lerSessao(lockfile)
  if (!sessao) return { disponivel: false, motivo: 'Sessão da Riot não iniciada' }

  const [{ regiao, shard }, catalogo] = await Promise.all([descobrirShardPeloLog(), obterCatalogoValorant()])
  const riot = dadosDoJogador(shard, sessao, catalogo.riotClientVersion)
  const [riotId, temporadas, atualizacoes, nivel, cardUuid] = await Promise.all([
    sessao.riotId ?? riot.riotId(),
    riot.temporadas(),
    riot.atualizacoes(),
    riot.nivel(),
    riot.cartao(),
  ])
  if (!riotId) return { disponivel: false, motivo: 'Riot ID ainda não disponível no cliente' }

  const detalhes = temporadas && atualizacoes && (await riot.partidas())
  // A profile replaces the stored one whole: half an answer would take away a rank or the matches.
  if (!detalhes) return { disponivel: false, motivo: RIOT_CALADA }

  const { puuid } = sessao
  const agora = Date.now()
  const partidas = detalhes.flatMap((p) => partidaDe(p, { puuid, catalogo, atualizacoes, agora }) ?? [])
  const ranque = ranqueDe(atualizacoes, temporadas)
  return {
    disponivel: true,
    perfil: { puuid, riotId, regiao, nivel, cardUuid, ...ranque, partidas, atualizadoEm: agora },
  }
}
