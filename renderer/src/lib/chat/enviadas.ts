import type { Msg } from '#comum/tipos/mensagens.ts'
import type { Api } from '../api/index.ts'
import { ouAchar } from '../api/ouAchar.ts'
import { horaDoServico } from '../estado/horaDoServico.ts'

type Reconhece = (msg: Msg) => boolean

/** By file, what knows the message that its last upload made, if it made one. */
const deArquivos = new WeakMap<File, Reconhece>()

/** Whether a file that waits in the tray, since nobody answered its upload, is this message already. */
export const jaFoi = (file: File, msg: Msg): boolean => deArquivos.get(file)?.(msg) === true

/**
 * Sends what carries no client id, by which the service would know a second try. If that fails, the room is read: the
 * message may be there, and then the send has worked.
 */
async function enviarUmaVez(api: Api, room: string, serve: Reconhece, enviar: () => Promise<Msg>, file?: File) {
  const desde = horaDoServico()
  const ehEsta = (msg: Msg) => msg.ts >= desde && msg.author === api.name && serve(msg)
  if (file) deArquivos.set(file, ehEsta)
  return ouAchar(enviar, async () => (await api.history(room)).messages.findLast(ehEsta))
}

export function subir(api: Api, ...envio: Parameters<Api['upload']>): Promise<Msg> {
  const [room, file] = envio
  const serve = ({ media }: Msg) => media?.name === (file.name || 'arquivo') && (media.size ?? file.size) === file.size
  return enviarUmaVez(api, room, serve, () => api.upload(...envio), file)
}

export const mandarGif = (api: Api, ...envio: Parameters<Api['sendGif']>): Promise<Msg> =>
  enviarUmaVez(
    api,
    envio[0],
    ({ gif }) => gif?.id === envio[1].id,
    () => api.sendGif(...envio),
  )

export function encaminhar(api: Api, { room, id, text, media, gif }: Msg, para: string): Promise<Msg> {
  const ehCopia = (msg: Msg) =>
    msg.forwarded === true && msg.text === text && msg.media?.name === media?.name && msg.gif?.id === gif?.id
  return enviarUmaVez(api, para, ehCopia, () => api.forwardMessage(room, id, para))
}
