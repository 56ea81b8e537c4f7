// A match held against the user's career, and against itself.
import type { Como, JogadorCs2, Lado, ResumoCs2, RoundCs2 } from '#comum/cs2/aoVivo.ts'
import type { CarreiraCs2 } from '#comum/cs2/leetify.ts'
import type { Dica } from '../dica.ts'
import { umaCasa } from './formato.ts'
import { ehNumero, ondeMorre } from './leitura.ts'

const ROUNDS_PARA_O_VEREDITO = 5
const ROUNDS_PARA_PADROES = 6
const ROUNDS_POR_TEMPO = 12

type Talvez = number | null | undefined
type Tom = 'acima' | 'abaixo' | 'igual'

interface Razao {
  partida: number
  carreira: number
  razao: number
  tom: Tom
}

export function comparar(partida: Talvez, carreira: Talvez, { folga = 0.08 } = {}): Razao | null {
  if (!ehNumero(partida) || !ehNumero(carreira) || carreira === 0) return null
  const razao = partida / carreira
  if (razao >= 1 + folga) return { partida, carreira, razao, tom: 'acima' }
  return { partida, carreira, razao, tom: razao <= 1 - folga ? 'abaixo' : 'igual' }
}

export interface Comparacao {
  tom: 'igual' | 'bom' | 'ruim'
  texto: string
}

/** Both values must be on one scale: a match's fractions become percentages first. */
export function contra(partida: Talvez, media: Talvez, { melhorMenor = false, margem = 0.05 } = {}): Comparacao | null {
  if (typeof partida !== 'number' || !media) return null
  const dif = partida - media
  if (Math.abs(dif) <= Math.abs(media) * margem) return { tom: 'igual', texto: 'como sempre' }
  const quanto = umaCasa(Math.abs(dif))
  return dif < 0 === melhorMenor
    ? { tom: 'bom', texto: `melhor que o seu normal (${quanto})` }
    : { tom: 'ruim', texto: `pior que o seu normal (${quanto})` }
}

/** The share of headshots as the career has it; without a kill there is none. */
export const naCabeca = ({ abates, hs }: ResumoCs2): number | null => (abates ? hs * 100 : null)

export const somaDeMultis = ({ multi }: ResumoCs2): number => multi[2] + multi[3] + multi[4] + multi[5]

function doSaldo(kd: number): string {
  if (kd >= 1.3) return 'Partida sua.'
  if (kd >= 1) return 'Partida equilibrada, com você por cima.'
  return kd >= 0.8 ? 'Partida difícil, e você segurou.' : 'Partida dura.'
}

function doDano(dano: number, adr: Razao | null): string {
  const fez = `Você fez ${umaCasa(dano)} de dano por round`
  if (!adr) return `${fez}.`
  const normal = umaCasa(adr.carreira)
  return {
    acima: `${fez}, acima dos ${normal} do seu normal.`,
    abaixo: `${fez}, abaixo dos ${normal} do seu normal — faltou impacto.`,
    igual: `${fez}, na média do seu normal.`,
  }[adr.tom]
}

function daMira({ partida, carreira, tom }: Razao): string {
  const numeros = `${Math.round(partida)}% na cabeça contra ${Math.round(carreira)}% de costume.`
  return { acima: `A mira respondeu: ${numeros}`, abaixo: `A mira ficou devendo: ${numeros}`, igual: '' }[tom]
}

function dasMortes({ mortes }: ResumoCs2): string | null {
  const onde = ondeMorre(mortes)
  if (onde === 'cedo') {
    return `Metade das suas mortes foi no começo do round (${mortes.cedo} de ${mortes.total}): você está tomando o primeiro duelo sozinho.`
  }
  return (
    onde &&
    `Você chegou vivo ao fim de quase todos os rounds e perdeu lá (${mortes.tarde} de ${mortes.total} mortes): o problema está no duelo decisivo, não na entrada.`
  )
}

/** The paragraph of half-time and of the end. */
export function comoFoi(
  resumo: ResumoCs2 | null,
  carreira: CarreiraCs2 = {},
  eu?: Pick<JogadorCs2, 'abates' | 'mortes'> | null,
) {
  if (!resumo || resumo.rounds < ROUNDS_PARA_O_VEREDITO) return null
  const adr = comparar(resumo.adr, carreira.dpr)
  const hs = comparar(naCabeca(resumo), carreira.accuracy_head)
  const multis = somaDeMultis(resumo)
  const frases = [
    eu?.mortes && doSaldo(eu.abates / eu.mortes),
    resumo.adr && doDano(resumo.adr, adr),
    hs && daMira(hs),
    dasMortes(resumo),
    multis >= 3 && `${multis} rounds com dois ou mais abates — quando você abre, abre grande.`,
  ]
  const quantas = (tom: Tom) => [adr, hs].filter((uma) => uma?.tom === tom).length
  const saldo = quantas('acima') - quantas('abaixo')
  const tom: Tom = saldo === 0 ? 'igual' : saldo > 0 ? 'acima' : 'abaixo'
  return { texto: frases.filter(Boolean).join(' '), tom, comparacoes: { adr, hs } }
}

export type Padrao = Omit<Dica, 'peso'>
type Decidido = Pick<RoundCs2, 'meu' | 'como'>

const contar = (rounds: Decidido[], meu: boolean, como?: Como) =>
  rounds.filter((round) => round.meu === meu && (!como || round.como === como)).length

function maiorSequenciaPerdida(rounds: Decidido[]): number {
  let [maior, atual] = [0, 0]
  for (const { meu } of rounds) {
    atual = meu ? 0 : atual + 1
    maior = Math.max(maior, atual)
  }
  return maior
}

const decididos = (rounds: Decidido[]) => rounds.filter(({ meu }) => typeof meu === 'boolean')

/** A half may end early: `ritmo` is what its wins would be in a whole one. */
function lerMetade(rounds: Decidido[]) {
  const [vitorias, total] = [contar(rounds, true), decididos(rounds).length]
  const texto = total < ROUNDS_POR_TEMPO ? `${vitorias} de ${total}` : `${vitorias}`
  return { total, ritmo: (ROUNDS_POR_TEMPO * vitorias) / total, texto }
}

export function padroes(todos: Decidido[], lado?: Lado | null): Padrao[] {
  const rounds = decididos(todos)
  if (rounds.length < ROUNDS_PARA_PADROES) return []
  const [bomba, eliminacao] = [contar(rounds, true, 'bomba'), contar(rounds, true, 'eliminação')]
  const [tempo, desarme] = [contar(rounds, false, 'tempo'), contar(rounds, false, 'desarme')]
  const sequencia = maiorSequenciaPerdida(rounds)
  // Overtime is neither.
  const primeira = lerMetade(todos.slice(0, ROUNDS_POR_TEMPO))
  const segunda = lerMetade(todos.slice(ROUNDS_POR_TEMPO, 2 * ROUNDS_POR_TEMPO))
  const venceuBastante = bomba + eliminacao >= 4
  return [
    venceuBastante &&
      bomba >= 2 * eliminacao && {
        chave: 'planta',
        titulo: 'Plantar está ganhando os rounds de vocês',
        texto: `${bomba} das vitórias vieram da bomba e só ${eliminacao} de eliminar todo mundo. Insistam em chegar ao site com tempo, mesmo sem abrir o duelo.`,
      },
    venceuBastante &&
      eliminacao >= 3 * bomba && {
        chave: 'sem-planta',
        titulo: 'Vocês vencem matando, não plantando',
        texto: `${eliminacao} vitórias por eliminação contra ${bomba} com bomba. Funciona, mas depende de ganhar todos os duelos — um round ruim de mira vira derrota.`,
      },
    tempo >= 3 && {
      chave: 'tempo',
      titulo: `${tempo} rounds perdidos no relógio`,
      texto:
        'Decidir tarde é o mesmo que não decidir. Combinem o lado antes do meio do round — depois disso não dá tempo de executar.',
    },
    desarme >= 3 && {
      chave: 'pos-plant',
      titulo: `${desarme} bombas desarmadas em cima de vocês`,
      texto:
        'O problema não é entrar, é segurar depois. Plantem em posição que dê para cobrir de dois ângulos, e guardem utilitário para o retake.',
    },
    sequencia >= 4 && {
      chave: 'sequencia',
      titulo: `${sequencia} rounds perdidos seguidos em algum momento`,
      texto:
        'Uma sequência dessas quase nunca é mira: é o outro time tendo lido o que vocês fazem. Trocar o primeiro movimento do round quebra a leitura.',
    },
    lado &&
      Math.min(primeira.total, segunda.total) >= ROUNDS_PARA_PADROES &&
      Math.abs(primeira.ritmo - segunda.ritmo) >= 4 && {
        chave: 'metade',
        titulo: `O ${primeira.ritmo > segunda.ritmo ? 'primeiro' : 'segundo'} tempo foi muito melhor`,
        texto: `${primeira.texto} rounds na primeira metade contra ${segunda.texto} na segunda. Vale olhar o que mudou na troca de lado — postura, economia ou as posições de cada um.`,
      },
  ].flatMap((padrao) => padrao || [])
}
