import { type IncomingMessage, type ServerResponse } from 'node:http'
export type Site = (url: URL, resposta: ServerResponse, pedido: IncomingMessage) => void
/**
 * Plays outside sites on loopback, each under its own name: `/www.site.com/path`. The stand-in for Electron asks here
 * when `MUREL_FORA` holds this address.
 */
export declare function abrirFora(): Promise<{
  endereco: string
  /** Every path that was asked for, oldest first. */
  pedidos: string[]
  fechar(): void
}>
