/*
 * Fills two rooms with a conversation, sent message by message as the residents themselves.
 * `escrever` and `anexar` return the stored message, so a later line can reply to it. Each send is
 * awaited, which keeps the order of the talk. The closing update then spreads the times, and as it
 * has no filter it moves every message stored by then, in other rooms too.
 */
import { randomUUID } from 'node:crypto'
import type { Msg } from '#comum/tipos/mensagens.ts'
import type { Morador } from './morador.ts'
import type { Mundo } from './mundo.ts'
import { paisagem } from './pintura.ts'

/**
 * The gap between neighbouring messages once spread. The newest goes back 3 × 70 s, or 3.5
 * minutes; the one ten places before it goes back 13 × 70 s, about 15 minutes.
 */
const PAUSA_MS = 70_000

export async function escrever(quem: Morador, room: string, text: string, resposta?: Msg): Promise<Msg> {
  return (await quem.fazer('POST /message', { room, text, clientId: randomUUID(), replyTo: resposta?.id }))['message']
}

/**
 * The body is the file's bare bytes, so room, name, type and text travel in the query, where
 * `URLSearchParams` escapes them.
 */
export async function anexar(quem: Morador, room: string, file: File, text = ''): Promise<Msg> {
  const consulta = new URLSearchParams({ room, name: file.name, mime: file.type, text })
  const headers = { 'content-type': 'application/octet-stream' }
  return (await (await quem.ir(`POST /upload?${consulta}`, { body: file, headers })).json()).message
}

/** An evening in the official server's first channel, and some work in Ana's club. */
export async function conversa({ servico, pessoas, servidores }: Mundo): Promise<void> {
  const { ana, bia, caio, duda, enzo, fe, gui, helo, ju } = pessoas
  const dizer = (quem: Morador, text: string, resposta?: Msg) => escrever(quem, 'geral', text, resposta)

  await dizer(helo, 'Boa noite, pessoal! As inscrições do torneio do mês fecham no domingo.')
  await dizer(enzo, 'já tenho quatro, falta um suporte que não roube o meu farm')
  await dizer(fe, 'foi UMA vez, Enzo')
  await dizer(fe, 'duas, no máximo')
  await dizer(ju, '😂😂😂')
  const mapa = new File([paisagem(560, 240, 262)], 'serra-do-dragao.png', { type: 'image/png' })
  const arte = await anexar(duda, 'geral', mapa, 'terminei o cenário da sessão de sexta')
  await dizer(caio, 'Ficou lindo! É nessa serra que vocês vão se perder.', arte)
  const convite = await dizer(gui, 'alguém fecha um competitivo às 21h?')
  await dizer(bia, `eu vou! @${ana.nome} traz as smokes da Mirage que a gente treinou`, convite)
  await dizer(ana, 'Levo sim, deixei tudo anotado no clube 🎯')
  await dizer(ana, 'entro na call em dez minutos')

  const taticas = servidores.clube.texto('táticas')
  // Sixty copies of one line, to make a text file of some length.
  const roteiro = 'Janela, cabecinha e CT, nessa ordem.\n'.repeat(60)
  await anexar(
    ana,
    taticas,
    new File([roteiro], 'smokes-mirage.txt', { type: 'text/plain' }),
    'para decorar até sábado',
  )
  await escrever(caio, taticas, 'a da janela eu ainda erro uma em cada três')
  await escrever(bia, taticas, 'mira na ponta da antena e solta andando, não tem erro')

  // Said over the last hour, rather than in one instant.
  servico.pecas.banco.fazer(`UPDATE mensagem SET ts = ts - ? * (3 + (SELECT max(seq) FROM mensagem) - seq)`, PAUSA_MS)
}
