/*
 * Lets members sign up teams, call and remove players, and check in, all while the tournament
 * still accepts sign-ups. Each route changes rows inside `agir`, which undoes them on a refusal
 * and answers with the new state. The captain is the team's first player, and the table's triggers
 * tidy up a team when a player goes.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import { MAIOR_NOME_DE_TIME } from '#comum/tipos/torneios.ts'
import { textoAte } from '../eventos/formas.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { exigirInscricoes, type Registros, type TorneioGuardado } from './registros.ts'

/** Making teams, filling them, and their check-in. */
export function rotasDeTimes({ banco, membros, pessoas }: Pecas, { agir }: Registros) {
  // The table allows an account once per tournament. A repeat is ignored and changes no row, and
  // that is what becomes the 409, whichever team the person is in.
  function escalar(torneio: TorneioGuardado, time: string, conta: string): void {
    const escalacao = 'INSERT OR IGNORE INTO jogadorInscrito (torneio, time, conta) VALUES (?, ?, ?)'
    if (!banco.fazer(escalacao, torneio.id, time, conta)) {
      throw new Recusa(409, `${pessoas.nome(conta)} já está em um time deste campeonato.`)
    }
  }

  return new Hono()
    .post('/times', async (c) => {
      const pedido = await corpo(c, v.strictObject({ nome: textoAte(MAIOR_NOME_DE_TIME) }))
      return agir(c, ({ conta, torneio, times }) => {
        exigirInscricoes(torneio)
        if (times.length >= torneio.maxTimes) throw new Recusa(409, 'As vagas deste campeonato acabaram.')
        const sozinho = torneio.tamanhoTime === 1
        if (!sozinho && !pedido.nome) throw new Recusa(400, 'Dê um nome ao time.')
        // Names are compared without regard to case. Teams of one skip this because they take the
        // person's name, not a chosen one.
        if (!sozinho && times.some(({ nome }) => nome.toLowerCase() === pedido.nome.toLowerCase())) {
          throw new Recusa(409, 'Já há um time com esse nome.')
        }
        const id = randomUUID()
        const nome = sozinho ? pessoas.nome(conta) : pedido.nome
        banco.fazer('INSERT INTO timeInscrito (id, torneio, nome) VALUES (?, ?, ?)', id, torneio.id, nome)
        // This may refuse after the team was inserted; `agir` then rolls both back, so no team is
        // left without players.
        escalar(torneio, id, conta)
      })
    })
    .post('/times/:time/jogadores', async (c) => {
      const { conta } = await corpo(c, v.strictObject({ conta: v.string() }))
      return agir(c, ({ torneio, comando }) => {
        exigirInscricoes(torneio)
        // For anyone who isn't a captain `comando` is undefined and can't equal the id in the
        // path.
        if (comando?.id !== c.req.param('time')) throw new Recusa(403, 'Só o capitão chama para o time.')
        if (comando.jogadores.length >= torneio.tamanhoTime) throw new Recusa(409, 'O time já está completo.')
        if (!membros.eh(torneio.servidor, conta)) throw new Recusa(404, 'Essa pessoa não está no servidor.')
        escalar(torneio, comando.id, conta)
      })
    })
    .delete('/times/:time/jogadores/:conta', (c) =>
      agir(c, ({ conta, torneio, meuTime, comando }) => {
        exigirInscricoes(torneio)
        const { time, conta: alvo } = c.req.param()
        // The caller must belong to the team in the path. Its captain may remove anyone in it,
        // themselves included; the others only themselves.
        if (meuTime?.id !== time || (!comando && alvo !== conta)) throw new Recusa(403, 'Só o capitão tira do time.')
        // A trigger on this delete clears the team's check-in and drops the team once it is empty.
        if (!banco.fazer('DELETE FROM jogadorInscrito WHERE time = ? AND conta = ?', time, alvo)) {
          throw new Recusa(404, 'Essa pessoa não está no time.')
        }
      }),
    )
    .post('/checkin', async (c) => {
      await corpo(c, v.strictObject({}))
      return agir(c, ({ torneio, comando }) => {
        exigirInscricoes(torneio)
        if (!comando) throw new Recusa(403, 'Só o capitão faz o check-in.')
        if (torneio.estado !== 'checkin') throw new Recusa(409, 'O check-in abre 2 horas antes.')
        if (comando.jogadores.length < torneio.tamanhoTime) throw new Recusa(409, 'Complete o time antes do check-in.')
        // A toggle: a second call takes the check-in back.
        banco.fazer('UPDATE timeInscrito SET checkin = NOT checkin WHERE id = ?', comando.id)
      })
    })
}
