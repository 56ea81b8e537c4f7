/** A soundboard sound whose fields were checked. */
export interface SoundboardSound {
  id: string
  name: string
  file: string
  sourceUrl: string
}

export interface BuscaDeSons {
  sounds: SoundboardSound[]
  hasMore: boolean
  query: string
  page: number
}
