// The words and numbers of the League screens.

import type { Metas } from '#comum/lol/carreira.ts'
import { decimal } from '#comum/numeros.ts'
import { horaDoServico } from '../../estado/horaDoServico.ts'
import { num } from '../formato.ts'

const HORA_MS = 3_600_000

export const milhar = (n: number): string => (Math.abs(n) >= 1000 ? `${decimal((n / 1000).toFixed(1))} mil` : String(n))

export const comSinal = (n: number): string => `${n > 0 ? '+' : ''}${milhar(n)}`

export function duracao(segundos: number): string {
  const inteiros = Math.round(segundos)
  return `${Math.floor(inteiros / 60)}:${String(inteiros % 60).padStart(2, '0')}`
}

export function pontosDeMaestria(pontos: number): string {
  if (pontos >= 1e6) return `${(pontos / 1e6).toFixed(1)} mi`
  return pontos >= 1000 ? `${Math.round(pontos / 1000)} mil` : String(pontos)
}

/** In whole days, as the analysis and the history count. */
export function quando(momento: number | undefined): string {
  if (!momento) return ''
  const dias = Math.floor((horaDoServico() - momento) / (24 * HORA_MS))
  if (dias <= 0) return 'hoje'
  return dias === 1 ? 'ontem' : `há ${dias} dias`
}

/** To the hour, as the career counts. */
export function haQuanto(momento: number | undefined): string {
  if (!momento) return ''
  const horas = Math.round((horaDoServico() - momento) / HORA_MS)
  if (horas < 1) return 'agora há pouco'
  if (horas < 24) return `há ${horas}h`
  const dias = Math.round(horas / 24)
  return dias === 1 ? 'há 1 dia' : `há ${dias} dias`
}

export function tendencia(mudanca: number | null | undefined): string {
  if (typeof mudanca !== 'number') return 'poucas partidas ainda'
  return mudanca ? `${mudanca > 0 ? '▲' : '▼'} ${decimal(Math.abs(mudanca))} nas recentes` : 'estável'
}

function porQueSemReferencia({ altoElo, foco }: Metas) {
  if (altoElo?.motivo === 'chave') {
    return 'A coleta do high elo está parada: a Riot recusou a chave do servidor (a de desenvolvimento expira a cada 24 h).'
  }
  if (altoElo?.pausada) return 'A coleta do high elo está parada por uma falha e tenta de novo em até 1 hora.'
  if (!altoElo?.partidas) return 'A referência do high elo ainda está sendo montada.'
  return `O high elo já tem ${num(altoElo.partidas)} partidas coletadas, mas ainda poucas de ${foco?.nomeRota}.`
}

export function textoDaReferencia(metas: Metas): string {
  const { referencia, foco } = metas
  if (!referencia) return `${porQueSemReferencia(metas)} Por enquanto, a meta é ficar 10% melhor que a sua média.`
  return referencia.de === 'campeao'
    ? `High elo: mediana de ${referencia.partidas} partidas de ${foco?.campeao} (${foco?.nomeRota}) em Challenger e Grão-Mestre do BR, últimos 14 dias.`
    : `High elo: mediana de ${referencia.partidas} partidas de ${foco?.nomeRota} em Challenger e Grão-Mestre — ${foco?.campeao} ainda aparece pouco lá em cima.`
}
