// Who stands against whom.
import type { JogadorAoVivo, PartidaLolAoVivo } from '#comum/lol/partida.ts'
import type { ChancesDeRota, Tabela } from '#comum/lol/patch.ts'
import { NOME_DA_ROTA, ROTAS, type Rota, rotaDoCliente } from '#comum/lol/rotas.ts'

type Designacao = Partial<Record<Rota, number>> & { confianca: number }

const permutacoes = <T>(lista: T[]): T[][] =>
  lista.length
    ? lista.flatMap((primeiro, i) => permutacoes(lista.toSpliced(i, 1)).map((resto) => [primeiro, ...resto]))
    : [[]]

/** The likeliest lanes of five champions: the client doesn't tell those of the other team. */
export function designarRotas(championIds: (number | null)[], probabilidades: ChancesDeRota): Designacao | null {
  const ids = championIds.flatMap((id) => id || []).slice(0, ROTAS.length)
  if (ids.length < ROTAS.length || !ids.every((id) => probabilidades[id])) return null
  let melhor = { ordem: ids, nota: -1 }
  for (const ordem of permutacoes(ids)) {
    const nota = ROTAS.reduce((soma, rota, i) => soma + (probabilidades[ordem[i] ?? 0]?.[rota] ?? 0), 0)
    if (nota > melhor.nota) melhor = { ordem, nota }
  }
  return {
    ...Object.fromEntries(ROTAS.map((rota, i) => [rota, melhor.ordem[i]])),
    confianca: melhor.nota / ROTAS.length,
  }
}

/** What is known of a player, from the service's roster or from the live game. */
interface Escalado {
  aliado: boolean
  riotId?: string | null | undefined
  championId?: number
  campeaoNome?: string
  posicaoCrua?: string | null | undefined
}

const unico = <T>(lista: T[]) => (lista.length === 1 ? lista[0] : undefined) ?? null

export function jogadorAoVivo(
  jogador: Escalado,
  aoVivo: PartidaLolAoVivo | null,
  tabela: Tabela | null,
): JogadorAoVivo | null {
  const doLado = aoVivo?.jogadores.filter(({ aliado }) => aliado === jogador.aliado) ?? []
  const nome = jogador.campeaoNome ?? tabela?.campeoes[jogador.championId ?? 0]?.nome
  return (
    doLado.find(({ riotId }) => riotId && riotId === jogador.riotId) ??
    unico(doLado.filter(({ campeao }) => campeao === nome))
  )
}

/** A lane knows its player only when nobody else of that side claims it. */
export function confrontosPorRota<J extends Escalado>(
  jogadores: J[],
  aoVivo: PartidaLolAoVivo | null,
  tabela: Tabela | null,
) {
  function separar(doLado: J[]) {
    const porRota = Map.groupBy(doLado, (j) =>
      rotaDoCliente(jogadorAoVivo(j, aoVivo, tabela)?.posicaoCrua || j.posicaoCrua),
    )
    const disputadas = [...porRota].flatMap(([rota, grupo]) => (rota && grupo.length > 1 ? grupo : []))
    return {
      de: (rota: Rota) => unico(porRota.get(rota) ?? []),
      semRota: [...(porRota.get(null) ?? []), ...disputadas],
    }
  }
  const [nos, eles] = [separar(jogadores.filter((j) => j.aliado)), separar(jogadores.filter((j) => !j.aliado))]
  const linhas = ROTAS.map((rota) => ({ rota, nome: NOME_DA_ROTA[rota], aliado: nos.de(rota), inimigo: eles.de(rota) }))
  return {
    linhas: linhas.filter(({ aliado, inimigo }) => aliado || inimigo),
    semRota: { aliados: nos.semRota, inimigos: eles.semRota },
  }
}

export function adversarioDaRota({ jogadores }: PartidaLolAoVivo): JogadorAoVivo | null {
  const minha = rotaDoCliente(jogadores.find(({ eu }) => eu)?.posicaoCrua)
  const naRota = jogadores.filter(({ posicaoCrua }) => minha && rotaDoCliente(posicaoCrua) === minha)
  return unico(naRota.filter(({ aliado }) => aliado)) && unico(naRota.filter(({ aliado }) => !aliado))
}
