import type { AoVivo, PresenceUser } from '#comum/tipos/pessoa.ts'
import type { ContaFortnite, ContaPubg, Elo, JogosPerfil, Valorant } from '#comum/tipos/ranques.ts'
import type { Banco } from '../banco.ts'
import { relogio } from '../relogio.ts'
import type { ContadorRobrun } from './robrun/contador.ts'

/** A place on a region's or a site's leaderboard, for those who have one. */
interface Colocado {
  posicao?: number
}

/** How Leetify treats a Steam account that it knows. */
export interface ContaLeetify {
  privacidade?: string
  bans?: { platform: string; banned_since?: string }[]
  atrasado?: boolean
  semChave?: boolean
  /** Every question is refused. */
  limitada?: boolean
}

/** What Steam tells of an account's games; `horasRecentes` are those of the last two weeks. */
export type Biblioteca = 'privada' | { appid: number; horas: number; horasRecentes: number; ultimaVez?: number }[]

interface Registros extends JogosPerfil, Pick<PresenceUser, 'steamName' | 'riotId' | 'twitch' | 'youtubeCanal'> {
  steamId: string
  elo: Elo
  /** Counter-Strike's Premier rating. */
  rating: number
  leetify: ContaLeetify
  faceit: { nivel: number; elo?: number; apelido?: string } & Colocado
  gc: { nivel: number; id?: number; apelido?: string } & Colocado
  valorant: Valorant & Colocado
  aoVivo: AoVivo
  pubg: ContaPubg
  fortnite: ContaFortnite
  robrun: Partial<ContadorRobrun>
  biblioteca: Biblioteca
}

/** All that linked accounts have told of somebody. */
export type RegistrosDeJogo = { [C in keyof Registros]?: Registros[C] | undefined }

/** The one store of each account's game records. */
export function criarJogos(banco: Banco) {
  const ler = (conta: string): RegistrosDeJogo =>
    JSON.parse(banco.um<{ dados: string }>('SELECT dados FROM jogos WHERE conta = ?', conta)?.dados ?? '{}')

  return {
    ler,
    /** The PUBG account, with its challenge as it stands now. */
    pubgDe(conta: string): ContaPubg | undefined {
      const { pubg } = ler(conta)
      const expira = pubg?.desafio?.expira
      return expira ? { ...pubg, desafio: { expira, expirou: expira <= relogio.agora() } } : pubg
    },
    /** Replaces the given records and keeps the others; `undefined` removes one. */
    guardar(conta: string, novos: RegistrosDeJogo): void {
      banco.fazer('INSERT OR REPLACE INTO jogos VALUES (?, ?)', conta, JSON.stringify({ ...ler(conta), ...novos }))
    },
  }
}

export type Jogos = ReturnType<typeof criarJogos>

/** The games that others may see: an account that isn't proven is none. */
export const jogosAVista = ({ pubg, fortnite, robrun }: RegistrosDeJogo): JogosPerfil => ({
  pubg: pubg?.verificado ? pubg : undefined,
  fortnite: fortnite?.verificado ? fortnite : undefined,
  robrun,
})

/** The part of the records that travels with presence. */
export function jogosNaPresenca(registros: RegistrosDeJogo): Partial<PresenceUser> {
  const { steamId, steamName, riotId, valorant, twitch, youtubeCanal, aoVivo } = registros
  const { pubg, fortnite, robrun } = jogosAVista(registros)
  const contasJogo = (pubg ?? fortnite ?? robrun) && {
    pubg: Boolean(pubg),
    fortnite: Boolean(fortnite),
    robrun: Boolean(robrun),
  }
  return { ...(steamId && { steamId }), steamName, riotId, valorant, twitch, youtubeCanal, aoVivo, contasJogo }
}
