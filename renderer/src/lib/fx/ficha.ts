import type { Assinatura } from './hover/vinhetas/index.ts'
import type { OrigemDaCor } from './paleta.ts'
import type { Semente } from './semente.ts'
import type { Criar } from './tipos.ts'

export const RARIDADES = { raro: 'Raro', epico: 'Épico', mitico: 'Mítico', beyond: 'Beyond' } as const
export const INTENSIDADES = { suave: 0.6, normal: 1, forte: 1.35 } as const
export const FASES = ['I', 'II', 'III', 'IV'] as const

export type Estado = 'jogando' | 'musica' | 'aoVivo' | 'recemChegou'

/** How an effect looks behind a row of the members' list. Its colours are also the effect's palette. */
export interface Lista {
  cores: readonly [escura: string, media: string, clara: string]
  entrada: 'direita' | 'centro' | 'baixo'
  particula: 'brasa' | 'alma' | 'poeira' | 'pena' | 'faisca' | null
  assinatura: Assinatura | null
}

/** Something that happens now and then: after a wait drawn in `a`, for `dura`. Seconds. */
export interface Momento {
  nome: string
  a: readonly [min: number, max: number]
  dura: number
}

/** How the owner's name arrives, in which colour, and at which second of the intro. */
export interface Letras {
  estilo?: 'subir' | 'acender' | 'embaralhar'
  cor?: string
  em?: number
}

/** Addresses: a loop behind the content, three in front of it, and a picture for reduced motion. */
export type Video = Record<'fundo' | 'topo' | 'moldura' | 'brilhos' | 'parado', string>

interface Entrada {
  /** What profiles store. */
  id: string
  nome: string
  descricao: string
  /** The accent of its tile. */
  cor: string
  raridade: keyof typeof RARIDADES
  lista: Lista
  /** It may be set to "Forte". */
  forte?: boolean
  /** The names of its colour phases, or how many of `FASES`. */
  fases?: readonly string[] | number
  /** It can take the avatar's colours; says what it does by default, `true` being the avatar's. */
  corDoAvatar?: boolean | 'mistura' | 'efeito'
  /** The signals that it needs besides speech and the pointer. */
  reage?: readonly ('voz' | 'nivel' | Estado)[]
  momentos?: readonly Momento[]
  letras?: Letras
  /** How many WebGL contexts it opens. */
  custo?: { contextos: number }
  soAdmin?: boolean
  /** `false` keeps the popup from tilting toward the pointer. */
  inclinar?: boolean
  /** Fetches its factory, on first use. An effect has either this or `video`. */
  carregar?: () => Promise<Criar>
  video?: Video
}

export type OpcaoDoEfeito = { rotulo: string } & (
  | { tipo: 'lista'; valores: readonly { id: string; nome: string }[]; padrao: string }
  | { tipo: 'liga'; padrao: boolean }
  | { tipo: 'fase'; valores: readonly string[]; padrao: 'auto' }
)

type Padroes = Required<Pick<Entrada, 'forte' | 'fases' | 'corDoAvatar' | 'reage' | 'momentos'>>

export interface Ficha extends Omit<Entrada, keyof Padroes>, Padroes {
  nFases: number
  /** What its owner may set, in the order shown. */
  opcoes: Readonly<Record<string, OpcaoDoEfeito>>
}

export type Opcoes = Record<string, string | number | boolean>

export interface OpcoesResolvidas {
  intensidade: number
  voz: boolean
  fase: number
  cor: OrigemDaCor
}

const PADROES: Padroes = { forte: false, fases: 0, corDoAvatar: false, reage: ['voz'], momentos: [] }

const ORIGENS: readonly { id: OrigemDaCor; nome: string }[] = [
  { id: 'efeito', nome: 'Do efeito' },
  { id: 'avatar', nome: 'Do seu avatar' },
  { id: 'mistura', nome: 'Mistura' },
]

export function opcoesComuns({ forte }: Pick<Ficha, 'forte'>): Ficha['opcoes'] {
  const valores = [
    { id: 'suave', nome: 'Suave' },
    { id: 'normal', nome: 'Normal' },
  ]
  if (forte) valores.push({ id: 'forte', nome: 'Forte' })
  return {
    intensidade: { tipo: 'lista', rotulo: 'Intensidade', valores, padrao: 'normal' },
    voz: { tipo: 'liga', rotulo: 'Reagir quando você fala', padrao: true },
  }
}

export function definirEfeito(entrada: Entrada): Ficha {
  const ficha = { ...PADROES, ...entrada }
  const { fases, corDoAvatar, video } = ficha
  const nomes = typeof fases === 'number' ? FASES.slice(0, fases) : fases
  const opcoes = { ...opcoesComuns(ficha) }
  if (nomes.length > 1) opcoes['fase'] = { tipo: 'fase', rotulo: 'Fase', valores: nomes, padrao: 'auto' }
  if (corDoAvatar) {
    const padrao = corDoAvatar === true ? 'avatar' : corDoAvatar
    opcoes['cor'] = { tipo: 'lista', rotulo: 'Cores', valores: ORIGENS, padrao }
  }
  return { ...ficha, nFases: nomes.length, opcoes: video ? {} : opcoes }
}

function valorDe(opcao: OpcaoDoEfeito, guardado: unknown): Opcoes[string] {
  switch (opcao.tipo) {
    case 'liga':
      return typeof guardado === 'boolean' ? guardado : opcao.padrao
    case 'fase':
      return typeof guardado === 'number' && guardado in opcao.valores ? guardado : opcao.padrao
    case 'lista':
      return opcao.valores.find(({ id }) => id === guardado)?.id ?? opcao.padrao
  }
}

/** One valid value for each of the effect's options, out of whatever somebody stored. */
export function normalizarOpcoes(ficha: Ficha | undefined, guardadas: unknown): Opcoes {
  const lidas = new Map(typeof guardadas === 'object' ? Object.entries(guardadas ?? {}) : [])
  const opcoes = Object.entries(ficha?.opcoes ?? {})
  return Object.fromEntries(opcoes.map(([chave, opcao]) => [chave, valorDe(opcao, lidas.get(chave))]))
}

export function resolverOpcoes(ficha: Ficha | undefined, guardadas: unknown, { variante }: Semente): OpcoesResolvidas {
  const { intensidade, voz, fase, cor } = normalizarOpcoes(ficha, guardadas)
  const daPessoa = fase === 'auto' && ficha ? variante % ficha.nFases : 0
  return {
    intensidade: INTENSIDADES[intensidade === 'suave' || intensidade === 'forte' ? intensidade : 'normal'],
    voz: voz !== false,
    fase: typeof fase === 'number' ? fase : daPessoa,
    cor: ORIGENS.find(({ id }) => id === cor)?.id ?? 'efeito',
  }
}

/** The profile's `efeitoOpcoes`: only what differs from the defaults. */
export function opcoesParaGuardar(ficha: Ficha | undefined, editadas: unknown): Opcoes {
  const validas = Object.entries(normalizarOpcoes(ficha, editadas))
  return Object.fromEntries(validas.filter(([chave, valor]) => valor !== ficha?.opcoes[chave]?.padrao))
}
