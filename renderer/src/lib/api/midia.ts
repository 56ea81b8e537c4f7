import { murelApp } from '../../ponte.ts'
import type { Authed } from './estrada.ts'
import { FalhaDaApi, rota } from './operacoes.ts'
import { podeDesenhar } from './podeDesenhar.ts'

export function criarMidia(authed: Authed) {
  /** The bytes of a stored attachment or picture. A failure without `status` is passing trouble of the network. */
  async function mediaBlob(id: string): Promise<Blob> {
    const resposta = await authed(rota`/media/${id}`)
    if (!resposta.ok) throw new FalhaDaApi('mídia indisponível', resposta.status)
    return resposta.blob()
  }
  return {
    mediaBlob,
    /** An address of this page for a picture to show; who asked for it releases it. */
    async mediaBlobUrl(id: string): Promise<string> {
      const imagem = await mediaBlob(id)
      if (!(await podeDesenhar(imagem))) throw new FalhaDaApi('imagem grande demais', 413)
      return URL.createObjectURL(imagem)
    },
  }
}

/** One ticket for one WebSocket, so that no access token stands in an address. */
export async function socketTicket(base: string, path: string, room = ''): Promise<string> {
  const { ticket } = (await murelApp.authAction(base, 'socket-ticket', { path, room })) as { ticket: string }
  return ticket
}
