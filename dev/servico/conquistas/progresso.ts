/*
 * Measures an account against the catalogue and stores what it has unlocked. Heartbeats come in
 * through bater, which turns the gap since the last one into played time and then runs conferir.
 * That gathers the facts once, from game records and stored hours, and walks the catalogue in
 * order, adding to the BEYOND count as it goes. Requirements that must last also keep a start date
 * in patamar, which is written or removed at each measuring, so a lapse between two measurings
 * goes unnoticed.
 */
import type { Banco } from '../banco.ts'
import type { Jogos } from '../jogos/registros.ts'
import { SILENCIO_MS } from '../presenca/silencio.ts'
import { relogio } from '../relogio.ts'
import { CATALOGO, type Definicao } from './catalogo.ts'
import { COM_HORAS, type ComHoras, type Fatos, type Medido, mantido } from './requisitos.ts'

const HORA_MS = 3_600_000
const DIA_MS = 24 * HORA_MS

interface Desbloqueio {
  conquista: string
  em: number
  vista: number
}

/** How far each account is with each achievement. An unlock is dated and stays, whatever becomes of the rank. */
export function criarProgresso(banco: Banco, jogos: Jogos) {
  // Kept in memory and by account, so devices share one clock, and the first heartbeat after a
  // restart counts no time.
  const ultimaBatida = new Map<string, number>()

  const desbloqueios = (conta: string) =>
    banco.todos<Desbloqueio>('SELECT * FROM desbloqueio WHERE conta = ? ORDER BY em, rowid', conta)

  function somarTempo(conta: string, jogo: ComHoras, ms: number): void {
    banco.fazer(
      'INSERT INTO tempoJogado VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET ms = ms + excluded.ms',
      conta,
      jogo,
      ms,
    )
  }

  function horasDe(conta: string): Fatos['horas'] {
    // Games without a stored row stay at 0, so the requirements can divide and compare without
    // checking for gaps.
    const horas = { murel: 0, cs2: 0, lol: 0, valorant: 0, robrun: 0 }
    const tempos = banco.todos<{ jogo: ComHoras; ms: number }>('SELECT * FROM tempoJogado WHERE conta = ?', conta)
    for (const { jogo, ms } of tempos) horas[jogo] = ms / HORA_MS
    return horas
  }

  function fatosDe(conta: string): Fatos {
    const daEquipe = Boolean(banco.um(`SELECT 1 FROM conta WHERE id = ? AND papel = 'admin'`, conta))
    return { ...jogos.ler(conta), horas: horasDe(conta), daEquipe, beyonds: 0 }
  }

  /** For how many days a rank has been held; losing it starts the count again. */
  function diasNoPatamar(conta: string, conquista: string, estaNele: boolean): number {
    // The row already there wins, so desde stays at the first day however often this runs.
    if (estaNele) banco.fazer('INSERT OR IGNORE INTO patamar VALUES (?, ?, ?)', conta, conquista, relogio.agora())
    else banco.fazer('DELETE FROM patamar WHERE conta = ? AND conquista = ?', conta, conquista)
    const patamar = banco.um<{ desde: number }>(
      'SELECT desde FROM patamar WHERE conta = ? AND conquista = ?',
      conta,
      conquista,
    )
    return patamar ? (relogio.agora() - patamar.desde) / DIA_MS : 0
  }

  function medir(conta: string, { ficha, requisitos, manterDias }: Definicao, fatos: Fatos): Medido[] {
    const partes = requisitos.map((requisito) => requisito(fatos))
    if (!manterDias) return partes
    // Only the row's own requirements decide whether the days run; the days themselves are added
    // as one more part afterwards.
    const estaNele = partes.every(({ ok }) => ok)
    return [...partes, mantido(diasNoPatamar(conta, ficha.id, estaNele), manterDias)]
  }

  /** Measures every achievement and unlocks those that are met. */
  function conferir(conta: string) {
    const fatos = fatosDe(conta)
    const feitas = new Map(desbloqueios(conta).map(({ conquista, em }) => [conquista, em]))
    const medidas = CATALOGO.map((definicao) => {
      const { ficha } = definicao
      const partes = medir(conta, definicao, fatos)
      let em = feitas.get(ficha.id)
      // Inserted only when no date is stored, since account and achievement are the table's
      // primary key. A date once stored is reused even if the parts no longer hold.
      if (!em && partes.every(({ ok }) => ok)) {
        em = relogio.agora()
        banco.fazer('INSERT INTO desbloqueio (conta, conquista, em) VALUES (?, ?, ?)', conta, ficha.id, em)
      }
      // Counts unlocks made in this same walk too. With cs2_7 and lol_7 held, beyonds is 2 on
      // reaching murel: enough for murel_7, if its 2000 hours are there, but not for murel_8,
      // which asks for 3.
      if (em && ficha.raridade === 'beyond' && ficha.jogo !== 'murel') fatos.beyonds++
      return { ficha, partes, em }
    })
    return { fatos, medidas }
  }

  /** Unlocked and not yet seen, the oldest first. */
  const novas = (conta: string) => desbloqueios(conta).flatMap(({ conquista, vista }) => (vista ? [] : [conquista]))

  return {
    desbloqueios,
    somarTempo,
    horasDe,
    conferir,
    novas,
    /** Counts the time since the account's last heartbeat, from whichever device; answers how many unlocks are unseen. */
    bater(conta: string, jogoId: string | null | undefined): number {
      const agora = relogio.agora()
      const passou = agora - (ultimaBatida.get(conta) ?? agora)
      ultimaBatida.set(conta, agora)
      // A longer gap is dropped whole, not cut down to the limit, yet the clock has already moved,
      // so counting resumes with the next heartbeat.
      if (passou <= SILENCIO_MS) {
        // Time in the app counts whatever is played; a game outside COM_HORAS adds to murel alone.
        for (const jogo of COM_HORAS) if (jogo === 'murel' || jogo === jogoId) somarTempo(conta, jogo, passou)
      }
      conferir(conta)
      return novas(conta).length
    },
    marcarVistas(conta: string, ids: readonly string[]): void {
      for (const id of ids) banco.fazer('UPDATE desbloqueio SET vista = 1 WHERE conta = ? AND conquista = ?', conta, id)
    },
  }
}

export type Progresso = ReturnType<typeof criarProgresso>
