// A running match. Friends send theirs too, so it has a form: one that doesn't fit is dropped whole.
import * as v from 'valibot'
import { cheio, finito, pontuacao } from '../limpeza.ts'

/** Names and ids. */
const curto = v.pipe(v.string(), v.maxLength(200))
const textoOuNulo = v.nullable(curto)
/** More than any mode has. */
const MAIS_JOGADORES = 32
const MAIS_ITENS = 32
const MAIS_EVENTOS = 5000

/** Written as it is. */
const contado = v.pipe(pontuacao, v.transform(Math.round))

const lado = v.picklist(['ORDER', 'CHAOS'])
export type Lado = v.InferOutput<typeof lado>

const jogador = v.object({
  riotId: textoOuNulo,
  /** As the game shows it, in its language. */
  campeao: curto,
  /** The champion's internal name. */
  chave: textoOuNulo,
  time: lado,
  /** The lane's shown name. */
  rota: textoOuNulo,
  posicaoCrua: textoOuNulo,
  nivel: contado,
  morto: v.boolean(),
  /** Seconds. */
  voltaEm: contado,
  abates: contado,
  mortes: contado,
  assistencias: contado,
  cs: contado,
  visao: finito,
  itens: v.pipe(v.array(finito), v.maxLength(MAIS_ITENS)),
  aliado: v.boolean(),
  eu: v.boolean(),
})
export type JogadorAoVivo = v.InferOutput<typeof jogador>

const evento = v.object({
  nome: curto,
  /** Seconds of game. */
  em: finito,
  quem: textoOuNulo,
  tipo: textoOuNulo,
  /** The structure that fell. */
  alvo: textoOuNulo,
})
export type EventoLol = v.InferOutput<typeof evento>

export const partidaLolAoVivo = v.object({
  /** The same for the whole match, and for all who play it. */
  id: cheio,
  /** Seconds. */
  tempo: finito,
  modo: textoOuNulo,
  mapa: v.nullable(finito),
  jogadores: v.pipe(v.array(jogador), v.nonEmpty(), v.maxLength(MAIS_JOGADORES)),
  meuTime: lado,
  eu: v.object({
    ouro: finito,
    nivel: v.nullable(finito),
    armadura: finito,
    resistenciaMagica: finito,
    vidaMax: finito,
    danoDeAtaque: finito,
    poderDeHabilidade: finito,
    penetracaoArmadura: finito,
    /** What happens to the target's resistance, in percent: -35 is 35 % of penetration. */
    penetracaoArmaduraPct: finito,
    penetracaoMagica: finito,
    penetracaoMagicaPct: finito,
  }),
  eventos: v.pipe(v.array(evento), v.maxLength(MAIS_EVENTOS)),
})
export type PartidaLolAoVivo = v.InferOutput<typeof partidaLolAoVivo>

export const partidaDoGrupo = v.object({ id: cheio, dono: v.nullish(curto), estado: partidaLolAoVivo })
export type PartidaDoGrupo = v.InferOutput<typeof partidaDoGrupo>

/** A Riot ID without its tag. */
export const semTag = (riotId: string | null | undefined): string | null => riotId?.split('#')[0] || null
