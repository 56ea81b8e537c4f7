// A person as presence shows them to others.
import * as v from 'valibot'
import {
  cheio,
  cheioAte,
  contagem,
  cru,
  escritoAte,
  finito,
  limpar,
  listaDe,
  marca,
  nomeCheio,
  palavraAte,
  pontuacao,
  talvez,
  talvezNulo,
  texto,
  textoAte,
} from '../limpeza.ts'
import { enderecoCabe } from '../medirImagem.ts'
import { LIMITES_DO_PERFIL } from '../perfil.ts'
import { MAIOR_RECADO } from '../squad.ts'
import { conquista, palavra } from './conquistas.ts'
import { valorant } from './ranques.ts'

export const selo = v.variant('tipo', [
  v.object({ tipo: v.literal('conquista'), id: cheio, nome: nomeCheio, raridade: palavra }),
  /** `fila` is "flex", or anything else for Solo/Duo. */
  v.object({ tipo: v.literal('lol'), tier: cheio, divisao: texto, pontos: talvez(pontuacao), fila: texto }),
  v.object({ tipo: v.literal('rating'), valor: pontuacao }),
  v.object({ tipo: v.literal('faceit'), nivel: pontuacao, elo: talvez(pontuacao) }),
  v.object({ tipo: v.literal('gc'), nivel: pontuacao, apelido: texto }),
])
/** A badge that somebody chose to show. */
export type SeloDePerfil = v.InferOutput<typeof selo>
export type SeloDe<T extends SeloDePerfil['tipo']> = Extract<SeloDePerfil, { tipo: T }>

const MAIOR_MUSICA = 200

const spotify = v.object({
  trackId: v.fallback(cru, ''),
  name: cheioAte(MAIOR_MUSICA),
  artist: palavraAte(MAIOR_MUSICA),
  cover: v.fallback(v.nullable(cru), null),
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

const aoVivo = v.pipe(
  v.object({
    plataforma: v.picklist(['twitch', 'youtube']),
    url: cru,
    titulo: v.fallback(cheioAte(140), 'Ao vivo'),
    jogo: palavraAte(60),
    espectadores: v.fallback(v.nullable(finito), null),
  }),
  v.check(({ plataforma, url }) => ENDERECO_AO_VIVO[plataforma].test(url)),
)
export type AoVivo = v.InferOutput<typeof aoVivo>

/** A live stream whose address is its platform's own, or null. Those that came with presence have passed already. */
export const aoVivoValido = (valor: unknown): AoVivo | null => limpar(aoVivo, valor)

const squad = v.object({
  jogo: nomeCheio,
  recado: talvezNulo(escritoAte(MAIOR_RECADO)),
  /** When the offer ends. */
  ate: finito,
  /** The game's name, as the service knows it. */
  nome: talvez(nomeCheio),
})
export type SquadDeAlguem = v.InferOutput<typeof squad>

const roblox = v.object({
  placeId: cheio,
  jobId: talvezNulo(cru),
  privado: marca,
  nome: talvez(nomeCheio),
  icone: texto,
})
export type RobloxDeAlguem = v.InferOutput<typeof roblox>

const vinculada = v.optional(v.pipe(v.unknown(), v.transform(Boolean)))

/** Read by the one module that knows its fields. */
const registro = talvez(v.record(v.string(), v.unknown()))

/** The app keeps its own below 6000. */
const MAIOR_FOTO = 1_000_000
export const foto = v.pipe(v.string(), v.maxLength(MAIOR_FOTO), v.check(enderecoCabe))

const MAIOR_ATIVIDADE = 200
/** More badges or achievements than a card has room for. */
const NO_CARTAO = 12

export const presenceUser = v.object({
  /** The account id. */
  name: cheio,
  /** The registered name. */
  nome: talvez(nomeCheio),
  apelido: textoAte(LIMITES_DO_PERFIL.apelido),
  bot: marca,
  verified: marca,
  recemChegou: marca,

  avatar: talvezNulo(foto),
  cor: talvez(v.pipe(v.string(), v.hexColor())),
  status: talvezNulo(escritoAte(LIMITES_DO_PERFIL.status)),
  bio: textoAte(LIMITES_DO_PERFIL.bio),
  /** The media id of the cover. */
  capa: texto,
  efeito: texto,
  efeitoOpcoes: registro,
  nomeEstilo: registro,
  plano: texto,
  selos: talvez(listaDe(selo, NO_CARTAO)),
  /** The highlighted achievements. */
  tags: talvez(listaDe(conquista, NO_CARTAO)),

  online: marca,
  presenca: texto,
  voice: talvezNulo(cru),
  /** The activity text that their own app sent. */
  jogo: talvezNulo(escritoAte(MAIOR_ATIVIDADE)),
  jogoId: talvezNulo(cru),
  /** A game that the service learned of by other means. */
  game: talvezNulo(escritoAte(MAIOR_ATIVIDADE)),
  spotify: talvezNulo(spotify),
  squad: talvezNulo(squad),
  roblox: talvezNulo(roblox),
  aoVivo: talvezNulo(aoVivo),

  steamId: talvezNulo(cru),
  steamName: talvez(nomeCheio),
  steamAvatar: texto,
  riotId: texto,
  valorant: talvezNulo(valorant),
  twitch: talvez(v.object({ login: cheio, nome: texto })),
  youtubeCanal: talvez(v.object({ id: cheio, nome: texto })),
  contasJogo: talvez(v.object({ pubg: vinculada, fortnite: vinculada, robrun: vinculada })),
})
/** One person of the presence list. */
export type PresenceUser = v.InferOutput<typeof presenceUser>
