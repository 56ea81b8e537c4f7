import { app } from 'electron'

/**
 * A development page server in place of the own one. An installed program has none: its pages get the whole bridge, and
 * anybody may set a variable.
 */
export const paginaDeDesenvolvimento =
  (!app.isPackaged && process.env['MUREL_PAGINA']?.replace(/\/+$/, '')) || undefined

let enderecoLocal: string | undefined

export const definirEnderecoLocal = (endereco: string): void => {
  enderecoLocal = endereco
}

/** The origin that every page is loaded from and checked against. */
export const baseRenderer = (): string | undefined => paginaDeDesenvolvimento ?? enderecoLocal

export function mesmaOrigem(endereco: string | undefined): boolean {
  const base = baseRenderer()
  if (!base || !endereco || !URL.canParse(endereco)) return false
  return new URL(endereco).origin === new URL(base).origin
}
