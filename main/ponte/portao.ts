import { type IpcMainEvent, type IpcMainInvokeEvent, ipcMain } from 'electron'
import type { Evento, Mensagem, Pagina, Pedido } from '#comum/ponte/linhas.ts'
import { janelaDe } from './abertas.ts'
import { mesmaOrigem } from './endereco.ts'

/** Whether a message comes from the top frame of one of these pages, still on the program's own origin. */
function confiavel({ sender, senderFrame }: IpcMainEvent | IpcMainInvokeEvent, de: readonly Pagina[]): boolean {
  if (!senderFrame || senderFrame.parent || !mesmaOrigem(senderFrame.url)) return false
  return de.some((pagina) => janelaDe(pagina)?.webContents === sender)
}

/** Answers a request, but only to the pages that its row names. */
export function handleTrusted<A extends unknown[], R>(
  pedido: Pedido<A, R>,
  responder: (...args: A) => R | Promise<R>,
): void {
  ipcMain.handle(pedido.canal, (evento, ...args) => {
    if (!confiavel(evento, pedido.de)) throw new Error('Origem não autorizada.')
    return responder(...(args as A))
  })
}

/**
 * Hears a one-way message; one from any other page is dropped. Nobody waits for its outcome, so a failure is only logged.
 * Returns what stops hearing.
 */
export function ouvir<A extends unknown[]>(mensagem: Mensagem<A>, receber: (...args: A) => unknown): () => void {
  const entregar = async (evento: IpcMainEvent, ...args: unknown[]) => {
    try {
      if (confiavel(evento, mensagem.de)) await receber(...(args as A))
    } catch (erro) {
      console.error(`[ponte] ${mensagem.canal} falhou:`, erro)
    }
  }
  ipcMain.on(mensagem.canal, entregar)
  return () => {
    ipcMain.off(mensagem.canal, entregar)
  }
}

/** Pushes an event to its page, if that page is open. */
export function empurrar<A extends unknown[]>(evento: Evento<A>, ...valores: A): void {
  janelaDe(evento.para)?.webContents.send(evento.canal, ...valores)
}
