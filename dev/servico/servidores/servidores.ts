/*
 * Handles servers as a whole: listing one's own, creating, deleting and leaving them, and
 * reporting their latest activity and members. Handlers take the account from `sessoes.quem`, go
 * through `direitos.membro` when the path names a server, and refuse by throwing `Recusa`.
 * Creation and deletion write first and call `membros.avisar` afterwards, so that whoever reloads
 * on the notice finds the new state. Creating needs the terms version that `/servers/requisitos`
 * gives out.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import type { Servidor } from './direitos.ts'
import { nome } from './formas.ts'

/**
 * Given out by `/servers/requisitos` and demanded back literally on creation, so once it changes,
 * the former value is refused.
 */
const TERMOS = '2026-01'

/** What an account still needs before it may answer for a server. */
const oQueFalta = ({ email, fone, totp }: Conta): string[] => [
  ...(email && fone ? [] : ['Selo azul: e-mail e celular confirmados.']),
  ...(totp ? [] : ['Verificação em duas etapas ativada.']),
]

/** A new server starts with one room of each sort. */
const CANAIS = [
  { tipo: 'text', nome: 'geral', sala: null },
  { tipo: 'voice', nome: 'geral', sala: null },
  { tipo: 'voice', nome: 'Assistir junto', sala: 'youtube' },
]

export function rotasDeServidores({ banco, sessoes, direitos, membros, salas, midia, gatil }: Pecas) {
  return new Hono()
    .get('/servers', (c) => {
      const { conta } = sessoes.quem(c)
      // Rowid order of `membro` lists the servers in the order they were joined.
      const meus = banco.todos<Servidor>(
        'SELECT servidor.* FROM membro JOIN servidor ON id = membro.servidor WHERE conta = ? ORDER BY membro.rowid',
        conta.id,
      )
      return c.json({
        servidores: meus.map((servidor) => membros.mostrar(servidor, conta)),
        equipe: conta.papel === 'admin',
      })
    })
    .get('/servers/requisitos', (c) => {
      const falta = oQueFalta(sessoes.quem(c).conta)
      return c.json({ podeCriar: !falta.length, falta, termos: TERMOS })
    })
    .post('/servers', async (c) => {
      const { conta } = sessoes.quem(c)
      const { name } = await corpo(c, v.strictObject({ name: nome, termos: v.literal(TERMOS, 'Aceite os termos.') }))
      // Checked here as well, since `podeCriar` only informs the app; the refusal names just the
      // first gap.
      const [falta] = oQueFalta(conta)
      if (falta) throw new Recusa(403, `Falta na sua conta: ${falta}`)
      const id = randomUUID()
      banco.juntos(() => {
        banco.fazer('INSERT INTO servidor (id, nome, dono) VALUES (?, ?, ?)', id, name, conta.id)
        // The owner needs a member row too: `membros.de`, `membros.eh` and the list of one's
        // servers read only `membro`.
        banco.fazer('INSERT INTO membro VALUES (?, ?)', id, conta.id)
        // The two 'geral' rooms share a name, so the sort and a UUID make up the id.
        for (const { tipo, nome, sala } of CANAIS) {
          banco.fazer(
            'INSERT INTO canal (servidor, tipo, id, nome, protegido, sala) VALUES (?, ?, ?, ?, 1, ?)',
            id,
            tipo,
            `${tipo}_${randomUUID()}`,
            nome,
            sala,
          )
        }
      })
      membros.avisar(id)
      return c.json({ servidor: membros.mostrar(direitos.membro(conta, id), conta) })
    })
    .delete('/servers/:id', async (c) => {
      const { conta, sessao } = sessoes.quem(c)
      const servidor = direitos.membro(conta, c.req.param('id'))
      const { confirmar } = await corpo(c, v.strictObject({ confirmar: v.string() }))
      if (servidor.dono !== conta.id) throw new Recusa(403, 'Só o dono exclui o servidor.')
      // Compared exactly: 'fim' doesn't delete 'Fim'.
      if (confirmar !== servidor.nome) throw new Recusa(400, 'O nome digitado não é o do servidor.')
      if (conta.totp && !sessoes.confirmouAgora(sessao)) {
        throw new Recusa(403, 'Confirme o código do autenticador para excluir.', 'exige_2fa')
      }
      // Both lists are read before the DELETE: the notice has to reach the former members, and the
      // voice rooms still have to be closed once the server is gone.
      const antes = membros.de(servidor.id)
      const deVoz = salas.deVoz(servidor.id)
      banco.fazer('DELETE FROM servidor WHERE id = ?', servidor.id)
      membros.avisar(servidor.id, antes)
      await midia.encerrar(deVoz)
      return c.json({})
    })
    .get('/servers/atividade', (c) => {
      const { conta } = sessoes.quem(c)
      // What one says oneself is no news; a server without any still counts, or its first message would go unmarked.
      const linhas = banco.todos<{ servidor: string; ultima: number; mencao: number }>(
        `SELECT membro.servidor, coalesce(max(ts), 0) AS ultima, coalesce(max(ts) FILTER (WHERE EXISTS (
           SELECT 1 FROM json_each(mencoes) WHERE value ->> 'id' IN (?1, 'everyone'))), 0) AS mencao
         FROM membro LEFT JOIN canal ON canal.servidor = membro.servidor AND canal.tipo = 'text'
         LEFT JOIN mensagem ON mensagem.sala = canal.id AND autor <> ?1 AND NOT apagada
         WHERE conta = ?1 GROUP BY membro.servidor`,
        conta.id,
      )
      const atividade = Object.fromEntries(linhas.map(({ servidor, ultima, mencao }) => [servidor, { ultima, mencao }]))
      return c.json({ atividade, agora: relogio.agora() })
    })
    .get('/servers/:id/membros', (c) => {
      const { conta } = sessoes.quem(c)
      const { id } = direitos.membro(conta, c.req.param('id'))
      // Rows (a, x), (a, y), (b, x) become `{ a: [x, y], b: [x] }`; members without a role have no
      // key.
      const cargosDe: Record<string, string[]> = {}
      for (const { conta, cargo } of banco.todos<{ conta: string; cargo: string }>(
        'SELECT conta, cargo FROM cargoDe WHERE servidor = ?',
        id,
      )) {
        cargosDe[conta] = [...(cargosDe[conta] ?? []), cargo]
      }
      const cargos = banco.todos(
        'SELECT id, nome AS name, cor AS color FROM cargo WHERE servidor = ? ORDER BY rowid',
        id,
      )
      return c.json({ membros: membros.de(id), cargos, cargosDe, mascote: gatil.resumo(id) })
    })
    .delete('/servers/:id/membros/eu', (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.membro(conta, c.req.param('id'))
      // An owner who left would still stand in `dono`, but without a member row.
      if (servidor.dono === conta.id) throw new Recusa(409, 'O servidor é seu: para sair, exclua.')
      membros.sair(conta.id, servidor.id)
      return c.json({})
    })
}
