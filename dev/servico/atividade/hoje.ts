import type { Hoje } from '#comum/tipos/atividade.ts'
import { campeaoDe } from '../../fora/lol/campeoes.ts'
import type { Pecas } from '../pecas.ts'
import { relogio } from '../relogio.ts'

const MINUTO_MS = 60_000
export const DIA_MS = 86_400_000
export const DIAS_LEMBRADOS = 30

/** A minute that was begun counts, or a short call would be no call. */
export const emMinutos = (ms: number): number => Math.ceil(ms / MINUTO_MS)

function lolDe({ jogos, riot }: Pecas, conta: string, desde: number): Hoje['lol'] {
  const { riotId } = jogos.ler(conta)
  if (!riotId) return undefined
  const minhas = riot
    .partidasDe(riotId)
    .filter(({ inicio }) => inicio >= desde)
    .flatMap(({ jogadores, vencedor }) =>
      jogadores.filter((j) => j.riotId === riotId).map((eu) => ({ ...eu, venceu: eu.time === vencedor })),
    )
  const razao = (eu: (typeof minhas)[number]) => (eu.abates + eu.assistencias) / (eu.mortes || 1)
  const [melhor] = minhas.toSorted((a, b) => razao(b) - razao(a))
  return {
    partidas: minhas.length,
    vitorias: minhas.filter(({ venceu }) => venceu).length,
    melhor: melhor && {
      campeao: campeaoDe(melhor.campeaoId).nome,
      kda: `${melhor.abates}/${melhor.mortes}/${melhor.assistencias}`,
    },
  }
}

/** The account's day, from its own midnight until now. */
export function diaDe(pecas: Pecas, conta: string, desde: number): Hoje {
  const { banco, pessoas } = pecas
  const somar = (tipo: string) =>
    banco.todos<{ valor: string; ms: number }>(
      `SELECT valor, sum(ate - max(em, ?1)) AS ms FROM trecho WHERE conta = ?2 AND tipo = ?3 AND ate > max(em, ?1)
       GROUP BY valor ORDER BY ms DESC`,
      desde,
      conta,
      tipo,
    )
  const canais = somar('voz').map(({ valor, ms }) => ({ canal: valor, minutos: emMinutos(ms) }))
  const com = banco.todos<{ quem: string; ms: number }>(
    `SELECT outro.conta AS quem, sum(min(eu.ate, outro.ate) - max(eu.em, outro.em, ?1)) AS ms
     FROM trecho eu JOIN trecho outro USING (tipo, valor)
     WHERE eu.conta = ?2 AND outro.conta <> ?2 AND tipo = 'voz' AND min(eu.ate, outro.ate) > max(eu.em, outro.em, ?1)
     GROUP BY quem ORDER BY ms DESC`,
    desde,
    conta,
  )
  const mensagens = banco.um<Hoje['mensagens']>(
    `SELECT count(*) - count(conversa.id) AS servidor, count(conversa.id) AS privado
     FROM mensagem LEFT JOIN conversa ON conversa.id = sala
     WHERE autor = ? AND ts >= ? AND mensagem.tipo NOT IN ('entrada', 'evento', 'evento-aviso')`,
    conta,
    desde,
  )
  // The mean of the earlier days on which there was a call.
  const usual = banco.um<{ ms: number | null }>(
    `SELECT avg(ms) AS ms FROM (
       SELECT sum(min(ate, ?1) - em) AS ms FROM trecho WHERE conta = ?2 AND tipo = 'voz' AND em < ?1 AND em >= ?3
       GROUP BY CAST((?1 - em - 1) / ${DIA_MS} AS INTEGER))`,
    desde,
    conta,
    desde - DIAS_LEMBRADOS * DIA_MS,
  )?.ms

  return {
    voz: { minutos: canais.reduce((soma, { minutos }) => soma + minutos, 0), canais },
    jogos: somar('jogo').map(({ valor, ms }) => ({ jogo: valor, minutos: emMinutos(ms) })),
    mensagens: mensagens ?? { servidor: 0, privado: 0 },
    lol: lolDe(pecas, conta, desde),
    com: com.map(({ quem, ms }) => ({ quem, nome: pessoas.nome(quem), minutos: emMinutos(ms) })),
    normal: usual ? { vozPorDia: emMinutos(usual) } : undefined,
    ate: relogio.agora(),
  }
}
