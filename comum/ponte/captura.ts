/*
 * Lists what pages and the privileged process exchange about capturing the screen and the
 * computer's sound. In `ponte`, the rows of `captura` lie directly on the bridge, while
 * `screenAudio` stays a group with its own start, stop and events.
 */
import type { Registro } from '../json.ts'
import type { PrioridadeGpu, ScreenSource } from '../tipos/captura.ts'
import { evento, mensagem, pedido } from './linhas.ts'

export const captura = {
  listScreens: pedido<[], ScreenSource[]>('screen:list'),
  /** The next capture request gets exactly this source. */
  selectScreen: pedido<[id: string, comSom?: boolean], true>('screen:select'),
  hardwareVideoEncode: pedido<[], boolean>('gpu:video-encode'),
  prioridadeGpuTela: pedido<[ligar: boolean], PrioridadeGpu | null>('gpu:prioridade-tela', {
    // Any argument becomes a plain true or false: undefined gives [false].
    formar: (ligar) => [Boolean(ligar)],
  }),
  diagnosticoTela: mensagem<[linha: Registro]>('diag:tela'),
}

/** The computer's sound, without the app's own. */
export const screenAudio = {
  start: pedido<[], { ok: boolean }>('screen-audio:start'),
  stop: pedido<[], true>('screen-audio:stop'),
  onFormat: evento<[taxa: number, canais: number]>('screen-audio:format'),
  onPcm: evento<[bloco: Uint8Array]>('screen-audio:pcm'),
  onError: evento<[]>('screen-audio:error'),
}
