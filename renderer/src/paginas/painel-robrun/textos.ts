import { decimal } from '#comum/numeros.ts'
import { brl, contado, inteiro, moeda } from '#comum/robrun/formato.ts'
import type { DadosRobrun, EstadoPainelRobrun } from '#comum/robrun/painel.ts'

/** "$ 1,5M", "$ 12k", "$ 800". */
export function moedaCurta(valor: number): string {
  const n = inteiro(valor)
  if (n >= 1_000_000) return `$ ${decimal((n / 1_000_000).toFixed(1))}M`
  return n >= 1000 ? `$ ${Math.round(n / 1000)}k` : `$ ${n}`
}

/** "01:05", "1:02:05". */
export function relogio(ms: number): string {
  const segundos = Math.max(0, Math.floor(ms / 1000))
  const horas = Math.floor(segundos / 3600)
  const resto = [Math.floor(segundos / 60) % 60, segundos % 60].map((n) => String(n).padStart(2, '0')).join(':')
  return horas ? `${horas}:${resto}` : resto
}

function ultimaCorrida({ ultimo, horasSteam }: DadosRobrun): string {
  if (ultimo?.extraiu) return `Último: +${moedaCurta(ultimo.dinheiro)} (${ultimo.kills}K)`
  if (ultimo) return `Última run: abatido (${ultimo.kills}K)`
  return horasSteam === null ? 'Pronto para o saque' : `${decimal(horasSteam)}h na Steam`
}

/** Until the first state arrives. */
export const PRIMEIROS_TEXTOS = {
  tecla: 'mostrar/sumir',
  recorde: '',
  dinheiro: '$ 0',
  media: 'Média $ 0 / saque',
  ultima: 'Aguardando próximo saque',
  kills: '0',
  kd: 'K/D 0,00',
  mortes: '0',
  partidas: '0 runs',
  saques: '0',
  taxa: 0,
}
export type Textos = typeof PRIMEIROS_TEXTOS

export const textosDe = ({ dados, modo }: EstadoPainelRobrun): Textos => ({
  tecla: modo === 'segurar' ? 'segure' : 'esconde',
  recorde: dados.maiorSaque > 0 ? `RECORDE ${moedaCurta(dados.maiorSaque)}` : '',
  dinheiro: moeda(dados.dinheiro),
  media: `Média ${moedaCurta(dados.mediaPorSaque)}/saque`,
  ultima: ultimaCorrida(dados),
  kills: brl(dados.kills),
  kd: `K/D ${decimal(dados.kd)}`,
  mortes: brl(dados.mortes),
  partidas: contado(dados.partidas, 'run'),
  saques: brl(dados.saques),
  taxa: Math.min(100, Math.max(0, dados.taxaExtracao)),
})
