// The coach of a live match.
import { type EstadoCs2, type Lado, type ResumoCs2, type StatusCs2AoVivo, VALOR_DE_ARMADO } from '#comum/cs2/aoVivo.ts'
import type { CarreiraCs2, PerfilCs2 } from '#comum/cs2/leetify.ts'
import type { Dica } from '../dica.ts'
import { kda } from '../formato.ts'

const MAIS_DICAS = 4
const ROUND_DA_TROCA = 13
/** One point on the scale that is shown, less what subtracting two decimals may lose. */
const DIFERENCA_NITIDA = 0.01 - 1e-9
/** Percentages of duels and trades. */
const [FRACO, FORTE] = [45, 55]
/** In the game's money. */
const [ECO, COMPRA_CHEIA, UTILITARIO_PERDIDO] = [2000, 4000, 100]

export const ehNumero = (valor: unknown): valor is number => Number.isFinite(valor)

const trocouDeLado = (round: number) => round === ROUND_DA_TROCA
const ehPistola = (round: number) => round === 1 || trocouDeLado(round)
const quemPlantou = (lado: Lado | null) => lado && (lado === 'TR' ? 'nos' : 'eles')

const dica = (chave: string, peso: number, titulo: string, texto: string): Dica => ({ chave, peso, titulo, texto })

export function ladoForte(rating: PerfilCs2['rating']) {
  const [ct, tr] = [rating?.ct_leetify, rating?.t_leetify]
  if (!ehNumero(ct) || !ehNumero(tr)) return null
  const dif = Math.abs(ct - tr)
  const melhor: Lado = ct >= tr ? 'CT' : 'TR'
  return { melhor, ct, tr, dif, nítida: dif >= DIFERENCA_NITIDA }
}

/** The end of the round where at least half of the deaths fall, once there are enough to tell. */
export function ondeMorre({ cedo, tarde, total }: ResumoCs2['mortes']): 'cedo' | 'tarde' | null {
  if (total < 4) return null
  if (cedo >= total / 2) return 'cedo'
  return tarde >= total / 2 ? 'tarde' : null
}

function doAquecimento({ preaim }: CarreiraCs2) {
  const texto =
    ehNumero(preaim) && preaim
      ? `A sua mira prévia é de ${preaim.toFixed(1)}° — quanto menor, menos você corrige no tiro. Use o aquecimento para ela, não para trocar skin.`
      : 'Use o aquecimento para a mira, não para trocar skin.'
  return dica('aquecimento', 60, 'Aquecimento', texto)
}

function doJogador({ eu }: EstadoCs2, { utility_on_death_avg: perdido }: CarreiraCs2) {
  if (!eu) return null
  if (eu.vivo) {
    const texto =
      'Você está com a vantagem numérica. Jogue o tempo a seu favor: quem está ganhando não precisa do duelo.'
    return eu.abatesNoRound >= 2 ? dica('quente', 85, `${eu.abatesNoRound} no round`, texto) : null
  }
  const texto =
    ehNumero(perdido) && perdido > UTILITARIO_PERDIDO
      ? `Você morre com $${Math.round(perdido)} de utilitário na mão, em média. Fumaça e flash guardadas valem zero — gaste antes de entrar.`
      : 'Olhe de onde veio o tiro antes de trocar de câmera: é a informação que o seu time ainda não tem.'
  return dica('morto', 70, 'Você caiu', texto)
}

function daEconomia({ eu, round }: EstadoCs2) {
  if (!eu || eu.dinheiro === null || round?.fase !== 'freezetime') return null
  const { dinheiro } = eu
  if ((eu.equipado ?? 0) >= VALOR_DE_ARMADO) {
    const texto = `Sobrou do round passado. Com $${dinheiro} dá para completar o utilitário em vez de trocar de arma — e o time economiza junto.`
    return dinheiro < VALOR_DE_ARMADO ? dica('guardou', 72, 'Você já tem arma', texto) : null
  }
  if (dinheiro < ECO) {
    const texto =
      'Não compre sozinho. Um rifle isolado morre e vira arma do outro time; junte e comprem no mesmo round.'
    return dica('eco', 90, `Eco — $${dinheiro}`, texto)
  }
  const texto = 'Dá para uma arma OU para o utilitário completo. Com o time em eco, o utilitário rende mais que a arma.'
  return dinheiro < COMPRA_CHEIA ? dica('forcado', 75, `Buy apertado — $${dinheiro}`, texto) : null
}

function doLado(lado: Lado | null, rating: PerfilCs2['rating']) {
  const forte = ladoForte(rating)
  if (!lado || !forte?.nítida) return null
  const pontos = (nota: number) => `${nota >= 0 ? '+' : ''}${(nota * 100).toFixed(1)}`
  const rende = `Na sua carreira o CT rende ${pontos(forte.ct)} e o TR ${pontos(forte.tr)}.`
  if (lado === forte.melhor) {
    return dica('lado', 55, `${lado} é o seu lado`, `${rende} Puxe a iniciativa: é aqui que os seus números aparecem.`)
  }
  const texto = `${rende} Jogue junto e entre em segundo. Perder o duelo de abertura aqui custa mais do que do outro lado.`
  return dica('lado', 80, `${lado} é o seu lado mais fraco`, texto)
}

function daEntrada(lado: Lado | null, carreira: CarreiraCs2) {
  const { ct_opening_duel_success_percentage: ct, t_opening_duel_success_percentage: tr } = carreira
  if (!lado || !ehNumero(ct) || !ehNumero(tr)) return null
  const [minha, outra] = lado === 'CT' ? [ct, tr] : [tr, ct]
  if (minha < FRACO) {
    const texto = `Do outro lado são ${Math.round(outra)}%. Deixe a primeira troca para outro e chegue no apoio — a sua estatística melhora quando você entra depois.`
    return dica('entrada', 78, `Você ganha ${Math.round(minha)}% dos duelos de abertura de ${lado}`, texto)
  }
  const texto = 'Você ganha mais da metade das primeiras trocas deste lado. Peça a entrada.'
  return minha >= FORTE ? dica('entrada', 50, `Abertura de ${lado}: ${Math.round(minha)}%`, texto) : null
}

function dasTrocas({ trade_kills_success_percentage: troca, traded_deaths_success_percentage: trocado }: CarreiraCs2) {
  if (ehNumero(troca) && troca < FRACO) {
    const texto =
      'Na sua carreira, não nesta partida — o jogo não manda isso ao vivo. Distância demais do colega: perto o bastante para vingar a morte dele é perto o bastante para ele vingar a sua.'
    return dica('troca', 68, `Você troca ${Math.round(troca)}% das mortes do time`, texto)
  }
  if (!ehNumero(trocado) || trocado >= FRACO) return null
  const texto =
    'Na sua carreira, não nesta partida. Você está morrendo longe de todo mundo: entre depois, ou entre acompanhado.'
  return dica('trocado', 62, `Só ${Math.round(trocado)}% das suas mortes são vingadas`, texto)
}

function dasMortes({ mortes }: ResumoCs2) {
  const onde = ondeMorre(mortes)
  if (onde === 'cedo') {
    const texto = 'Você está chegando primeiro e sozinho. Espere o utilitário sair antes de tomar o primeiro duelo.'
    return dica('morre-cedo', 74, `${mortes.cedo} das suas ${mortes.total} mortes foram no começo do round`, texto)
  }
  const texto = 'Você chega vivo ao fim e perde o duelo decisivo. No 1vX, jogue o relógio: force eles a virem até você.'
  return onde && dica('morre-tarde', 58, `${mortes.tarde} das suas ${mortes.total} mortes foram no fim do round`, texto)
}

function daBomba({ round, placar }: EstadoCs2) {
  const quem = round?.bomba === 'planted' && quemPlantou(placar.meuLado)
  if (quem === 'nos') {
    const texto = 'Não force. Cada segundo parado é um segundo que eles têm de gastar vindo até você.'
    return dica('bomba', 95, 'Vocês plantaram — o tempo é seu', texto)
  }
  const texto = 'Chegue junto. Retake picado é cinco duelos separados, e vocês perdem todos.'
  return quem && dica('bomba', 95, 'Eles plantaram — o tempo é contra você', texto)
}

function doPlacar({ placar }: EstadoCs2) {
  const [meu, deles] = [placar.meu ?? 0, placar.deles ?? 0]
  if (meu + deles < 6 || Math.abs(meu - deles) < 4) return null
  if (meu > deles) {
    const texto = 'Vantagem econômica é vantagem. Não devolva o round tentando o jogaço.'
    return dica('frente', 40, `Na frente por ${meu - deles}`, texto)
  }
  const texto =
    'Mudar a rotina resolve mais que mirar melhor: se três rounds seguidos foram iguais, o quarto precisa ser diferente.'
  return dica('atras', 45, `Atrás por ${deles - meu}`, texto)
}

type Vivo = Pick<StatusCs2AoVivo, 'estado'>

/** There is nothing left to advise: what the screen says of the whole match speaks then. */
const acabou = ({ jogo }: EstadoCs2) => jogo?.fase === 'gameover'

export function leitura({ estado }: Vivo, carreira: CarreiraCs2 = {}, perfil?: Pick<PerfilCs2, 'rating'>): Dica[] {
  if (!estado?.jogo || acabou(estado)) return []
  const { fase, round } = estado.jogo
  const lado = estado.placar.meuLado
  // What the career says doesn't change, and would wear thin every round.
  const deCarreira = trocouDeLado(round) || round % 3 === 0
  return [
    fase === 'warmup' && doAquecimento(carreira),
    doJogador(estado, carreira),
    ehPistola(round) ? doLado(lado, perfil?.rating) : daEconomia(estado),
    deCarreira && daEntrada(lado, carreira),
    deCarreira && dasTrocas(carreira),
    estado.resumo && dasMortes(estado.resumo),
    daBomba(estado),
    doPlacar(estado),
  ]
    .flatMap((uma) => uma || [])
    .sort((a, b) => b.peso - a.peso)
    .slice(0, MAIS_DICAS)
}

function textoDoSaldo(saldo: number): string {
  if (saldo > 2) return 'Você está carregando a partida.'
  if (saldo >= 0) return 'Partida equilibrada para você.'
  return saldo >= -3 ? 'Você está devendo um pouco.' : 'Round ruim atrás de round ruim — segure e jogue simples.'
}

export function comoEstou({ estado }: Vivo) {
  if (!estado?.eu || acabou(estado)) return null
  const saldo = estado.eu.abates - estado.eu.mortes
  return { kda: kda(estado.eu), saldo, texto: textoDoSaldo(saldo) }
}
