/*
 * Declares what the main page may ask about startup and tray settings, the icon, the background,
 * the clipboard and links. Each entry only pairs a channel with its types. None passes `de`, so
 * the default admits 'principal' alone.
 */
import { pedido } from './linhas.ts'

export interface Sistema {
  inicioDisponivel: boolean
  iniciarComWindows: boolean
  fecharParaBandeja: boolean
}

/**
 * `inicioDisponivel` is left out: a page can read it but has no typed way to change it.
 */
export type MudancaDeSistema = Partial<Pick<Sistema, 'iniciarComWindows' | 'fecharParaBandeja'>>

export const sistema = {
  aplicarIcone: pedido<[id: string], string>('icone:aplicar'),
  lerSistema: pedido<[], Sistema>('sistema:ler'),
  gravarSistema: pedido<[mudanca?: MudancaDeSistema], Sistema>('sistema:gravar'),
  /** Keeps a WebP picture as the user's own background. */
  salvarFundo: pedido<[bytes: Uint8Array], true>('fundo:salvar'),
  lerFundo: pedido<[], Uint8Array | null>('fundo:ler'),
  apagarFundo: pedido<[], true>('fundo:apagar'),
  copiar: pedido<[texto: string], boolean>('clipboard:write'),
  copiarImagem: pedido<[png: Uint8Array], boolean>('clipboard:imagem'),
  openExternal: pedido<[url: string], boolean>('shell:open'),
  /** The id of the video behind a short link. */
  resolverTiktok: pedido<[link?: string], string | null>('link:tiktok', { formar: (link) => [String(link ?? '')] }),
  abrirLinkNovidades: pedido<[url: string], boolean>('novidades:abrir-link', { formar: (url) => [String(url)] }),
}
