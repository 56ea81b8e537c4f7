export const MASCOTE_VOZ_TOPIC = 'murel.mascote.voz.v1'

/** Characters of one utterance, with everything filled in. */
export const MAIOR_FALA = 1000

export interface Voz {
  nome: string
  resumo: string
  pitch: number
  rate: number
  /** Which of the system's voices it starts from. */
  homem: boolean
  /** A growl comes first. */
  rosna?: true
  /** The text begins with a meow. */
  miau?: true
}

export type IdDeVoz = 'gotico' | 'gatinho'

export const VOZES: Readonly<Record<IdDeVoz, Voz>> = {
  gotico: {
    nome: 'Gótico',
    resumo: 'grave, devagar, rosna antes de falar',
    pitch: 0.3,
    rate: 0.82,
    homem: true,
    rosna: true,
  },
  gatinho: {
    nome: 'Gatinho',
    resumo: 'agudinho, começa com um miau',
    pitch: 1.9,
    rate: 1.08,
    homem: false,
    miau: true,
  },
}

export const ehVoz = (voz: unknown): voz is IdDeVoz => typeof voz === 'string' && Object.hasOwn(VOZES, voz)

export const vozOuPadrao = (voz: unknown): IdDeVoz => (ehVoz(voz) ? voz : 'gotico')
