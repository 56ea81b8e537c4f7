// Items, runes and summoner spells under their real ids. Shapes and hues are of the pictures drawn here.

export type Forma =
  'espada' | 'machado' | 'arco' | 'cajado' | 'orbe' | 'livro' | 'escudo' | 'bota' | 'pocao' | 'olho' | 'chama' | 'raio'
/**
 * Rows without one count as parts: sites.ts lists item 3031 as what they build into, boots and
 * potion included.
 */
type Perfil = 'tanque' | 'fisico' | 'magico'
/** Only finished items have a profile; `contra` are the threats that one answers. */
type Linha = [id: number, nome: string, preco: number, Forma, matiz: number, perfil?: Perfil, contra?: string]

/**
 * Read by position, with profile before threats, so an item can have a profile and no threats but
 * not the reverse. Threats are parted by one space. Ids have to be unique: they name the pictures
 * in sites.ts, and precoDe takes the first match.
 */
const LINHAS: Linha[] = [
  [1001, 'Botas', 300, 'bota', 30],
  [1028, 'Cristal de Rubi', 400, 'orbe', 355],
  [1036, 'Espada Longa', 350, 'espada', 210],
  [1037, 'Picareta', 875, 'machado', 35],
  [1052, 'Tomo Amplificador', 400, 'livro', 20],
  [1054, 'Escudo de Doran', 450, 'escudo', 45],
  [1055, 'Lâmina de Doran', 450, 'espada', 25],
  [1056, 'Anel de Doran', 400, 'orbe', 205],
  [1058, 'Bastão Desnecessariamente Grande', 1200, 'cajado', 45],
  [2003, 'Poção de Vida', 50, 'pocao', 0],
  [3006, 'Grevas do Berserker', 1100, 'bota', 48],
  [3020, 'Sapatos do Feiticeiro', 1100, 'bota', 280],
  [3047, 'Botas Galvanizadas de Aço', 1200, 'bota', 15],
  [3111, 'Passos de Mercúrio', 1250, 'bota', 195],
  [3117, 'Botas da Mobilidade', 1000, 'bota', 160],
  [3158, 'Botas Ionianas da Lucidez', 900, 'bota', 335],
  [3340, 'Sentinela Invisível', 0, 'olho', 50],
  [3363, 'Alteração Vidente', 0, 'olho', 205],
  [3364, 'Lente do Oráculo', 0, 'olho', 0],
  [3860, 'Baluarte da Montanha', 400, 'escudo', 190],
  [3026, 'Anjo Guardião', 3200, 'espada', 55, 'fisico', 'AD BurstDamage'],
  [3031, 'Gume do Infinito', 3450, 'espada', 42, 'fisico'],
  [3033, 'Lembrete Mortal', 3300, 'arco', 130, 'fisico', 'Healing HighArmor'],
  [3036, 'Lembranças do Lorde Dominik', 3100, 'arco', 15, 'fisico', 'HighArmor HighHealth'],
  [3046, 'Dançarina Fantasma', 2650, 'espada', 175, 'fisico'],
  [3071, 'Cutelo Negro', 3000, 'machado', 355, 'fisico', 'HighArmor'],
  [3124, 'Lâmina da Fúria de Guinsoo', 3000, 'chama', 20, 'fisico'],
  [3139, 'Cimitarra Mercurial', 3200, 'espada', 190, 'fisico', 'AP StrongCC'],
  [3142, 'Lâmina Fantasma de Youmuu', 2800, 'espada', 315, 'fisico'],
  [3153, 'Espada do Rei Destruído', 3200, 'espada', 160, 'fisico', 'HighHealth'],
  [3156, 'Mandíbula de Malmortius', 3100, 'machado', 28, 'fisico', 'AP BurstDamage'],
  [6333, 'Dança da Morte', 3300, 'espada', 350, 'fisico', 'AD'],
  [6631, 'Quebrapassos', 3300, 'machado', 205, 'fisico'],
  [6672, 'Mata-Cráquens', 3100, 'arco', 200, 'fisico'],
  [6692, 'Eclipse', 2900, 'orbe', 38, 'fisico'],
  [3089, 'Capuz da Morte de Rabadon', 3500, 'livro', 300, 'magico'],
  [3102, 'Véu da Banshee', 3000, 'orbe', 140, 'magico', 'AP CC Engage'],
  [3135, 'Cajado do Vazio', 3000, 'cajado', 268, 'magico', 'HighMR'],
  [3157, 'Ampulheta de Zhonya', 3250, 'pocao', 46, 'magico', 'AD BurstDamage'],
  [3165, 'Morellonomicon', 2850, 'livro', 350, 'magico', 'Healing'],
  [4645, 'Chama Sombria', 3200, 'chama', 285, 'magico'],
  [6653, 'Tormento de Liandry', 3000, 'chama', 8, 'magico', 'HighHealth'],
  [6655, 'Companheiro de Luden', 2750, 'cajado', 310, 'magico'],
  [3065, 'Semblante Espiritual', 2700, 'escudo', 135, 'tanque', 'AP'],
  [3068, 'Égide de Fogo Solar', 2700, 'chama', 34, 'tanque', 'AD'],
  [3075, 'Armadura de Espinhos', 2450, 'escudo', 22, 'tanque', 'AD Attacks Healing'],
  [3109, 'Juramento do Cavaleiro', 2300, 'escudo', 220, 'tanque'],
  [3143, 'Presságio de Randuin', 2700, 'escudo', 52, 'tanque', 'AD Crit'],
  [3190, 'Medalhão dos Solari de Ferro', 2200, 'orbe', 48, 'tanque', 'BurstDamage'],
  [4401, 'Força da Natureza', 2800, 'raio', 170, 'tanque', 'AP'],
]

/**
 * Item 3033 turns 'Healing HighArmor' into ['Healing', 'HighArmor']; a row without threats gets an
 * empty list, so contra can be looped over unchecked.
 */
export const ITENS = LINHAS.map(([id, nome, preco, forma, matiz, perfil, contra]) => ({
  ...{ id, nome, preco, forma, matiz, perfil },
  contra: contra?.split(' ') ?? [],
  /** Below CommunityDragon's folder of assets. */
  icone: `ASSETS/Items/Icons2D/${id}_${forma}.png`,
}))

/**
 * An unknown id costs 0, the same as a free item such as 3340, so a sum goes on where campeaoDe
 * would throw.
 */
export const precoDe = (id: number): number => ITENS.find((item) => item.id === id)?.preco ?? 0

/**
 * Has no hue of its own; arvore gives it the tree's.
 */
type Runa = [id: number, nome: string, arquivo: string, Forma]

/**
 * Builds a tree whose runes share its hue but keep their own shapes: inside the map, id, nome and
 * forma are the rune's and hide the tree's, while matiz comes from outside. The order of runas is
 * the order of the slots that sites.ts writes out. The slice drops four digits and an underscore,
 * so arquivo must start with such a prefix: '7201_Precision' with 'Conqueror' gives
 * perk-images/Styles/Precision/Conqueror/Conqueror.png.
 */
const arvore = (id: number, nome: string, arquivo: string, matiz: number, forma: Forma, runas: Runa[]) => ({
  ...{ id, nome, matiz, forma },
  icone: `perk-images/Styles/${arquivo}.png`,
  runas: runas.map(([id, nome, pasta, forma]) => ({
    ...{ id, nome, matiz, forma },
    icone: `perk-images/Styles/${arquivo.slice('7200_'.length)}/${pasta}/${pasta}.png`,
  })),
})

/** One rune of each slot, the keystone first. */
export const ARVORES = [
  arvore(8000, 'Precisão', '7201_Precision', 44, 'espada', [
    [8010, 'Conquistador', 'Conqueror', 'machado'],
    [8009, 'Presença de Espírito', 'PresenceOfMind', 'orbe'],
    [9104, 'Lenda: Espontaneidade', 'LegendAlacrity', 'arco'],
    [8014, 'Golpe de Misericórdia', 'CoupDeGrace', 'espada'],
  ]),
  arvore(8100, 'Dominação', '7200_Domination', 355, 'chama', [
    [8112, 'Eletrocutar', 'Electrocute', 'raio'],
    [8143, 'Impacto Repentino', 'SuddenImpact', 'espada'],
    [8138, 'Globos Oculares', 'EyeballCollection', 'olho'],
    [8106, 'Caça Suprema', 'UltimateHunter', 'chama'],
  ]),
  arvore(8200, 'Feitiçaria', '7202_Sorcery', 245, 'orbe', [
    [8229, 'Cometa Arcano', 'ArcaneComet', 'orbe'],
    [8226, 'Faixa de Fluxo de Mana', 'ManaflowBand', 'pocao'],
    [8210, 'Transcendência', 'Transcendence', 'livro'],
    [8237, 'Chamuscar', 'Scorch', 'chama'],
  ]),
  arvore(8400, 'Determinação', '7204_Resolve', 120, 'escudo', [
    [8437, 'Aperto dos Mortos-Vivos', 'GraspOfTheUndying', 'orbe'],
    [8446, 'Demolir', 'Demolish', 'machado'],
    [8473, 'Osso Revestido', 'BonePlating', 'escudo'],
    [8451, 'Crescimento Excessivo', 'Overgrowth', 'cajado'],
  ]),
]

/**
 * A spell has two file names because the two sites differ: icone is the path on CommunityDragon
 * and naRiot the file on Data Dragon. sites.ts also takes the ending off naRiot to get the key of
 * the spell's entry.
 */
const feitico = (id: number, nome: string, arquivo: string, naRiot: string, forma: Forma, matiz: number) => ({
  ...{ id, nome, forma, matiz },
  icone: `DATA/Spells/Icons2D/${arquivo}.png`,
  naRiot: `${naRiot}.png`,
})

/**
 * Spell 14 shows why both names are given: SummonerIgnite.png on one site is SummonerDot.png on
 * the other.
 */
export const FEITICOS = [
  feitico(4, 'Flash', 'Summoner_flash', 'SummonerFlash', 'raio', 52),
  feitico(7, 'Curar', 'Summoner_heal', 'SummonerHeal', 'pocao', 120),
  feitico(11, 'Golpear', 'Summoner_smite', 'SummonerSmite', 'machado', 32),
  feitico(12, 'Teleporte', 'Summoner_Teleport_New', 'SummonerTeleport', 'orbe', 280),
  feitico(14, 'Incendiar', 'SummonerIgnite', 'SummonerDot', 'chama', 10),
]
