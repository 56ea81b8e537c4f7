/** A screen or window that can be shared. */
export interface ScreenSource {
  id: string
  kind: 'screen' | 'window'
  name: string
  /** A data URL, or empty when the system gave no picture. */
  thumbnail: string
}

export interface PrioridadeGpu {
  ok: number
  falhas: number
}
