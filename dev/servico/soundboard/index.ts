/*
 * Relays sound effects to a call and keeps an entry sound per server and account. The routes take
 * the account from the session and pass it with the room through `salas.falar`, which also tells
 * the server, if there is one. A played effect is broadcast through `midia` and not stored here,
 * while entry sounds sit in `somDeEntrada` as JSON text.
 */
import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import * as v from 'valibot'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { soundboardSelection, TOPICO_DO_SOUNDBOARD } from '#comum/soundboard.ts'
import type { Pecas } from '../pecas.ts'
import { consulta, corpo, Recusa } from '../recusa.ts'

/**
 * Turns the shared parser's exception into a 400 with its text, so a malformed sound counts as the
 * client's error.
 */
function conferirSom(som: unknown) {
  try {
    return soundboardSelection(som)
  } catch (falha) {
    throw new Recusa(400, textoDaFalha(falha))
  }
}

/** Effects for a whole call, and the sounds that greet people. Only their names pass here: each app fetches the sound. */
export function rotasDoSoundboard({ banco, sessoes, salas, direitos, midia }: Pecas) {
  /** Who asks, and the server of the call that they ask about. */
  function naChamada(c: Context) {
    const { conta } = sessoes.quem(c)
    const { room } = consulta(c, v.strictObject({ room: v.string() }))
    return { conta, room, servidor: salas.falar(conta, room).servidor }
  }

  return new Hono()
    .post('/soundboard/play', async (c) => {
      const { conta } = sessoes.quem(c)
      const { room, sid, ...pedido } = await corpo(
        c,
        v.strictObject({ sound: v.unknown(), room: v.string(), sid: v.string() }),
      )
      const sound = conferirSom(pedido.sound)
      salas.falar(conta, room)
      // Access to the room isn't enough: `sid` must be that of the account's participant in the
      // call. With no participant the left side is undefined, which is refused too.
      if ((await midia.participante(room, conta.id))?.sid !== sid) {
        throw new Recusa(403, 'Entre na chamada para tocar um efeito.')
      }
      const pacote = { t: 'soundboard:play', room, id: randomUUID(), by: conta.id, sound }
      await midia.avisar(room, TOPICO_DO_SOUNDBOARD, pacote)
      return c.json({})
    })
    .get('/soundboard/entry/:id', (c) => {
      // A conversation has no server; the null then matches no row in SQL, and the answer is
      // `sound: null`.
      const { servidor = null } = naChamada(c)
      const linha = banco.um<{ som: string }>(
        'SELECT som FROM somDeEntrada WHERE servidor = ? AND conta = ?',
        servidor,
        c.req.param('id'),
      )
      return c.json({ sound: linha ? JSON.parse(linha.som) : null })
    })
    .patch('/soundboard/entry/:id', async (c) => {
      const { conta, room, servidor } = naChamada(c)
      if (!servidor) throw new Recusa(403, 'Uma conversa não tem sons de entrada.')
      direitos.exigir(conta, servidor, 'sounds.entry')
      const pedido = await corpo(c, v.strictObject({ sound: v.unknown() }))
      // An explicit null removes the entry sound; anything else has to pass the check.
      const sound = pedido.sound === null ? null : conferirSom(pedido.sound)
      const alvo = c.req.param('id')
      // The target may be someone other than the caller, so their place in the room is checked
      // separately.
      if (!salas.fala(alvo, room)) throw new Recusa(404, 'Essa pessoa não faz parte deste servidor.')
      if (sound) banco.fazer('REPLACE INTO somDeEntrada VALUES (?, ?, ?)', servidor, alvo, JSON.stringify(sound))
      else banco.fazer('DELETE FROM somDeEntrada WHERE servidor = ? AND conta = ?', servidor, alvo)
      return c.json({ sound })
    })
}
