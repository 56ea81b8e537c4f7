export interface ServidorRoblox {
  placeId: string
  /** Null when others may not follow. */
  jobId: string | null
  privado: boolean
  nome: string | null
  icone: string | null
}

/** Somebody's server, to be joined. */
export interface ConviteRoblox {
  placeId: string
  jobId?: string | null
}

export interface JogoDetectado {
  id: string
  nome: string
}

export interface DeteccaoDeJogo extends JogoDetectado {
  roblox?: ServidorRoblox
}

export interface PrefsJogos {
  /** Others may join the user's Roblox server. */
  robloxCompartilhar: boolean
}

/** An import into the League client: `motivo` tells why it was refused. */
export type Importacao = { ok: true } | { ok: false; motivo: string }
