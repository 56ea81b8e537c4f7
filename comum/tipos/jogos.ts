import type { Registro } from './configuracao.ts'

export interface ServidorRoblox {
  placeId: string
  jobId: string | null
  privado: boolean
  nome?: string
  icone?: string
}

export interface DeteccaoDeJogo {
  id: string
  nome: string
  roblox?: ServidorRoblox
}

export type PerfilValorantLocal = { disponivel: true; perfil: Registro } | { disponivel: false; motivo?: string }

/** An import into the League client: `motivo` tells why it was refused. */
export type Importacao = { ok: true } | { ok: false; motivo: string }
