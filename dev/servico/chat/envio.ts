/*
 * Takes in texts, GIFs and files as messages, and lets people forward, edit and delete them. A
 * handler settles who is asking and whether the room is open to them before it looks up or stores
 * anything. Writing goes through mensagens, and the answer is read back from the database, so the
 * sender sees the message as it was stored.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import { fimDaEdicao, LEGENDA_MAX, MAIOR_TEXTO } from '#comum/tipos/mensagens.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { consulta, corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { type Instalacao, quemLe } from './chave.ts'
import type { Mensagem } from './mensagens.ts'
import { escreveu } from './mensagens.ts'

/**
 * Trimmed before it is measured: spaces alone count as empty, and those at the ends do not use up
 * the limit.
 */
const texto = v.pipe(
  v.string(),
  v.trim(),
  v.minLength(1, 'A mensagem está vazia.'),
  v.maxLength(MAIOR_TEXTO, `A mensagem tem até ${MAIOR_TEXTO} caracteres.`),
)
/** A picture's size is told, but no reader of messages asks for it. */
const medida = v.optional(v.pipe(v.string(), v.digits()))

/**
 * These come in the query, because the body of an upload is the file itself.
 */
const arquivo = v.strictObject({
  room: v.string(),
  name: v.pipe(v.string(), v.maxLength(255, 'O nome do arquivo é comprido demais.')),
  mime: v.string(),
  w: medida,
  h: medida,
  text: v.optional(v.pipe(v.string(), v.maxLength(LEGENDA_MAX, `A legenda tem até ${LEGENDA_MAX} caracteres.`)), ''),
  replyTo: v.optional(v.string()),
})
const gif = v.strictObject({
  room: v.string(),
  provider: v.literal('giphy'),
  id: v.pipe(v.string(), v.regex(/^[a-z\d]{1,100}$/i, 'GIF inválido.')),
  name: v.pipe(v.string(), v.maxLength(200)),
})

/**
 * Other images, such as SVG, and all audio count as 'file'.
 */
const tipoDe = (mime: string) =>
  /^image\/(png|jpeg|webp|gif)$/.test(mime) ? 'image' : mime.startsWith('video/') ? 'video' : 'file'

/** Messages on their way in, and what their authors do with them later. */
export function rotasDeEnvio({ banco, sessoes, salas, mensagens, arquivos }: Pecas) {
  const { guardar, mencoes } = mensagens

  // Rights were checked for the room that the request names, so a message from another room must
  // count as missing, just like a deleted one.
  function achar(id: string, sala: string): Mensagem {
    const mensagem = mensagens.achar(id)
    if (!mensagem || mensagem.sala !== sala || mensagem.apagada) throw new Recusa(404, 'Esta mensagem não existe mais.')
    return mensagem
  }

  /** An answer goes out even if its original was deleted meanwhile, but never points into another room. */
  function conferirResposta(id: string | undefined, sala: string): void {
    // An unknown id gives undefined, which differs from the room, so it is refused too.
    if (id && mensagens.achar(id)?.sala !== sala) throw new Recusa(400, 'A mensagem respondida não é desta conversa.')
  }

  function responder(id: string, conta: Conta) {
    const mensagem = mensagens.achar(id)
    // Happens when a page repeats a message that was deleted in the meantime.
    if (!mensagem || mensagem.apagada) throw new Recusa(409, 'Esta mensagem já foi apagada.')
    return { message: mensagens.mostrar(mensagem, conta, false) }
  }

  return new Hono<Instalacao>()
    .post('/message', async (c) => {
      const { conta } = sessoes.quem(c)
      const { room, text, clientId, replyTo } = await corpo(
        c,
        v.strictObject({
          room: v.string(),
          text: texto,
          clientId: v.pipe(v.string(), v.uuid()),
          replyTo: v.optional(v.string()),
        }),
      )
      salas.escrever(conta, room)
      // A page that got no answer sends again: the message is there already.
      const feita = banco.um<Mensagem>('SELECT * FROM mensagem WHERE autor = ? AND cliente = ?', conta.id, clientId)
      if (feita) return c.json(responder(feita.id, conta))
      conferirResposta(replyTo, room)
      const id = guardar({
        sala: room,
        autor: conta.id,
        cliente: clientId,
        tipo: 'text',
        texto: text,
        mencoes: mencoes(room, text),
        resposta: replyTo ?? null,
      })
      return c.json(responder(id, conta))
    })
    .post('/message/gif', async (c) => {
      const { conta } = sessoes.quem(c)
      // The room is split off; provider, id and name are kept together as JSON.
      const { room, ...escolhido } = await corpo(c, gif)
      salas.escrever(conta, room)
      const id = guardar({ sala: room, autor: conta.id, tipo: 'gif', gif: JSON.stringify(escolhido) })
      return c.json(responder(id, conta))
    })
    .post('/upload', async (c) => {
      const { conta } = sessoes.quem(c)
      const { room, name, mime, text, replyTo } = consulta(c, arquivo)
      salas.escrever(conta, room)
      conferirResposta(replyTo, room)
      // Stored before the message, which needs its id, and after the checks, so a refused upload
      // leaves no file behind.
      const anexo = await arquivos.receber(c, conta.id, name, mime)
      const id = guardar({
        sala: room,
        autor: conta.id,
        tipo: tipoDe(mime),
        texto: text,
        mencoes: mencoes(room, text),
        arquivo: anexo,
        resposta: replyTo ?? null,
      })
      return c.json(responder(id, conta))
    })
    .post('/message/:id/forward', async (c) => {
      const { conta } = sessoes.quem(c)
      const { from, room } = await corpo(c, v.strictObject({ from: v.string(), room: v.string() }))
      // Reading is enough where the message comes from; writing is needed only where it goes.
      salas.ler(conta, from)
      salas.escrever(conta, room)
      const { tipo, texto, arquivo, gif } = achar(c.req.param('id'), from)
      if (!['text', 'image', 'video', 'file', 'gif'].includes(tipo)) throw new Recusa(400, 'Isto não se encaminha.')
      // Without mentions: who was named in one room is not called into another.
      const id = guardar({ sala: room, autor: conta.id, tipo, texto, arquivo, gif, encaminhada: 1 })
      return c.json(responder(id, conta))
    })
    .patch('/message/:id', async (c) => {
      const { conta } = sessoes.quem(c)
      const { room, text } = await corpo(c, v.strictObject({ room: v.string(), text: texto }))
      salas.escrever(conta, room)
      const mensagem = achar(c.req.param('id'), room)
      if (!escreveu(conta.id, mensagem)) throw new Recusa(403, 'Só quem escreveu edita a mensagem.')
      // Editing is still allowed at the very last millisecond.
      if (relogio.agora() > fimDaEdicao(mensagem)) throw new Recusa(403, 'Passou o tempo de editar (2 minutos).')
      // A forwarded message stays without mentions when edited, or an edit could call people after
      // all. For others the mentions are worked out anew, since their places in the text shift.
      banco.fazer(
        'UPDATE mensagem SET texto = ?, mencoes = ?, editada = ? WHERE id = ?',
        text,
        mensagem.encaminhada ? '[]' : mencoes(room, text),
        relogio.agora(),
        mensagem.id,
      )
      // Told after the update, so that whoever reads again finds the new text.
      mensagens.mudou(room)
      return c.json(responder(mensagem.id, conta))
    })
    .delete('/message/:id', async (c) => {
      const { conta } = sessoes.quem(c)
      const { room, scope } = await corpo(
        c,
        v.strictObject({ room: v.string(), scope: v.picklist(['me', 'everyone']) }),
      )
      // Reading is enough here, so people can hide messages in rooms where they may not write.
      const sala = salas.ler(conta, room)
      const mensagem = achar(c.req.param('id'), room)
      if (scope === 'me') {
        // Hiding the same message twice changes nothing.
        banco.fazer('INSERT OR IGNORE INTO oculta VALUES (?, ?)', mensagem.id, quemLe(c, conta))
        return c.json({})
      }
      // Others' messages can be deleted for everyone only by those who moderate the room.
      if (mensagem.autor !== conta.id && !salas.modera(conta, sala)) {
        throw new Recusa(403, 'Você só apaga para todos o que é seu.')
      }
      mensagens.apagar(mensagem)
      return c.json({})
    })
}
