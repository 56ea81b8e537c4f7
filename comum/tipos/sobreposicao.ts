/** The call as the overlay draws it. */
export interface EstadoDaSobreposicao {
  titulo: string
  pessoas: PessoaNaSobreposicao[]
}

export interface PessoaNaSobreposicao {
  id: string
  nome: string
  /** A data address, or empty. */
  avatar: string
  cor: string
  falando: boolean
  mudo: boolean
  eu: boolean
}

/** A person as the overlay page is told of them: without a picture, they keep the one that the page has. */
export type PessoaNoQuadro = Omit<PessoaNaSobreposicao, 'avatar'> & { avatar?: string }

/** What the overlay page is told. */
export interface QuadroDaSobreposicao {
  estado: { titulo: string; pessoas: PessoaNoQuadro[] } | null
  editando: boolean
  soFalando: boolean
}

export interface PrefsDaSobreposicao {
  /** Shows during calls. */
  ativa: boolean
  /** Lists only who is speaking. */
  soFalando: boolean
  /** The wish for an overlay inside games in exclusive full screen, which only a native module could draw. */
  telaCheia: boolean
  x?: number
  y?: number
}

export type MudancaDaSobreposicao = Partial<Pick<PrefsDaSobreposicao, 'ativa' | 'soFalando' | 'telaCheia'>>

/** The preferences as the page gets them. */
export type PrefsComNativo = PrefsDaSobreposicao & { nativo: { disponivel: false } }
