import type { ResumoDoMascote } from '../mascote/registro.ts'

export const OFICIAL = 'murel'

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

/** A server as one account sees it. */
export interface Servidor {
  id: string
  nome: string
  oficial: boolean
  souDono: boolean
  /** The owner's shown name. */
  dono?: string
  donoId?: string
  editaPerfil?: boolean | null
  /** "oficial", "verificado", or anything else for one that is not verified. */
  selo?: string
  iconeId?: string
  capaId?: string
  descricao?: string
  /** Shown in Descobrir. */
  listado?: boolean
  membros?: number
  jaMembro?: boolean
}

export type TipoDeCanal = 'text' | 'voice'

export interface Canal {
  /** Unique within its kind only: the official server has "geral" of both. */
  id: string
  kind: TipoDeCanal
  name: string
  /** One of the server's first channels. */
  protected?: boolean
  /** A voice room that lets nobody new in. */
  trancado?: boolean
  /** "youtube" for a voice room where people watch together. */
  sala?: string
}

/** A server's channels in the order of their column, and what the user may do there. */
export interface Catalogo {
  channels: Canal[]
  permissions: Permissao[]
}

export interface Cargo {
  id: string
  name: string
  color: string
}

export interface MembrosDoServidor {
  /** Account ids. */
  membros: string[]
  cargos?: Cargo[]
  /** Role ids by account id. */
  cargosDe?: Record<string, string[]>
  mascote?: ResumoDoMascote | null
}

/** What an account lacks to create servers, and the version of the terms that creating one accepts. */
export interface Requisitos {
  podeCriar: boolean
  falta: string[]
  termos: string
}

export interface PreviaDeConvite {
  servidor: Pick<Servidor, 'id' | 'nome' | 'membros'>
  selo?: string
  aviso?: string
  jaMembro?: boolean
}

export interface ConviteNovo {
  codigo: string
  expira: number
  usos: number
}

export interface ConviteAtivo {
  id: string
  /** The first characters of its code. */
  inicio: string
  criadoPor: string
  uses: number
  max_uses: number | null
  expires_at: number | string
}
