/*
 * Gives the staff the queue of open reports, their attachments and the means to decide them. Each
 * route calls exigirEquipe before anything else, then reads the denuncia table, and mostrar turns
 * a row and its stored evidence into what the staff sees. Reports on the same target are tied by
 * alvoId: they share a count of reporters, the seal on an attachment and the decision. A decision
 * writes to the database in one transaction and only then removes a suspended person from calls.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import { COMUNS, type Denuncia, GRAVES, PARA_AUTORIDADES } from '#comum/tipos/denuncias.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import type { Prova } from './envio.ts'
import { exigirEquipe, motivo } from './equipe.ts'

/**
 * A row as the table holds it. prova is JSON text, decisao is null while the report waits, and the
 * two people become null once their accounts are deleted.
 */
interface Guardada extends Pick<Denuncia, 'id' | 'alvo' | 'categoria' | 'prioridade' | 'detalhes' | 'criadaEm'> {
  alvoId: string
  acusado: string | null
  denunciante: string | null
  prova: string
  decisao: string | null
}

/**
 * The two punishments are independent of each other, but neither goes with 'improcedente'.
 */
const forma = v.pipe(
  v.strictObject({
    decisao: v.picklist(['improcedente', 'procedente', 'encaminhada']),
    motivo,
    apagar: v.boolean(),
    suspender: v.boolean(),
  }),
  v.check(
    ({ decisao, apagar, suspender }) => decisao !== 'improcedente' || !(apagar || suspender),
    'Uma denúncia improcedente não pune ninguém.',
  ),
)

/** The reports that wait, their evidence, and the staff's word on them. */
export function rotasDaFila({ banco, sessoes, mensagens, pessoas, lacos, midia }: Pecas) {
  function achar(id: string): Guardada {
    const denuncia = banco.um<Guardada>('SELECT * FROM denuncia WHERE id = ?', id)
    if (!denuncia) throw new Recusa(404, 'Esta denúncia não existe.')
    return denuncia
  }

  /** One such report on a message hides its attachment under all the others too. */
  const lacrada = ({ alvoId }: Guardada) =>
    Boolean(banco.um('SELECT 1 FROM denuncia WHERE alvoId = ? AND categoria = ?', alvoId, PARA_AUTORIDADES))

  const quem = (conta: string | null) =>
    conta ? { etiqueta: lacos.etiqueta(conta), nome: pessoas.nome(conta) } : undefined

  // abertas must include the report itself, because the count of others is taken from it.
  function mostrar(denuncia: Guardada, abertas: readonly Guardada[]): Denuncia {
    const { id, alvo, alvoId, categoria, prioridade, detalhes, criadaEm, acusado, denunciante } = denuncia
    const { mensagem, ...onde }: Prova = JSON.parse(denuncia.prova)
    const anexo = banco.um<{ nome: string; mime: string }>(
      'SELECT nome, mime FROM anexoDenunciado WHERE denuncia = ?',
      id,
    )
    // Counts people and not reports: with two reports from one person and one from another the set
    // has 2 entries, so outras is 1.
    const denunciantes = new Set(abertas.filter((outra) => outra.alvoId === alvoId).map((outra) => outra.denunciante))
    return {
      ...{ id, alvo, categoria, prioridade, detalhes, criadaEm, ...onde },
      motivoTexto: COMUNS.get(categoria) ?? GRAVES.get(categoria) ?? categoria,
      alvoConta: quem(acusado),
      denunciante: quem(denunciante),
      outras: denunciantes.size - 1,
      mensagem: mensagem && { ...mensagem, anexo: anexo && { ...anexo, exibir: !lacrada(denuncia) } },
    }
  }

  // Covers all voice rooms that the account has access to, not just one that it is in now.
  function tirarDasChamadas(conta: string): Promise<void> {
    const salas = banco.todos<{ sala: string }>(`SELECT sala FROM acesso WHERE conta = ? AND tipo = 'voice'`, conta)
    return midia.expulsar(
      salas.map(({ sala }) => sala),
      conta,
    )
  }

  return new Hono()
    .basePath('/platform/denuncias')
    .get('/', (c) => {
      exigirEquipe(sessoes, c)
      // Within a priority the rowid keeps the order of arrival.
      const abertas = banco.todos<Guardada>('SELECT * FROM denuncia WHERE decisao IS NULL ORDER BY prioridade, rowid')
      return c.json({ denuncias: abertas.map((denuncia) => mostrar(denuncia, abertas)) })
    })
    .get('/:id/anexo', (c) => {
      exigirEquipe(sessoes, c)
      const denuncia = achar(c.req.param('id'))
      // Checked again here, since exibir only tells the screen what to show. The seal holds even
      // after the report that caused it is decided.
      if (lacrada(denuncia)) throw new Recusa(403, 'Este anexo só é entregue às autoridades.')
      const anexo = banco.um<{ mime: string; bytes: Uint8Array<ArrayBuffer> }>(
        'SELECT mime, bytes FROM anexoDenunciado WHERE denuncia = ?',
        denuncia.id,
      )
      if (!anexo) throw new Recusa(404, 'Esta denúncia não tem anexo.')
      // The stored type goes out as it is, and nosniff keeps the browser from guessing another
      // from the bytes.
      return c.body(anexo.bytes, 200, { 'content-type': anexo.mime, 'x-content-type-options': 'nosniff' })
    })
    .post('/:id/decisao', async (c) => {
      const juiz = exigirEquipe(sessoes, c)
      const { decisao, motivo, apagar, suspender } = await corpo(c, forma)
      const { alvo, alvoId, acusado, decisao: anterior } = achar(c.req.param('id'))
      // Any earlier decision counts, 'encaminhada' included, so a decision cannot be replaced.
      if (anterior) throw new Recusa(409, 'Esta denúncia já foi decidida.')
      // False when deletion was not asked for or the target is an account, which skips the
      // deletion below.
      const mensagem = apagar && alvo === 'message' && mensagens.achar(alvoId)
      banco.juntos(() => {
        // Goes by target and not by report id, so the other open reports on it close with the same
        // reason. Those already decided keep theirs.
        banco.fazer(
          'UPDATE denuncia SET decisao = ?, motivo = ?, decididaPor = ? WHERE alvoId = ? AND decisao IS NULL',
          ...[decisao, motivo, juiz.id, alvoId],
        )
        if (mensagem) mensagens.apagar(mensagem)
        if (suspender && acusado) sessoes.suspender(acusado)
      })
      // Kept until after the transaction, whose callback does not wait for promises.
      if (suspender && acusado) await tirarDasChamadas(acusado)
      return c.json({})
    })
}
