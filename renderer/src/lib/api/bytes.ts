import { textoDoServico } from '#comum/json.ts'
import type { Authed } from './estrada.ts'
import { comForma, FalhaDaApi, type Forma, recusa, semResposta } from './operacoes.ts'

/** Sends a file that the service shows from then on. */
export const enviarBytes = <R>(...envio: Parameters<typeof guardarBytes<R>>): Promise<R> =>
  guardarBytes(...envio).catch((erro) => semResposta(erro, envio[3]))

/** Sends a file as it is, neither JSON nor multipart. */
export async function guardarBytes<R>(
  authed: Authed,
  path: string,
  arquivo: Blob,
  falha: string,
  opcoes: { forma: Forma<R>; tipo?: string },
): Promise<R> {
  const resposta = await authed(path, {
    method: 'POST',
    body: arquivo,
    headers: { 'content-type': opcoes.tipo ?? (arquivo.type || 'application/octet-stream') },
  })
  if (!resposta.ok) throw await recusa(resposta, falha)
  return comForma(opcoes.forma, await textoDoServico(resposta), falha)
}

/** Bytes need the user's credentials, so no page can simply name their address. */
export async function buscar(authed: Authed, path: string, falha: string, opts: RequestInit = {}): Promise<Response> {
  const resposta = await authed(path, opts)
  if (resposta.ok) return resposta
  throw new FalhaDaApi(falha, resposta.status)
}

export const baixar = async (...pedido: Parameters<typeof buscar>): Promise<Blob> => (await buscar(...pedido)).blob()
