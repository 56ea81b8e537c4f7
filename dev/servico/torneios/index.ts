/*
 * Lists, creates and cancels a server's tournaments, and mounts the routes for teams and matches
 * under each one. A tournament is always created with a calendar event, and cancelling closes
 * both. `andar` moves tournaments from sign-up to check-in by the clock, and creation calls it
 * too. The routes share one set of `registros`, which reads, changes and answers tournaments.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import {
  CHECKIN_MS,
  FORMATOS,
  MAIOR_NOME_DE_TORNEIO,
  MAIORES_REGRAS,
  MAXIMOS_DE_TIMES,
  type ResumoDeTorneio,
  SERIES,
  TAMANHOS_DE_TIME,
} from '#comum/tipos/torneios.ts'
import type { Agenda } from '../eventos/agenda.ts'
import { inicio, jogo, nomeAte, textoAte } from '../eventos/formas.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { rotasDeDisputa } from './disputa.ts'
import { criarRegistros, exigirInscricoes } from './registros.ts'
import { rotasDeTimes } from './times.ts'

/**
 * The tournament form asks for no duration, but the calendar event needs one.
 */
const DURACAO_DO_EVENTO_MIN = 240

/**
 * The allowed numbers of teams depend on the format, so `maxTimes` is only a number in the object
 * and is checked against `formato` afterwards.
 */
const forma = v.pipe(
  v.strictObject({
    nome: nomeAte(MAIOR_NOME_DE_TORNEIO),
    jogo,
    formato: v.picklist(['eliminatoria', 'pontos']),
    tamanhoTime: v.picklist(TAMANHOS_DE_TIME),
    maxTimes: v.number(),
    melhorDe: v.picklist(SERIES),
    inicio,
    canalVoz: v.nullable(v.string()),
    regras: textoAte(MAIORES_REGRAS),
  }),
  v.check(
    ({ formato, maxTimes }) => MAXIMOS_DE_TIMES[formato].some((n) => n === maxTimes),
    'Este formato não aceita esse número de times.',
  ),
)

/** A server's tournaments: their routes, and their step on the clock. */
export function criarTorneios(pecas: Pecas, agenda: Agenda) {
  const { banco, sessoes, direitos } = pecas
  const registros = criarRegistros(pecas)

  // Opens the check-in of each tournament that starts within `CHECKIN_MS` or has already started.
  // Only those still in `inscricoes` match, so running it again moves nothing twice.
  function andar(): void {
    const abertos = banco.todos<{ servidor: string }>(
      `UPDATE torneio SET estado = 'checkin' WHERE estado = 'inscricoes' AND inicio <= ? RETURNING servidor`,
      relogio.agora() + CHECKIN_MS,
    )
    // There is one row for each tournament moved, so a server with two of them is told twice.
    for (const { servidor } of abertos) registros.avisar(servidor)
  }

  const rotas = new Hono()
    .basePath('/servers/:id/torneios')
    .get('/', (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.membro(conta, c.req.param('id'))
      // Open tournaments sort as NULL and come first, soonest start first; closed ones follow,
      // latest first. Open starts 5 and 9 with closed starts 1 and 3 come out as 5, 9, 3, 1.
      const torneios = banco.todos<ResumoDeTorneio>(
        `SELECT id, nome, jogo, formato, tamanhoTime, maxTimes, inicio, estado, campeao,
           (SELECT count(*) FROM timeInscrito WHERE timeInscrito.torneio = torneio.id) AS times
         FROM torneio WHERE servidor = ? ORDER BY iif(estado IN ('encerrado', 'cancelado'), inicio, NULL) DESC NULLS FIRST, inicio`,
        servidor.id,
      )
      return c.json({ torneios, podeCriar: direitos.permissoes(conta, servidor).includes('channels.manage') })
    })
    .post('/', async (c) => {
      const { nome, jogo, formato, tamanhoTime, maxTimes, melhorDe, inicio, canalVoz, regras } = await corpo(c, forma)
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, c.req.param('id'), 'channels.manage').id
      const id = randomUUID()
      // The event comes first because the tournament's row must refer to it; in one transaction,
      // neither is left without the other.
      banco.juntos(() => {
        const evento = agenda.criar(servidor, conta.id, {
          titulo: nome,
          jogo,
          inicio,
          duracaoMin: DURACAO_DO_EVENTO_MIN,
          canalVoz,
          vagas: null,
          descricao: `${FORMATOS[formato]}, ${tamanhoTime}x${tamanhoTime}, MD${melhorDe}. Os times se inscrevem em Campeonatos.`,
        })
        banco.fazer(
          `INSERT INTO torneio (id, servidor, organizador, evento, nome, jogo, formato, tamanhoTime, maxTimes, melhorDe,
           inicio, regras) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
          ...[id, servidor, conta.id, evento.id, nome, jogo, formato, tamanhoTime, maxTimes, melhorDe, inicio, regras],
        )
      })
      // A tournament created inside the check-in window opens it now, and the answer below already
      // shows that state.
      andar()
      registros.avisar(servidor)
      // This path has no `:t`, so the new id is handed over.
      return registros.responder(c, id)
    })
    .get('/:t', (c) => registros.responder(c))
    .post('/:t/cancelar', async (c) => {
      await corpo(c, v.strictObject({}))
      return registros.agir(c, ({ torneio, times, organizo }) => {
        if (!organizo) throw new Recusa(403, 'Só a organização cancela o campeonato.')
        exigirInscricoes(torneio)
        banco.fazer(`UPDATE torneio SET estado = 'cancelado' WHERE id = ?`, torneio.id)
        const evento = agenda.achar(torneio.servidor, torneio.evento)
        agenda.mudarEstado(evento, 'cancelado')
        // Every player signed up is told, including those in incomplete teams.
        const jogadores = times.flatMap((time) => time.jogadores)
        agenda.anunciar(evento, `O campeonato "${torneio.nome}" foi cancelado.`, jogadores)
      })
    })
    .route('/:t', rotasDeTimes(pecas, registros))
    .route('/:t', rotasDeDisputa(pecas, agenda, registros))

  return { rotas, andar }
}
