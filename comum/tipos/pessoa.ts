// A person as presence shows them to others.
import * as v from 'valibot'
import { cheio, contagem, finito, limpar, listaDe, marca, numero, talvez, talvezNulo, texto } from '../limpeza.ts'
import { enderecoCabe } from '../medirImagem.ts'
import { conquista, palavra } from './conquistas.ts'
import { valorant } from './ranques.ts'

export const selo = v.variant('tipo', [
  v.object({ tipo: v.literal('conquista'), id: cheio, nome: cheio, raridade: palavra }),
  /** `fila` is "flex", or anything else for Solo/Duo. */
  v.object({ tipo: v.literal('lol'), tier: cheio, divisao: texto, pontos: numero, fila: texto }),
  v.object({ tipo: v.literal('rating'), valor: finito }),
  v.object({ tipo: v.literal('faceit'), nivel: finito, elo: numero }),
  v.object({ tipo: v.literal('gc'), nivel: finito, apelido: texto }),
])
/** A badge that somebody chose to show. */
export type SeloDePerfil = v.InferOutput<typeof selo>
export type SeloDe<T extends SeloDePerfil['tipo']> = Extract<SeloDePerfil, { tipo: T }>

const spotify = v.object({
  trackId: v.fallback(v.string(), ''),
  name: cheio,
  artist: v.fallback(v.string(), ''),
  cover: v.fallback(v.nullable(v.string()), null),
  isPlaying: v.fallback(v.boolean(), false),
  /** When it was read. */
  progressMs: contagem,
  /** 0 when unknown. */
  durationMs: contagem,
})
/** What somebody listens to, as heartbeats carry it. */
export type Spotify = v.InferOutput<typeof spotify>

const ENDERECO_AO_VIVO = {
  twitch: /^https:\/\/www\.twitch\.tv\/[a-z0-9_]{1,25}$/,
  youtube: /^https:\/\/www\.youtube\.com\/watch\?v=[\w-]{6,20}$/,
}

const cortado = (maior: number) =>
  v.pipe(
    cheio,
    v.transform((dito) => dito.slice(0, maior)),
  )

const aoVivo = v.pipe(
  v.object({
    plataforma: v.picklist(['twitch', 'youtube']),
    url: v.string(),
    titulo: v.fallback(cortado(140), 'Ao vivo'),
    jogo: v.fallback(cortado(60), ''),
    espectadores: v.fallback(v.nullable(finito), null),
  }),
  v.check(({ plataforma, url }) => ENDERECO_AO_VIVO[plataforma].test(url)),
)
export type AoVivo = v.InferOutput<typeof aoVivo>

/** A live stream whose address is its platform's own, or null. Those that came with presence have passed already. */
export const aoVivoValido = (valor: unknown): AoVivo | null => limpar(aoVivo, valor)

const squad = v.object({
  jogo: cheio,
  recado: talvezNulo(v.string()),
  /** When the offer ends. */
  ate: finito,
  /** The game's name, as the service knows it. */
  nome: texto,
})
export type SquadDeAlguem = v.InferOutput<typeof squad>

const roblox = v.object({ placeId: cheio, jobId: talvezNulo(v.string()), privado: marca, nome: texto, icone: texto })
export type RobloxDeAlguem = v.InferOutput<typeof roblox>

const vinculada = v.optional(v.pipe(v.unknown(), v.transform(Boolean)))

/** Read by the one module that knows its fields. */
const registro = talvez(v.record(v.string(), v.unknown()))

export const presenceUser = v.object({
  /** The account id. */
  name: cheio,
  /** The registered name. */
  nome: texto,
  apelido: texto,
  bot: marca,
  verified: marca,
  recemChegou: marca,

  avatar: talvezNulo(v.pipe(v.string(), v.check(enderecoCabe))),
  cor: talvez(v.pipe(v.string(), v.hexColor())),
  status: talvezNulo(v.string()),
  bio: texto,
  /** The media id of the cover. */
  capa: texto,
  efeito: texto,
  efeitoOpcoes: registro,
  nomeEstilo: registro,
  plano: texto,
  selos: talvez(listaDe(selo)),
  /** The highlighted achievements. */
  tags: talvez(listaDe(conquista)),

  online: marca,
  presenca: texto,
  voice: talvezNulo(v.string()),
  /** The activity text that their own app sent. */
  jogo: talvezNulo(v.string()),
  jogoId: talvezNulo(v.string()),
  /** A game that the service learned of by other means. */
  game: talvezNulo(v.string()),
  spotify: talvezNulo(spotify),
  squad: talvezNulo(squad),
  roblox: talvezNulo(roblox),
  aoVivo: talvezNulo(aoVivo),

  steamId: talvezNulo(v.string()),
  steamName: texto,
  steamAvatar: texto,
  riotId: texto,
  valorant: talvezNulo(valorant),
  twitch: talvez(v.object({ login: cheio, nome: texto })),
  youtubeCanal: talvez(v.object({ id: cheio, nome: texto })),
  contasJogo: talvez(v.object({ pubg: vinculada, fortnite: vinculada, robrun: vinculada })),
})
/** One person of the presence list. */
export type PresenceUser = v.InferOutput<typeof presenceUser>
