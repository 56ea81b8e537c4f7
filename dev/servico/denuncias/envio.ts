/*
 * Takes a report about a message or an account and stores it with a copy of the evidence. The
 * route validates the body, then daMensagem or daConta checks the target and returns an Acusacao
 * in one common shape. The report and the copied attachment are written together, so later changes
 * to the message do not touch them.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import { COMUNS, type Denuncia, GRAVES, MAIORES_DETALHES, URGENTES } from '#comum/tipos/denuncias.ts'
import type { Conta } from '../contas/sessoes.ts'
import { textoAte } from '../eventos/formas.ts'
import { ID_DO_MASCOTE } from '../mascote/gatil.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'

/** A message and its whereabouts, as they were when it was reported. */
export type Prova = Partial<Pick<Denuncia, 'privada' | 'servidor' | 'mensagem'>>

/**
 * What both kinds of target come down to. arquivo is the id of the attachment still to be copied,
 * null when there is none.
 */
interface Acusacao {
  acusado: string
  prova: Prova
  arquivo: string | null
}

const campos = {
  id: v.string(),
  motivo: v.picklist([...COMUNS.keys(), ...GRAVES.keys()], 'Escolha um motivo da lista.'),
  detalhes: textoAte(MAIORES_DETALHES),
}
/**
 * The alvo field selects the shape. Only a message needs a sala, and strictObject refuses one sent
 * with an account.
 */
const forma = v.variant('alvo', [
  v.strictObject({ alvo: v.literal('message'), sala: v.string(), ...campos }),
  v.strictObject({ alvo: v.literal('user'), ...campos }),
])

/**
 * Lower goes first in the queue. URGENTES is tested before GRAVES, so a reason in both gets 0:
 * 'autolesao' gives 0, 'conteudo_ilegal' 1, 'odio' 2 and 'spam' 3.
 */
function prioridadeDe(motivo: string): Denuncia['prioridade'] {
  if (URGENTES.has(motivo)) return 0
  if (GRAVES.has(motivo)) return 1
  return motivo === 'spam' ? 3 : 2
}

/** Anybody reports a message that they can read, or an account. */
export function rotasDeEnvio({ banco, sessoes, salas, mensagens, pessoas, direitos }: Pecas) {
  function daMensagem(conta: Conta, id: string, sala: string): Acusacao {
    // Read first, so someone without access to the room is refused before anything is said about
    // the message.
    const { servidor } = salas.ler(conta, sala)
    const achada = mensagens.achar(id)
    // The room must match the message's own. Otherwise a person could name a room they can read to
    // report a message from one they cannot.
    if (achada?.sala !== sala || achada.apagada) throw new Recusa(404, 'Esta mensagem não existe mais.')
    const { autor, ts, editada, encaminhada, texto, gif, arquivo } = achada
    if (autor === ID_DO_MASCOTE) throw new Recusa(400, 'O que o mascote diz não se denuncia.')
    const mensagem = {
      enviadaEm: ts,
      editadaEm: editada ?? undefined,
      encaminhada: Boolean(encaminhada),
      texto,
      gif: gif ? JSON.parse(gif) : undefined,
      autor: { nome: pessoas.nome(autor) },
    }
    // The server's name is copied as it is now. A room without a server is marked as private
    // instead.
    const onde = servidor ? { servidor: { nome: direitos.membro(conta, servidor).nome } } : { privada: true }
    return { acusado: autor, prova: { ...onde, mensagem }, arquivo }
  }

  function daConta(id: string): Acusacao {
    if (!banco.um('SELECT 1 FROM conta WHERE id = ?', id)) throw new Recusa(404, 'Essa pessoa não existe.')
    return { acusado: id, prova: {}, arquivo: null }
  }

  return new Hono().post('/reports', async (c) => {
    const { conta } = sessoes.quem(c)
    const pedido = await corpo(c, forma)
    const { alvo, motivo, detalhes } = pedido
    const { acusado, prova, arquivo } = alvo === 'user' ? daConta(pedido.id) : daMensagem(conta, pedido.id, pedido.sala)
    // Checked after the target is resolved, because the author of a message is known only then.
    if (acusado === conta.id) throw new Recusa(400, 'Não dá para denunciar a própria conta.')
    const id = randomUUID()
    // The report goes in first, since anexoDenunciado refers to it, and both rows belong to one
    // transaction.
    banco.juntos(() => {
      banco.fazer(
        `INSERT INTO denuncia (id, alvo, alvoId, acusado, denunciante, categoria, prioridade, detalhes, criadaEm, prova)
         VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
        ...[id, alvo, pedido.id, acusado, conta.id, motivo, prioridadeDe(motivo), detalhes],
        relogio.agora(),
        JSON.stringify(prova),
      )
      // Without an attachment arquivo is null, and id = NULL matches no row, so nothing is
      // inserted. The columns go by position: tipo lands in mime.
      banco.fazer('INSERT INTO anexoDenunciado SELECT ?, nome, tipo, bytes FROM arquivo WHERE id = ?', id, arquivo)
    })
    return c.json({})
  })
}
