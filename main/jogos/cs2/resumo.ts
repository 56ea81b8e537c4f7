// The user's play on the current map, summed round by round.
import {
  type AcumuladoCs2,
  type JogadorCs2,
  type Momento,
  type ResumoCs2,
  type RoundPendente,
  VALOR_DE_ARMADO,
} from '#comum/cs2/aoVivo.ts'
import type { MapaDoPost, RelogioDoPost } from '#comum/cs2/post.ts'

/** In seconds, like the two marks within it. */
const DURACAO_ROUND = 115
const FIM_DO_COMECO = 25
const FIM_DO_MEIO = 75

const ROUND_NOVO: RoundPendente = { abates: 0, cabecas: 0, dano: 0, vivo: true, morreuEm: null, equipouAte: 0 }

export const RESUMO_VAZIO: AcumuladoCs2 = {
  mapa: null,
  rounds: 0,
  abates: 0,
  cabecas: 0,
  dano: 0,
  temDano: false,
  sobreviveu: 0,
  multi: { 2: 0, 3: 0, 4: 0, 5: 0 },
  roundVisto: null,
  mortes: { cedo: 0, meio: 0, tarde: 0 },
  entrouArmado: 0,
  entrouSemArma: 0,
  pendente: ROUND_NOVO,
}

export function momentoDaMorte(faltando: number | null | undefined): Momento | null {
  if (typeof faltando !== 'number' || Number.isNaN(faltando)) return null
  const passou = DURACAO_ROUND - faltando
  if (passou <= FIM_DO_COMECO) return 'cedo'
  return passou <= FIM_DO_MEIO ? 'meio' : 'tarde'
}

const noIntervaloOuNoFim = ({ phase }: MapaDoPost) => phase === 'intermission' || phase === 'gameover'

/** No round is being played: the player's round counters are still those of the one that ended. */
export const entreRounds = (mapa: MapaDoPost, faseDoRound: string | null | undefined): boolean =>
  faseDoRound === 'over' || mapa.phase === 'warmup' || noIntervaloOuNoFim(mapa)

function seguirRound(antes: RoundPendente, eu: JogadorCs2, relogio: RelogioDoPost | null): RoundPendente {
  const agora = relogio?.phase === 'live' ? momentoDaMorte(Number(relogio.phase_ends_in)) : null
  return {
    abates: eu.abatesNoRound,
    cabecas: eu.cabecaNoRound,
    dano: eu.danoNoRound ?? 0,
    vivo: eu.vivo,
    morreuEm: eu.vivo ? null : (antes.morreuEm ?? agora ?? 'meio'),
    equipouAte: Math.max(antes.equipouAte, eu.equipado ?? 0),
  }
}

/** The post that ends a round brings its last kill or death; it can take none back. */
function terminarRound(antes: RoundPendente, eu: JogadorCs2, relogio: RelogioDoPost | null): RoundPendente {
  const fim = seguirRound(antes, { ...eu, vivo: eu.vivo && antes.vivo }, relogio)
  for (const conta of ['abates', 'cabecas', 'dano'] as const) fim[conta] = Math.max(fim[conta], antes[conta])
  return fim
}

function fecharRound(soma: AcumuladoCs2, round: RoundPendente, quantos: number): void {
  soma.rounds += quantos
  soma.abates += round.abates
  soma.cabecas += round.cabecas
  soma.dano += round.dano
  if (round.vivo) soma.sobreviveu++
  else if (round.morreuEm) soma.mortes[round.morreuEm]++
  const multi = ([5, 4, 3, 2] as const).find((abates) => round.abates >= abates)
  if (multi) soma.multi[multi]++
  if (round.equipouAte >= VALOR_DE_ARMADO) soma.entrouArmado++
  else if (round.equipouAte > 0) soma.entrouSemArma++
  soma.pendente = ROUND_NOVO
}

export function acumularResumo(
  anterior: AcumuladoCs2 | null | undefined,
  mapa: MapaDoPost | undefined,
  eu: JogadorCs2 | null,
  relogio: RelogioDoPost | null = null,
  faseDoRound: string | null = null,
): AcumuladoCs2 {
  if (!mapa) return anterior ?? RESUMO_VAZIO
  const [nome, completos] = [mapa.name ?? null, mapa.round ?? 0]
  const mesmaPartida = anterior?.mapa === nome && completos >= (anterior.roundVisto ?? 0)
  // A round that ends with the user dead waits for their return, unless the half ends with it and its verdict is due.
  if (!eu && !(mesmaPartida && noIntervaloOuNoFim(mapa))) return anterior ?? RESUMO_VAZIO

  const soma = structuredClone(mesmaPartida ? anterior : { ...RESUMO_VAZIO, mapa: nome })
  const parado = entreRounds(mapa, faseDoRound)
  const novos = completos - (soma.roundVisto ?? completos)
  if (novos > 0) fecharRound(soma, eu && parado ? terminarRound(soma.pendente, eu, relogio) : soma.pendente, novos)
  soma.roundVisto = completos
  soma.temDano ||= typeof eu?.danoNoRound === 'number'
  if (eu && !parado) soma.pendente = seguirRound(soma.pendente, eu, relogio)
  return soma
}

export function verResumo(acumulado: AcumuladoCs2 | null | undefined): ResumoCs2 | null {
  if (!acumulado?.rounds) return null
  const { rounds, abates, cabecas, dano, temDano, sobreviveu, multi, mortes, entrouArmado, entrouSemArma } = acumulado
  return {
    rounds,
    abates,
    cabecas,
    sobreviveu,
    multi,
    entrouArmado,
    entrouSemArma,
    dano: temDano ? dano : null,
    adr: temDano ? dano / rounds : null,
    hs: abates ? cabecas / abates : 0,
    sobrevivencia: sobreviveu / rounds,
    mortes: { ...mortes, total: rounds - sobreviveu },
  }
}
