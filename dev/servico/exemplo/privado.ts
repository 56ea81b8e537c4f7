/*
 * Writes the example's private conversations, all seen from Ana's side, and the links in her
 * club's "clipes" channel. Everything is sent through `escrever` by the person who says it, one
 * message after another. What is unread for Ana depends on order: `conversar` ends by marking the
 * room read, so whatever has to stay unread is written after it.
 */
import { escrever } from './conversa.ts'
import type { Morador } from './morador.ts'
import type { Mundo } from './mundo.ts'

export const abrirDm = async (quem: Morador, com: Pick<Morador, 'id'>): Promise<string> =>
  (await quem.fazer('POST /conversas/dm', { com: com.id }))['conversa'].id

/** Ana talks with Igor and Caio and in a group, and has two messages from Bia to read. */
export async function privado({ pessoas: { ana, bia, caio, duda, igor } }: Mundo): Promise<void> {
  async function conversar(sala: string, falas: [Morador, string][]) {
    // Awaited one by one, since sending them together could mix up the order of the lines.
    for (const [quem, texto] of falas) await escrever(quem, sala, texto)
    // A cursor beyond any message covers the whole room, without having to know the id of the last
    // one.
    await ana.fazer(`POST /conversas/${sala}/lido`, { cursor: Number.MAX_SAFE_INTEGER })
  }

  await conversar(await abrirDm(ana, igor), [[igor, 'viajo amanhã, volto a jogar na semana que vem']])
  await conversar(await abrirDm(ana, caio), [
    [caio, 'a ficha da sua barda ficou pronta?'],
    [ana, 'falta só escolher o alaúde'],
  ])
  const membros = [bia.id, caio.id, duda.id]
  // Ana is not among `membros`: she is the one creating the group, and she speaks in it below.
  const { conversa: grupo } = await ana.fazer('POST /conversas/grupo', { membros, nome: 'Esquadrão da Mirage' })
  await conversar(grupo.id, [
    [duda, 'treino sábado às 15h, todo mundo pode?'],
    [caio, 'posso, mas saio às 18h'],
    [ana, 'fechado, eu crio a sala'],
  ])

  const comBia = await abrirDm(ana, bia)
  await conversar(comBia, [[ana, 'que clutch foi aquele ontem?!']])
  // Sent with `escrever` directly, because `conversar` would mark these two as read.
  await escrever(bia, comBia, 'nem eu acreditei 😅')
  await escrever(bia, comBia, 'me liga quando entrar que eu te conto')
}

/** A link of each kind that plays in the chat, as `dev/fora` answers them. */
export async function clipes({ pessoas: { bia, caio, duda, enzo, gui }, servidores }: Mundo): Promise<void> {
  // Throws if the club was founded without a channel of this name.
  const sala = servidores.clube.texto('clipes')
  await escrever(caio, sala, 'todas as smokes em dez minutos: https://youtu.be/smokesMira1')
  await escrever(bia, sala, 'o 1v4 de ontem https://allstar.gg/clip?clip=clutch-da-bia')
  await escrever(duda, sala, 'somos nós https://www.instagram.com/reel/Cquinto5/ https://vm.tiktok.com/bom1/')
  await escrever(enzo, sala, 'https://www.youtube.com/shorts/pulinhoNuk3')
  await escrever(gui, sala, 'gravei o treino: https://videos.example/largo.webm')
}
