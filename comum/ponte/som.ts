/*
 * Declares the main page's two sound requests, which share one text for a failure that arrives
 * without words.
 */
import type { BuscaDeSons, SoundboardSound } from '../tipos/som.ts'
import { pedido } from './linhas.ts'

const falhaVazia = 'Não consegui falar com o Myinstants agora.'

export const som = {
  myinstantsSearch: pedido<[busca: string, pagina: number], BuscaDeSons>('myinstants:search', { falhaVazia }),
  myinstantsAudio: pedido<[som: SoundboardSound], Uint8Array>('myinstants:audio', { falhaVazia }),
}
