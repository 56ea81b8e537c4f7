/*
 * Runs the verification of servers. An owner's POST adds a row to `verificacao` once the mandatory
 * criteria hold; `decidirVerificacao`, which no route here calls, rules on that row and sets the
 * server's `selo`. A request thus goes from 'pendente' to 'aprovado' or 'negado', and an approved
 * one can become 'revogado'. `situacao` derives what the owner sees from the seal and the rows,
 * and the POST decides by that same result.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Criterio, Verificacao } from '#comum/tipos/gestao.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import type { Servidor } from './direitos.ts'
import { OFICIAL } from './tabelas.ts'

const MENOR_APRESENTACAO = 20
const MENOS_MEMBROS = 3

type Decisao = 'aprovado' | 'negado' | 'revogado'

/** The staff's word on a server's latest request. Only a verified server stays in Descobrir. */
export function decidirVerificacao({ banco, membros }: Pecas, servidor: string, decisao: Decisao, motivo = ''): void {
  const aprovado = decisao === 'aprovado'
  banco.juntos(() => {
    // Only the newest request counts, and it must be in the state the decision starts from:
    // 'aprovado' for a revocation, otherwise 'pendente'. If not, no row changes and the throw
    // comes before the server is touched.
    const achou = banco.fazer(
      `UPDATE verificacao SET estado = ?, motivo = ?
       WHERE rowid = (SELECT max(rowid) FROM verificacao WHERE servidor = ?) AND estado = ?`,
      decisao,
      motivo,
      servidor,
      decisao === 'revogado' ? 'aprovado' : 'pendente',
    )
    if (!achou) throw new Recusa(409, 'Não há o que decidir sobre este servidor.')
    // Even an approval sets `listado` to 0, as listing is the owner's own step. The empty seal is
    // falsy, which is how `situacao` recognises an unverified server.
    banco.fazer('UPDATE servidor SET selo = ?, listado = 0 WHERE id = ?', aprovado ? 'verificado' : '', servidor)
  })
  membros.avisar(servidor)
}

/** What a server needs for the seal. */
export function criteriosDe(
  { banco, membros }: Pecas,
  dono: Conta,
  { id, descricao, icone, capa }: Servidor,
): Criterio[] {
  // `json_each` gives one row per permission of each role, so a single matching permission held by
  // anyone but the owner suffices.
  const moderador = banco.um(
    `SELECT 1 FROM cargoDe JOIN cargo ON cargo.id = cargoDe.cargo, json_each(permissoes)
       WHERE cargoDe.servidor = ? AND conta <> ? AND value IN ('members.kick', 'members.ban')`,
    id,
    dono.id,
  )
  // The first call fixes whether the criterion is mandatory; `ok` may be a row, an id or a
  // boolean.
  const criterio = (obrigatorio: boolean) => (id: string, texto: string, ok: unknown) => ({
    id,
    texto,
    ok: Boolean(ok),
    obrigatorio,
  })
  const [exigido, desejado] = [criterio(true), criterio(false)]
  // Order matters: the POST names the first mandatory gap. Spreading the description counts code
  // points, so '😀' is one character where `length` gives 2.
  return [
    exigido('dono', 'Dono com verificação em duas etapas', dono.totp),
    exigido('foto', 'Foto do servidor', icone),
    exigido(
      'apresentacao',
      `Apresentação com pelo menos ${MENOR_APRESENTACAO} caracteres`,
      [...descricao.trim()].length >= MENOR_APRESENTACAO,
    ),
    exigido('membros', `Pelo menos ${MENOS_MEMBROS} membros`, membros.de(id).length >= MENOS_MEMBROS),
    desejado('capa', 'Capa do servidor', capa),
    desejado('moderacao', 'Um moderador além do dono', moderador),
  ]
}

/** An owner's request for the seal. */
export function rotasDeVerificacao(pecas: Pecas) {
  const { banco, sessoes, direitos } = pecas

  function proprio(conta: Conta, id: string): Servidor {
    const servidor = direitos.membro(conta, id)
    if (id === OFICIAL) throw new Recusa(400, 'O servidor oficial não passa por verificação.')
    if (servidor.dono !== conta.id) throw new Recusa(403, 'Só o dono cuida da verificação do servidor.')
    return servidor
  }

  // With an empty seal and the rows 'pendente', 'revogado' (newest first), this gives `estado`
  // 'revogado', `pedido: true` and the revocation as `ultimaDecisao`.
  function situacao(dono: Conta, servidor: Servidor): Verificacao {
    const pedidos = banco.todos<{ estado: Decisao | 'pendente'; motivo: string }>(
      'SELECT estado, motivo FROM verificacao WHERE servidor = ? ORDER BY rowid DESC',
      servidor.id,
    )
    const ultimaDecisao = pedidos.find(({ estado }) => estado !== 'pendente')
    return {
      estado: servidor.selo || (ultimaDecisao?.estado === 'revogado' ? 'revogado' : 'nao_verificado'),
      criterios: criteriosDe(pecas, dono, servidor),
      ...(pedidos[0]?.estado === 'pendente' && { pedido: true }),
      ...(ultimaDecisao && { ultimaDecisao }),
    }
  }

  return new Hono()
    .get('/servers/:id/verificacao', (c) => {
      const { conta } = sessoes.quem(c)
      // `proprio` runs first, as an argument, so `conta` is the owner by the time `situacao` takes
      // it as `dono`.
      return c.json(situacao(conta, proprio(conta, c.req.param('id'))))
    })
    .post('/servers/:id/verificacao', async (c) => {
      const { conta } = sessoes.quem(c)
      await corpo(c, v.strictObject({}))
      // Nothing is awaited from here to the INSERT, so two simultaneous requests to this process
      // can't both find none pending.
      const servidor = proprio(conta, c.req.param('id'))
      const { estado, pedido, criterios } = situacao(conta, servidor)
      if (estado === 'verificado') throw new Recusa(409, 'Este servidor já é verificado.')
      if (pedido) throw new Recusa(409, 'Já há um pedido em análise.')
      const falta = criterios.find(({ ok, obrigatorio }) => obrigatorio && !ok)
      if (falta) throw new Recusa(409, `Ainda falta: ${falta.texto}.`)
      banco.fazer(
        'INSERT INTO verificacao (id, servidor, em) VALUES (?, ?, ?)',
        randomUUID(),
        servidor.id,
        relogio.agora(),
      )
      return c.json({})
    })
}
