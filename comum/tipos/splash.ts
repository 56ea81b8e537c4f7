export interface EstadoSplash {
  fase: 'procurando' | 'baixando' | 'instalando' | 'pronto'
  versao?: string
  /** 0 to 100. */
  percent?: number
  /** Bytes. */
  transferido?: number
  /** Bytes. */
  total?: number
  /** Bytes per second. */
  velocidade?: number
  podePular?: boolean
  /** Shown in place of the usual text of the phase "pronto". */
  aviso?: string
}
