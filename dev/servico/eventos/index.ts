/*
 * Serves a server's events over HTTP: listing, creating, reading, editing, cancelling and
 * answering. A request passes through its body's form, the session, and the member's rights before
 * `agenda` or the database is touched. The shared openers `abrir` and `paraEditar` do those checks
 * for a single event and hand back a `responder`, which builds the answer from the row as it
 * stands after the change. Stored rows don't go out as they are; `mostrar` shapes them for the
 * account that asks.
 */
import { type Context, Hono } from 'hono'
import * as v from 'valibot'
import {
  type Evento,
  MAIOR_DESCRICAO,
  MAIOR_TITULO,
  MAIS_VAGAS,
  MENOS_VAGAS,
  type Nomeado,
} from '#comum/tipos/eventos.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import type { Servidor } from '../servidores/direitos.ts'
import type { Agenda, EventoGuardado } from './agenda.ts'
import { inicio, jogo, nomeAte, textoAte } from './formas.ts'

/** How long an event stays in the list after its end. */
const NA_LISTA_MS = 86_400_000

/**
 * A whole number within both limits, the limits included. One message serves all three checks.
 */
const entre = (menor: number, maior: number, erro: string) =>
  v.pipe(v.number(), v.integer(erro), v.minValue(menor, erro), v.maxValue(maior, erro))

/**
 * Strict, so an unknown key is refused. Editing uses this same form, so a patch must send every
 * field, not just the changed ones.
 */
const forma = v.strictObject({
  titulo: nomeAte(MAIOR_TITULO),
  jogo: v.nullable(jogo),
  inicio,
  duracaoMin: entre(15, 24 * 60, 'Um evento dura de 15 minutos a um dia.'),
  canalVoz: v.nullable(v.string()),
  vagas: v.nullable(entre(MENOS_VAGAS, MAIS_VAGAS, `As vagas vão de ${MENOS_VAGAS} a ${MAIS_VAGAS}.`)),
  descricao: textoAte(MAIOR_DESCRICAO),
})

/** A server's agenda, and its members' answers. A body is read first: after it nothing waits, so nothing races. */
export function rotasDosEventos({ banco, sessoes, direitos }: Pecas, agenda: Agenda) {
  /** A tournament's event follows its tournament. */
  const edita = (conta: Conta, servidor: Servidor, { id, criador }: EventoGuardado) =>
    (criador === conta.id || direitos.administra(conta, servidor)) &&
    !banco.um('SELECT 1 FROM torneio WHERE evento = ?', id)

  // The answer depends on who asks: `minha` and `podeEditar` are for `conta`.
  function mostrar(conta: Conta, servidor: Servidor, evento: EventoGuardado): Evento {
    const { id, titulo, jogo, estado, inicio, fim, duracaoMin, canalVoz, vagas, descricao } = evento
    const presencas = agenda.presencas(evento)
    // `minha` is the first of these lists that holds the account. It can be "espera", which is
    // never stored: such a person's stored answer is "vou".
    const listas = ['vou', 'talvez', 'espera'] as const
    return {
      ...{ id, titulo, jogo, estado, inicio, fim, duracaoMin, vagas, descricao, presencas },
      canalVoz: banco.um<Nomeado>(`SELECT id, nome FROM canal WHERE tipo = 'voice' AND id = ?`, canalVoz) ?? null,
      minha: listas.find((lista) => presencas[lista].some((pessoa) => pessoa.id === conta.id)) ?? null,
      podeEditar: edita(conta, servidor, evento),
    }
  }

  function abrir(c: Context) {
    const { conta } = sessoes.quem(c)
    const { id = '', ev = '' } = c.req.param()
    const servidor = direitos.membro(conta, id)
    // Fetches the event again on purpose, since the `evento` returned beside it was read before
    // the change and would show old values.
    const responder = () => c.json({ evento: mostrar(conta, servidor, agenda.achar(id, ev)) })
    return { conta, servidor, evento: agenda.achar(id, ev), responder }
  }

  function paraEditar(c: Context) {
    const aberto = abrir(c)
    const { conta, servidor, evento } = aberto
    // The right is checked before the state, so a member who may not edit gets 403 even for a
    // cancelled event.
    if (!edita(conta, servidor, evento))
      throw new Recusa(403, 'Só quem marcou o evento, ou a administração, mexe nele.')
    if (evento.estado !== 'agendado') throw new Recusa(409, 'Este evento já começou ou foi cancelado.')
    return aberto
  }

  return new Hono()
    .basePath('/servers/:id/eventos')
    .get('/', (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.membro(conta, c.req.param('id'))
      // Goes by the end time and not by the state, so a cancelled event stays listed too, until a
      // day after it would have ended. `rowid` keeps events with the same start in the order they
      // were made.
      const eventos = banco.todos<EventoGuardado>(
        'SELECT * FROM evento WHERE servidor = ? AND fim > ? ORDER BY inicio, rowid',
        servidor.id,
        relogio.agora() - NA_LISTA_MS,
      )
      return c.json({
        eventos: eventos.map((evento) => mostrar(conta, servidor, evento)),
        podeCriar: direitos.permissoes(conta, servidor).includes('channels.manage'),
      })
    })
    .post('/', async (c) => {
      const dados = await corpo(c, forma)
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, c.req.param('id'), 'channels.manage')
      // The row and its card in the chat are stored together or not at all.
      const evento = banco.juntos(() => agenda.criar(servidor.id, conta.id, dados))
      return c.json({ evento: mostrar(conta, servidor, evento) })
    })
    .get('/:ev', (c) => abrir(c).responder())
    .patch('/:ev', async (c) => {
      const dados = await corpo(c, forma)
      const { evento, responder } = paraEditar(c)
      agenda.editar(evento, dados)
      return responder()
    })
    .post('/:ev/cancelar', async (c) => {
      // Takes nothing but an empty object.
      await corpo(c, v.strictObject({}))
      const { evento, responder } = paraEditar(c)
      // Joined so that an event can't end up cancelled without its notice. The notice calls those
      // who have a seat, not the wait list or the "talvez".
      banco.juntos(() => {
        agenda.mudarEstado(evento, 'cancelado')
        agenda.anunciar(evento, `"${evento.titulo}" foi cancelado.`)
      })
      return responder()
    })
    .post('/:ev/presenca', async (c) => {
      const { resposta } = await corpo(c, v.strictObject({ resposta: v.nullable(v.picklist(['vou', 'talvez'])) }))
      const { conta, servidor, evento, responder } = abrir(c)
      // Answers are still taken while the event is live, unlike edits.
      if (!['agendado', 'ao_vivo'].includes(evento.estado)) throw new Recusa(409, 'Este evento já saiu da agenda.')
      // Saying the same again keeps one's place in the line.
      const minha = [evento.id, conta.id, resposta]
      // `IS NOT` also compares with null, so a null answer deletes whatever was stored, and
      // nothing is inserted after it. Going from "vou" to "talvez" deletes the row too, so a later
      // "vou" gets a new `ordem` at the end of the line.
      banco.fazer('DELETE FROM respostaAoEvento WHERE evento = ? AND conta = ? AND resposta IS NOT ?', ...minha)
      if (resposta) {
        // A repeated answer finds its row still there; the unique pair of event and account makes
        // the insert do nothing, and the old `ordem` stays.
        const guardar = 'INSERT OR IGNORE INTO respostaAoEvento (evento, conta, resposta, servidor) VALUES (?, ?, ?, ?)'
        banco.fazer(guardar, ...minha, servidor.id)
      }
      agenda.avisar(servidor.id)
      return responder()
    })
}
