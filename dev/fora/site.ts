/*
 * The signature of a handler: parsed address, response to finish, and request.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'

export type Site = (url: URL, resposta: ServerResponse, pedido: IncomingMessage) => void
