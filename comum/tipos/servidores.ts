import * as v from 'valibot'
import {
  cheio,
  contagem,
  cru,
  listaDe,
  listaOuVazia,
  MAIS_PESSOAS,
  mapaDe,
  mapaOuVazio,
  marca,
  momento,
  nome,
  nomeCheio,
  numero,
  ouNulo,
  palavra,
  sim,
  talvez,
  talvezNulo,
  texto,
  textoAte,
} from '../limpeza.ts'
import { resumoDoMascote } from '../mascote/registro.ts'

export const OFICIAL = 'murel'

export const MAIOR_APRESENTACAO = 300

export type Permissao =
  | 'channels.create_text'
  | 'channels.create_voice'
  | 'channels.manage'
  | 'roles.manage'
  | 'voice.lock'
  | 'voice.move'
  | 'voice.moderate'
  | 'invites.create'
  | 'members.kick'
  | 'members.ban'
  | 'sounds.entry'

export const servidor = v.object({
  id: cheio,
  nome,
  oficial: sim,
  souDono: sim,
  /** The owner's shown name. */
  dono: talvez(nomeCheio),
  donoId: texto,
  editaPerfil: talvezNulo(v.boolean()),
  /** "oficial", "verificado", or anything else for one that is not verified. */
  selo: texto,
  iconeId: texto,
  capaId: texto,
  descricao: textoAte(MAIOR_APRESENTACAO),
  /** Shown in Descobrir. */
  listado: marca,
  membros: numero,
  jaMembro: marca,
})
/** A server as one account sees it. */
export type Servidor = v.InferOutput<typeof servidor>

/** By server id; all times are the service's. */
export const atividadeDosServidores = v.object({
  atividade: mapaDe(v.object({ ultima: contagem, mencao: contagem })),
  agora: momento,
})
export type AtividadeDosServidores = v.InferOutput<typeof atividadeDosServidores>

export type TipoDeCanal = 'text' | 'voice'

export const canal = v.object({
  /** Unique within its kind only: the official server has "geral" of both. */
  id: cheio,
  kind: v.picklist(['text', 'voice']),
  name: nome,
  /** One of the server's first channels. */
  protected: marca,
  /** A voice room that lets nobody new in. */
  trancado: marca,
  /** "youtube" for a voice room where people watch together. */
  sala: texto,
})
export type Canal = v.InferOutput<typeof canal>

/** A server's channels in the order of their column, and what the user may do there: a newer service knows more rights. */
export const catalogo = v.object({ channels: listaDe(canal), permissions: listaOuVazia(cheio) })
export type Catalogo = v.InferOutput<typeof catalogo>

export const cargo = v.object({ id: cheio, name: nome, color: palavra })
export type Cargo = v.InferOutput<typeof cargo>

export const membrosDoServidor = v.object({
  /** Account ids. */
  membros: listaDe(cheio, MAIS_PESSOAS),
  cargos: listaOuVazia(cargo),
  /** Role ids by account id. */
  cargosDe: mapaOuVazio(listaDe(cheio)),
  mascote: ouNulo(resumoDoMascote),
})
export type MembrosDoServidor = v.InferOutput<typeof membrosDoServidor>

/** What an account lacks to create servers, and the version of the terms that creating one accepts. */
export const requisitos = v.object({
  podeCriar: v.boolean(),
  falta: listaOuVazia(cheio),
  /** Goes back to the service as it came. */
  termos: talvez(v.union([cru, v.number()])),
})
export type Requisitos = v.InferOutput<typeof requisitos>

export const previaDeConvite = v.object({
  servidor: v.object({ id: cheio, nome, membros: numero }),
  selo: texto,
  aviso: texto,
  jaMembro: marca,
})
export type PreviaDeConvite = v.InferOutput<typeof previaDeConvite>

export const conviteNovo = v.object({ codigo: cheio, expira: momento, usos: contagem })
export type ConviteNovo = v.InferOutput<typeof conviteNovo>

export const conviteAtivo = v.object({
  id: cheio,
  /** The first characters of its code. */
  inicio: palavra,
  criadoPor: nome,
  uses: contagem,
  max_uses: ouNulo(v.number()),
  expires_at: v.union([momento, cru]),
})
export type ConviteAtivo = v.InferOutput<typeof conviteAtivo>
