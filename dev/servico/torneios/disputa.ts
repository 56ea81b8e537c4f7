/*
 * Runs a tournament from the draw to its champion. The draw stores every match of every round at
 * once; results then move through report, confirmation or contest, and each confirmed knockout
 * result fills a place in the next round. When no match is left without a winner, the tournament
 * and its calendar event close together. All changes go through `agir`, so a refusal thrown
 * halfway undoes what came before it.
 */
import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import * as v from 'valibot'
import { paraVencer, type Time } from '#comum/tipos/torneios.ts'
import type { Agenda } from '../eventos/agenda.ts'
import { textoAte } from '../eventos/formas.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { eliminatoria, todosContraTodos } from './chave.ts'
import { type Confronto, exigirInscricoes, type Registros, type TorneioGuardado, type Visita } from './registros.ts'

const nada = v.strictObject({})
const pontos = v.pipe(v.number(), v.integer(), v.minValue(0))
const placar = v.strictObject({ placarA: pontos, placarB: pontos, prova: textoAte(200) })

/**
 * A visitor who captains no team has no `time`, and so plays in no match.
 */
const joga = (time: Time | undefined, { a, b }: Confronto) => time !== undefined && [a, b].includes(time.id)

/** The captain of the side that didn't report. */
const respondeAoPlacar = ({ conta, comando }: Visita, partida: Confronto) =>
  partida.estado === 'reportada' && joga(comando, partida) && partida.reportadoPor !== conta

/** From the draw to the champion. */
export function rotasDeDisputa({ banco }: Pecas, agenda: Agenda, { agir, confrontosDe, tabelaDe }: Registros) {
  // Puts a winner in the next round: position 3 feeds side b of position 1, since floor(3 / 2) = 1
  // and 3 is odd. After the final there is no such row, and the update changes nothing.
  function subir(torneio: TorneioGuardado, { rodada, posicao }: Confronto, vencedor: string | null): void {
    const lado = posicao % 2 ? 'b' : 'a'
    // SQL reads `a` and `b` as they were before this update. The first team to arrive finds both
    // null and leaves the state alone; the second finds its opponent there and makes the match
    // ready.
    banco.fazer(
      `UPDATE confronto SET ${lado} = ?, estado = iif(coalesce(a, b) IS NULL, estado, 'pronta')
       WHERE torneio = ? AND rodada = ? AND posicao = ?`,
      ...[vencedor, torneio.id, rodada + 1, Math.floor(posicao / 2)],
    )
  }

  function sortear(torneio: TorneioGuardado, times: readonly Time[]): void {
    // Teams without a rating count as -1 and go last. The sort is stable, so equal ratings keep
    // the order of `times`, which before the draw is the order of sign-up.
    const sementes = times.toSorted((um, outro) => (outro.elo ?? -1) - (um.elo ?? -1)).map(({ id }) => id)
    // Seeds start at 1 because `tabelaDe` takes a falsy seed to mean a team that was not drawn.
    for (const [i, id] of sementes.entries()) banco.fazer('UPDATE timeInscrito SET semente = ? WHERE id = ?', i + 1, id)
    const rodadas = torneio.formato === 'pontos' ? todosContraTodos(sementes) : eliminatoria(sementes)
    for (const [rodada, pares] of rodadas.entries()) {
      for (const [posicao, [a, b]] of pares.entries()) {
        // A pair with only `a` is a bye, and its team is stored as the winner straight away. Later
        // knockout rounds have neither team yet and wait.
        const estado = b ? 'pronta' : a ? 'folga' : 'aguardando'
        banco.fazer(
          'INSERT INTO confronto (id, torneio, rodada, posicao, a, b, estado, vencedor) VALUES (?, ?, ?, ?, ?, ?, ?, ?)',
          ...[randomUUID(), torneio.id, rodada + 1, posicao, a, b, estado, b ? null : a],
        )
      }
    }
    // Byes go up only once all rows exist, because `subir` updates the next round's row and
    // doesn't create it. With five teams, seeds 2 and 3 both have byes and so meet in a ready
    // match at once.
    for (const partida of confrontosDe(torneio)) if (partida.estado === 'folga') subir(torneio, partida, partida.a)
  }

  // Takes the scores from `partida` and not from the table, so the caller must pass the ones that
  // now hold.
  function confirmar({ torneio, times }: Visita, partida: Confronto): void {
    const vencedor = (partida.placarA ?? 0) > (partida.placarB ?? 0) ? partida.a : partida.b
    banco.fazer(`UPDATE confronto SET estado = 'confirmada', vencedor = ? WHERE id = ?`, vencedor, partida.id)
    if (torneio.formato === 'eliminatoria') subir(torneio, partida, vencedor)

    // Read after the update above, so that this match already counts as decided.
    const partidas = confrontosDe(torneio)
    // In a knockout the last match to be decided is the final, so its winner is the champion; a
    // league looks at its table.
    const primeiro = torneio.formato === 'pontos' ? tabelaDe(times, partidas)[0]?.id : vencedor
    const campeao = partidas.every((outra) => outra.vencedor) && times.find(({ id }) => id === primeiro)
    if (!campeao) return
    banco.fazer(`UPDATE torneio SET estado = 'encerrado', campeao = ? WHERE id = ?`, campeao.nome, torneio.id)
    const evento = agenda.achar(torneio.servidor, torneio.evento)
    agenda.mudarEstado(evento, 'encerrado')
    agenda.anunciar(evento, `${campeao.nome} venceu "${torneio.nome}"!`, campeao.jogadores)
  }

  /** Answers who vouches for it. */
  function gastarProva(jogo: string, prova: string): string {
    // Looking a proof up and spending it are one statement, so it can't serve twice. An unknown
    // proof, a spent one and one from another game get the same refusal.
    if (!banco.fazer('UPDATE provaConhecida SET usada = 1 WHERE jogo = ? AND prova = ? AND NOT usada', jogo, prova)) {
      throw new Recusa(400, 'Não encontrei essa partida. Confira a prova, ou envie o placar sem ela.')
    }
    return jogo === 'cs2' ? 'faceit' : 'riot'
  }

  // Wraps the actions on a match. The id is sought among this tournament's matches only, and a
  // match with a winner is closed to all of them; one that is merely reported or contested can
  // still be reported anew, which replaces the score and its author.
  const naPartida = (c: Context, acao: (visita: Visita, partida: Confronto) => void) =>
    agir(c, (visita) => {
      const partida = confrontosDe(visita.torneio).find(({ id }) => id === c.req.param('p'))
      if (!partida) throw new Recusa(404, 'Esta partida não existe.')
      if (partida.vencedor) throw new Recusa(409, 'Esta partida já foi decidida.')
      if (!partida.a || !partida.b) throw new Recusa(409, 'Esta partida ainda espera os times.')
      acao(visita, partida)
    })

  return new Hono()
    .post('/iniciar', async (c) => {
      const { soComCheckin } = await corpo(c, v.strictObject({ soComCheckin: v.optional(v.boolean(), true) }))
      return agir(c, ({ torneio, times, organizo }) => {
        if (!organizo) throw new Recusa(403, 'Só a organização começa o campeonato.')
        exigirInscricoes(torneio)
        // Waiving the check-in doesn't waive the size: a team short of players stays out either
        // way. Teams left out keep a null seed.
        const dentro = times.filter(
          (time) => time.jogadores.length >= torneio.tamanhoTime && (time.checkin || !soComCheckin),
        )
        if (dentro.length < 2) throw new Recusa(409, 'A chave precisa de pelo menos dois times prontos.')
        sortear(torneio, dentro)
        banco.fazer(`UPDATE torneio SET estado = 'andamento' WHERE id = ?`, torneio.id)
      })
    })
    .post('/partidas/:p/resultado', async (c) => {
      const { placarA, placarB, prova } = await corpo(c, placar)
      return naPartida(c, (visita, partida) => {
        const { conta, torneio, comando, organizo } = visita
        // An organiser who captains one of the sides counts as a captain, so without a proof that
        // report still waits for the other side.
        const capitao = joga(comando, partida)
        if (!capitao && !organizo) throw new Recusa(403, 'Só os capitães da partida e a organização reportam o placar.')
        const meta = paraVencer(torneio.melhorDe)
        // The winner must have exactly the number of wins needed: in a best of three, 2-0 and 2-1
        // pass, while 1-0, 2-2 and 3-0 don't.
        if (Math.max(placarA, placarB) !== meta || placarA === placarB) {
          throw new Recusa(400, `Na melhor de ${torneio.melhorDe}, só quem vence fica com ${meta}.`)
        }
        const conferida = prova && gastarProva(torneio.jogo, prova)
        banco.fazer(
          `UPDATE confronto SET estado = 'reportada', placarA = ?, placarB = ?, reportadoPor = ?, conferida = ? WHERE id = ?`,
          ...[placarA, placarB, conta, conferida, partida.id],
        )
        // The organiser's own report has no other side to confirm it.
        if (conferida || !capitao) confirmar(visita, { ...partida, placarA, placarB })
      })
    })
    .post('/partidas/:p/confirmar', async (c) => {
      await corpo(c, nada)
      return naPartida(c, (visita, partida) => {
        // An organiser can uphold a contested score, but can't step in while it is only reported
        // and the other captain may still answer.
        const mantem = visita.organizo && partida.estado === 'contestada'
        if (!mantem && !respondeAoPlacar(visita, partida)) throw new Recusa(403, 'Quem confirma é o outro capitão.')
        confirmar(visita, partida)
      })
    })
    .post('/partidas/:p/contestar', async (c) => {
      await corpo(c, nada)
      return naPartida(c, (visita, partida) => {
        if (!respondeAoPlacar(visita, partida)) throw new Recusa(403, 'Quem contesta é o outro capitão.')
        // The scores stay on the row, so that an organiser can confirm them as they are.
        banco.fazer(`UPDATE confronto SET estado = 'contestada' WHERE id = ?`, partida.id)
      })
    })
}
