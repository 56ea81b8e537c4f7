import { createHash, randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import { MAX_GRUPO } from '#comum/tipos/amigos.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { nome } from '../servidores/formas.ts'

interface Conversa {
  id: string
  tipo: 'dm' | 'grupo'
  nome: string | null
  criador: string | null
  lido: number
}

/** One direct conversation for each two people, whoever opens it first. */
const idDaDm = (uma: string, outra: string) =>
  `dm_${createHash('sha256').update([uma, outra].sort().join()).digest('base64url')}`

export function rotasDeConversas({ banco, sessoes, fluxos, salas, lacos, pessoas, presenca, midia }: Pecas) {
  const MINHA = `SELECT conversa.*, lido FROM conversa JOIN participante ON conversa = id WHERE conta = ?`

  function achar(conta: Conta, id: string): Conversa {
    const conversa = banco.um<Conversa>(`${MINHA} AND id = ?`, conta.id, id)
    if (!conversa) throw new Recusa(404, 'Esta conversa não existe mais ou não é sua.')
    return conversa
  }

  function acharGrupo(conta: Conta, id: string): Conversa {
    const conversa = achar(conta, id)
    if (conversa.tipo !== 'grupo') throw new Recusa(400, 'Isto só se faz em grupos.')
    return conversa
  }

  function mostrar({ id, tipo, nome, lido }: Conversa, eu: string) {
    const membros = banco.todos<{ id: string; nome: string }>(
      'SELECT conta.id, conta.nome FROM participante JOIN conta ON conta.id = participante.conta WHERE conversa = ? ORDER BY participante.rowid',
      id,
    )
    const outros = membros.filter((membro) => membro.id !== eu)
    const contas = banco.um<{ naoLidas: number; entradaSeq: number }>(
      `SELECT count(*) FILTER (WHERE seq > ? AND NOT apagada) AS naoLidas, coalesce(max(seq), 0) AS entradaSeq
       FROM mensagem WHERE sala = ? AND autor <> ?`,
      lido,
      id,
      eu,
    )
    return {
      id,
      tipo,
      nome: nome || outros.map((membro) => membro.nome).join(', ') || 'Só você',
      membros,
      emChamada: presenca.naSala(id),
      podeEscrever: salas.podeEscrever(eu, id),
      ...contas,
      ...(tipo === 'dm' && { com: outros[0] }),
    }
  }

  const avisarLista = (id: string) => fluxos.avisar('conversas', salas.leitores(id), { t: 'lista' })

  function exigirAmigos(eu: string, contas: string[]): void {
    if (contas.every((conta) => lacos.tipo(eu, conta) === 'amigo')) return
    throw new Recusa(403, 'Só com amigos: mande um pedido antes.')
  }

  function colocar(eu: string, id: string, contas: string[]): void {
    for (const conta of contas) {
      // What was said before somebody came is no news to them.
      banco.fazer(
        'INSERT INTO participante SELECT ?1, ?2, coalesce(max(seq), 0) FROM mensagem WHERE sala = ?1',
        id,
        conta,
      )
    }
    const novos = contas.filter((conta) => conta !== eu)
    fluxos.avisar('conversas', novos, { t: 'grupo', nome: pessoas.nome(eu) })
    avisarLista(id)
  }

  return new Hono()
    .get('/conversas', (c) => {
      const eu = sessoes.quem(c).conta.id
      const minhas = banco.todos<Conversa>(
        `${MINHA} ORDER BY coalesce((SELECT max(ts) FROM mensagem WHERE sala = conversa.id), criada) DESC`,
        eu,
      )
      return c.json({ conversas: minhas.map((conversa) => mostrar(conversa, eu)) })
    })
    .post('/conversas/dm', async (c) => {
      const { conta } = sessoes.quem(c)
      const { com } = await corpo(c, v.strictObject({ com: v.string() }))
      const id = idDaDm(conta.id, com)
      if (!banco.um('SELECT 1 FROM conversa WHERE id = ?', id)) {
        exigirAmigos(conta.id, [com])
        banco.juntos(() => {
          banco.fazer(`INSERT INTO conversa (id, tipo, criada) VALUES (?, 'dm', ?)`, id, relogio.agora())
          for (const pessoa of [conta.id, com]) {
            banco.fazer('INSERT INTO participante (conversa, conta) VALUES (?, ?)', id, pessoa)
          }
        })
        avisarLista(id)
      }
      return c.json({ conversa: mostrar(achar(conta, id), conta.id) })
    })
    .post('/conversas/grupo', async (c) => {
      const { conta } = sessoes.quem(c)
      const { membros, nome: titulo } = await corpo(
        c,
        v.strictObject({
          membros: v.pipe(v.array(v.string()), v.minLength(1, 'Escolha alguém para o grupo.')),
          nome: v.optional(nome),
        }),
      )
      const todos = [...new Set([conta.id, ...membros])]
      if (todos.length > MAX_GRUPO) throw new Recusa(400, `Um grupo tem até ${MAX_GRUPO} pessoas.`)
      exigirAmigos(conta.id, todos.slice(1))
      const id = `grupo_${randomUUID()}`
      banco.fazer(`INSERT INTO conversa VALUES (?, 'grupo', ?, ?, ?)`, id, titulo ?? null, conta.id, relogio.agora())
      colocar(conta.id, id, todos)
      return c.json({ conversa: mostrar(achar(conta, id), conta.id) })
    })
    .patch('/conversas/:id', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id } = acharGrupo(conta, c.req.param('id'))
      const forma = v.strictObject({ nome })
      banco.fazer('UPDATE conversa SET nome = ? WHERE id = ?', (await corpo(c, forma)).nome, id)
      avisarLista(id)
      return c.json({})
    })
    .post('/conversas/:id/membros', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id } = acharGrupo(conta, c.req.param('id'))
      const { conta: nova } = await corpo(c, v.strictObject({ conta: v.string() }))
      const ja = salas.leitores(id)
      if (ja.includes(nova)) return c.json({})
      if (ja.length >= MAX_GRUPO) throw new Recusa(409, `Um grupo tem até ${MAX_GRUPO} pessoas.`)
      exigirAmigos(conta.id, [nova])
      colocar(conta.id, id, [nova])
      return c.json({})
    })
    .delete('/conversas/:id/membros/:conta', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id, criador } = acharGrupo(conta, c.req.param('id'))
      const quem = c.req.param('conta')
      if (quem !== conta.id && criador !== conta.id) throw new Recusa(403, 'Só quem criou o grupo tira alguém dele.')
      const antes = salas.leitores(id)
      banco.fazer('DELETE FROM participante WHERE conversa = ? AND conta = ?', id, quem)
      fluxos.avisar('conversas', antes, { t: 'lista' })
      await midia.expulsar([id], quem)
      return c.json({})
    })
    .post('/conversas/:id/lido', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id } = achar(conta, c.req.param('id'))
      const { cursor } = await corpo(c, v.strictObject({ cursor: v.pipe(v.number(), v.safeInteger(), v.minValue(0)) }))
      // Never past what was written: the next message would come already read.
      banco.fazer(
        `UPDATE participante SET lido = max(lido, min(?, (SELECT coalesce(max(seq), 0) FROM mensagem WHERE sala = ?)))
         WHERE conversa = ? AND conta = ?`,
        cursor,
        id,
        id,
        conta.id,
      )
      return c.json({})
    })
}
