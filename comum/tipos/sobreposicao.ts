/** The call as the overlay draws it. */
export interface EstadoDaSobreposicao {
  titulo: string
  pessoas: PessoaNaSobreposicao[]
}

export interface PessoaNaSobreposicao {
  id: string
  nome: string
  avatar: string
  cor: string
  falando: boolean
  mudo: boolean
  eu: boolean
}

/** What the overlay page is told. */
export interface QuadroDaSobreposicao {
  estado: EstadoDaSobreposicao | null
  editando: boolean
  soFalando: boolean
}
