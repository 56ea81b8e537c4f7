import type { Msg } from '#comum/tipos/mensagens.ts'

export interface AlvoDeDenuncia {
  alvo: 'message' | 'user'
  /** The message's, or the account's. */
  id: string
  /** The message's author, or the account; with its shown name. */
  conta?: string
  nome?: string | undefined
  /** Only of a message: its room, and what to quote of it. */
  sala?: string
  texto?: string
}

export const DENUNCIAR = 'murel:denunciar'

declare global {
  interface WindowEventMap {
    [DENUNCIAR]: CustomEvent<AlvoDeDenuncia>
  }
}

/** Announces what the user wants to report; `DenunciaHost` does the rest. */
export function abrirDenuncia(alvo: AlvoDeDenuncia): void {
  window.dispatchEvent(new CustomEvent(DENUNCIAR, { detail: alvo }))
}

export const denunciarConta = (conta: string, nome: string | undefined): void =>
  abrirDenuncia({ alvo: 'user', id: conta, conta, nome: nome || 'essa pessoa' })

export function denunciarMensagem({ id, room, author, text, media, gif }: Msg, nome: string): void {
  const texto = text || media?.name || gif?.name || (gif ? 'GIF' : 'Anexo')
  abrirDenuncia({ alvo: 'message', id, sala: room, conta: author, nome, texto })
}
