/*
 * Turns ladders of short rows into CATALOGO, one flat list that progresso.ts measures and
 * colecao.ts shows. Requirements are built as the module loads: a call such as rating(5000) gives
 * a function that waits for an account's facts. The flattening splits a row in two: what describes
 * the achievement goes into ficha, while its requirement functions and manterDias stay beside it,
 * for measuring. The list keeps the order in which the ladders are written, and conferir relies on
 * it, since the BEYOND count that the last murel rows ask for grows during the walk.
 */
import type { Raridade } from '#comum/tipos/conquistas.ts'
import { PEDIR, type Requisito } from './requisitos.ts'

/**
 * Optional last element of a row; {} stands in for it when absent. The flattening takes manterDias
 * out and spreads the rest into ficha, so a field added here reaches the app's card unless it is
 * taken out as well.
 */
interface Extras {
  animacao?: string
  /**
   * While there is no unlock date, comProgresso swaps the card for a mask that still gives id,
   * game, tier and rarity, but neither the real name nor any progress.
   */
  secreta?: boolean
  /** For how many days in a row its requirements must hold. */
  manterDias?: number
}

/**
 * Id and tier are not written in a row, because its place gives them: 'Pixel Decorado' is at index
 * 2 under cs2, so it becomes cs2_3 with tier 3. All of a row's requirements must hold at once,
 * there 100 hours of CS2 and a rating of 10000.
 */
type Degrau = [nome: string, raridade: Raridade, descricao: string, requisitos: Requisito[], extras?: Extras]

/**
 * Called with a target, these give back a function of the facts: rating(5000) against a rating of
 * 2500 measures feito 0.5 and ok false. The board places run the other way: gc_top(100) is met by
 * place 40, but not by place 150.
 */
const { murel, jogo, rating, rank, gc_nivel, gc_top, faceit_nivel, faceit_elo, faceit_challenger } = PEDIR
const { val_rank, val_top, equipe, beyond } = PEDIR
const secreta = true

/** A ladder for each game. Stored unlocks name a step by its place: add new ones at the top end. */
// biome-ignore format: a line for each achievement
const ESCADAS: Record<string, Degrau[]> = {
  cs2: [
    ['Round de Pistola', 'comum', 'Todo mundo começa com oitocentos no bolso.', [jogo('cs2', 1)]],
    ['Dono do Bomb', 'raro', 'Pode rotacionar: aqui ninguém entra.', [jogo('cs2', 25), rating(5000)]],
    ['Pixel Decorado', 'epico', 'Você sabe onde a smoke cai antes de soltar o botão.', [jogo('cs2', 100), rating(10_000)]],
    ['Sangue Frio', 'lendario', 'Um contra três, sem kit, e o time em silêncio.', [jogo('cs2', 250), rating(15_000)]],
    ['Um Tiro Só', 'mitico', 'O resto do pente é enfeite.', [jogo('cs2', 500), rating(25_000)]],
    ['Defuse Ninja', 'mitico', 'Mil horas no servidor e ninguém viu você passar.', [jogo('cs2', 1000)], { secreta }],
    ['Além da Fumaça', 'beyond', 'Onde os outros veem cinza, você vê o round inteiro.', [rating(30_000)], { animacao: 'cs_beyond_smoke', manterDias: 14 }],
  ],
  lol: [
    ['Primeira Tropa', 'comum', 'Trinta segundos para liberar as tropas.', [jogo('lol', 1)]],
    ['Sentinela Acesa', 'raro', 'Quem olha o mapa volta vivo para a base.', [jogo('lol', 25), rank('SILVER')]],
    ['Ladrão de Barão', 'epico', 'Cinco deles no covil, e o golpe foi seu.', [jogo('lol', 100), rank('PLATINUM')]],
    ['Lapidado na SoloQ', 'lendario', 'Pressão, tempo e nenhum voto de rendição.', [jogo('lol', 250), rank('DIAMOND')]],
    ['Senhor das Rotas', 'mitico', 'A partida acontece onde você decide estar.', [rank('MASTER')], { manterDias: 7 }],
    ['Só Mais Uma', 'lendario', 'Você disse isso setecentas horas atrás.', [jogo('lol', 700)], { secreta }],
    ['Além da Fenda', 'beyond', 'O mapa acabou e você continuou subindo.', [rank('CHALLENGER')], { animacao: 'lol_beyond_rift', manterDias: 14 }],
  ],
  gc: [
    ['Sócio do Clube', 'comum', 'Carteirinha na mão, lobby à vista.', [gc_nivel(1)]],
    ['Rato de Lobby', 'raro', 'Faltou um? Já sabem quem chamar.', [gc_nivel(8)]],
    ['Camisa de Titular', 'epico', 'O quinto agora são os outros.', [gc_nivel(14)]],
    ['Capitão do Veto', 'lendario', 'O mapa que sobra é sempre o seu.', [gc_nivel(18)]],
    ['Vinte Cravado', 'mitico', 'Desafiar a sua lobby virou prova de coragem.', [gc_nivel(20)]],
    ['Maior que a Lobby', 'beyond', 'Cem nomes no topo do país, e um deles é o seu.', [gc_nivel(20), gc_top(100)], { animacao: 'gc_beyond_club' }],
  ],
  faceit: [
    ['Na Fila', 'comum', 'Aceitou a partida a tempo. É um começo.', [faceit_nivel(1)]],
    ['Ponteiro Subindo', 'raro', 'O marcador saiu do verde e não olhou para trás.', [faceit_nivel(4)]],
    ['Zona Laranja', 'epico', 'Daqui para cima, todo erro custa o round.', [faceit_nivel(8)]],
    ['Nota Dez', 'lendario', 'O marcador não tem mais para onde girar.', [faceit_nivel(10)]],
    ['Caçador de Elo', 'mitico', 'De vinte e cinco em vinte e cinco, até perder de vista.', [faceit_nivel(10), faceit_elo(2500)]],
    ['Depois do Dez', 'beyond', 'Os níveis acabaram antes de você.', [faceit_elo(3000), faceit_challenger()], { animacao: 'fc_beyond_ten' }],
  ],
  valorant: [
    ['Recruta do Protocolo', 'comum', 'Agente escolhido, barreira caindo.', [jogo('valorant', 1)]],
    ['Spike Plantada', 'raro', 'Quarenta e cinco segundos que são todos seus.', [jogo('valorant', 25), val_rank('SILVER')]],
    ['Ás na Manga', 'epico', 'Cinco abates e a ultimate ainda guardada.', [jogo('valorant', 100), val_rank('PLATINUM')]],
    ['Em Ascensão', 'lendario', 'A vista daqui de cima é verde.', [jogo('valorant', 250), val_rank('ASCENDANT')]],
    ['Impecável', 'mitico', 'O round termina e a sua vida continua cheia.', [val_rank('IMMORTAL')], { manterDias: 7 }],
    ['Protocolo Rompido', 'beyond', 'O sistema não previa alguém como você.', [val_rank('RADIANT'), val_top(100)], { animacao: 'val_beyond_protocol' }],
  ],
  murel: [
    ['Vela Acesa', 'comum', 'A primeira hora entre estas paredes.', [murel(1)]],
    ['Cadeira Cativa', 'raro', 'A galera já estranha quando você não aparece.', [murel(50)]],
    ['Vigia da Madrugada', 'epico', 'O último a sair da call apaga a luz.', [murel(200)]],
    ['Gárgula', 'lendario', 'Tanto tempo aqui que virou parte da fachada.', [murel(750)]],
    ['Guardião das Chaves', 'mitico', 'Alguém precisa cuidar da catedral.', [equipe()]],
    ['Fantasma da Torre', 'mitico', 'Dizem que você nunca foi embora.', [murel(1500)], { secreta }],
    ['Luz do Vitral', 'beyond', 'Os portões se abrem sozinhos quando você chega.', [murel(2000), beyond(2)], { animacao: 'murel_beyond' }],
    ['Sem Amarras', 'unbound', 'Três mundos atravessados. Não sobrou fronteira.', [beyond(3)], { animacao: 'murel_unbound' }],
  ],
}

/** Every achievement; those that count others come after them. */
export const CATALOGO = Object.entries(ESCADAS).flatMap(([jogo, degraus]) =>
  degraus.map(([nome, raridade, descricao, requisitos, { manterDias, ...extras } = {}], i) => ({
    ficha: { id: `${jogo}_${i + 1}`, jogo, tier: i + 1, nome, raridade, descricao, ...extras },
    requisitos,
    manterDias,
  })),
)

/**
 * Taken from the value itself, so a change in what the flattening returns shows up in medir at
 * type checking. manterDias is undefined on rows that need not be held, and medir then leaves
 * patamar alone.
 */
export type Definicao = (typeof CATALOGO)[number]
