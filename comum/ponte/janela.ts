import type { EstadoSplash } from '../tipos/splash.ts'
import { evento, mensagem, pedido } from './linhas.ts'

export interface JanelaInfo {
  /** The page draws the title strip; the system draws its buttons over it. */
  barraPropria: boolean
  altura: number
  telaCheia: boolean
}

/** The main window's own title strip. */
export const janela = {
  info: pedido<[], JanelaInfo>('janela:info'),
  barra: pedido<[{ cor: string; simbolo: string }], boolean>('janela:barra'),
  onTelaCheia: evento<[boolean]>('janela:tela-cheia'),
}

export const programa = {
  setFullscreen: pedido<[ligar: boolean], void>('window:fullscreen'),
  version: pedido<[], string>('app:version', { de: ['principal', 'splash'] }),
}

export const splash = {
  onEstado: evento<[EstadoSplash]>('splash:estado', 'splash'),
  onSaindo: evento<[]>('splash:saindo', 'splash'),
  pular: mensagem<[]>('splash:pular', 'splash'),
}
