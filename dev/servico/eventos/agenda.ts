/*
 * Keeps a server's events in the database, works out who has a seat, and posts cards, reminders
 * and notices in the server's first text room. The stored row is the only state: callers fetch it
 * with `achar`, and the other methods take that row and write back by its id. Creating, editing
 * and changing state each signal the members afterwards. Reminders and the moves to live and ended
 * happen only when `andar` is called, so it has to run repeatedly.
 */
import { randomUUID } from 'node:crypto'
import type { Evento, FormaDeEvento, Nomeado } from '#comum/tipos/eventos.ts'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'

const LEMBRETE_MS = 15 * 60_000

export interface EventoGuardado extends FormaDeEvento, Pick<Evento, 'id' | 'estado' | 'fim'> {
  servidor: string
  criador: string
}

/** Events through their life, and what the chat hears of them. Tournaments have theirs made here too. */
export function criarAgenda({ banco, fluxos, membros, mensagens, salas }: Pecas) {
  const avisar = (servidor: string) => fluxos.avisar('canais', membros.de(servidor), { t: 'eventos:changed' })

  function achar(servidor: string, id: string): EventoGuardado {
    const evento = banco.um<EventoGuardado>('SELECT * FROM evento WHERE servidor = ? AND id = ?', servidor, id)
    if (!evento) throw new Recusa(404, 'Este evento não existe mais.')
    return evento
  }

  // Seats go by the order of answering. With `vagas` 2 and three people on "vou", the first two
  // are in `vou` and the third in `espera`; with `vagas` null everyone has a seat. Since this is
  // worked out on each read, the line moves up by itself when somebody leaves it.
  function presencas({ id, vagas }: EventoGuardado): Evento['presencas'] {
    const quem = (resposta: string) =>
      banco.todos<Nomeado>(
        `SELECT id, exibicao AS nome FROM respostaAoEvento JOIN pessoa ON id = conta
         WHERE evento = ? AND resposta = ? ORDER BY ordem`,
        id,
        resposta,
      )
    const fila = quem('vou')
    const lugares = vagas ?? fila.length
    return { vou: fila.slice(0, lugares), talvez: quem('talvez'), espera: fila.slice(lugares) }
  }

  function postar({ servidor, criador }: EventoGuardado, tipo: string, texto: string): void {
    const sala = salas.primeiraDeTexto(servidor)
    // A server without a text room gets no post, and the caller isn't told.
    if (sala) mensagens.guardar({ sala, autor: criador, tipo, texto, mencoes: mensagens.mencoes(sala, texto) })
  }

  /** A line in the chat that calls these people. */
  const anunciar = (evento: EventoGuardado, texto: string, chamados: readonly Nomeado[] = presencas(evento).vou) =>
    postar(evento, 'evento-aviso', [texto, ...chamados.map(({ nome }) => `@${nome}`)].join(' '))

  function mudarEstado({ id, servidor }: EventoGuardado, estado: string): void {
    banco.fazer('UPDATE evento SET estado = ? WHERE id = ?', estado, id)
    avisar(servidor)
  }

  function conferirSala(servidor: string, canalVoz: string | null): void {
    if (canalVoz !== null && !salas.deVoz(servidor).includes(canalVoz)) {
      throw new Recusa(400, 'Essa sala de voz não existe mais.')
    }
  }

  function lembrar(evento: EventoGuardado, agora: number): void {
    banco.fazer('UPDATE evento SET lembrado = 1 WHERE id = ?', evento.id)
    // Rounded up, so 9 min 10 s reads as 10 min. At the start or after it the result is zero or
    // less, and the text says it has begun.
    const minutos = Math.ceil((evento.inicio - agora) / 60_000)
    anunciar(evento, `"${evento.titulo}" ${minutos > 0 ? `começa em ${minutos} min` : 'já começou'}!`)
  }

  return {
    achar,
    presencas,
    avisar,
    anunciar,
    mudarEstado,
    criar(servidor: string, criador: string, forma: FormaDeEvento): EventoGuardado {
      const { titulo, jogo, inicio, duracaoMin, canalVoz, vagas, descricao } = forma
      conferirSala(servidor, canalVoz)
      const id = randomUUID()
      banco.fazer(
        `INSERT INTO evento (id, servidor, criador, titulo, jogo, inicio, duracaoMin, canalVoz, vagas, descricao)
         VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
        ...[id, servidor, criador, titulo, jogo, inicio, duracaoMin, canalVoz, vagas, descricao],
      )
      // Read back because `fim` and `estado` are filled in by the table, not by the insert.
      const evento = achar(servidor, id)
      avisar(servidor)
      // The card's text is just the event's id.
      postar(evento, 'evento', id)
      return evento
    },
    /** Another start brings another reminder. */
    editar({ id, servidor }: EventoGuardado, forma: FormaDeEvento): void {
      const { titulo, jogo, inicio, duracaoMin, canalVoz, vagas, descricao } = forma
      conferirSala(servidor, canalVoz)
      // SQL reads the old row on the right of every assignment, so `inicio = ?3` compares the
      // stored start with the new one, though `inicio` is set in the same statement.
      banco.fazer(
        `UPDATE evento SET lembrado = lembrado AND inicio = ?3, titulo = ?1, jogo = ?2, inicio = ?3, duracaoMin = ?4,
         canalVoz = ?5, vagas = ?6, descricao = ?7 WHERE id = ?8`,
        ...[titulo, jogo, inicio, duracaoMin, canalVoz, vagas, descricao, id],
      )
      avisar(servidor)
    },
    /** Takes every step that is due. Each is written with its effect, so a restart neither loses nor repeats one. */
    andar(): void {
      const agora = relogio.agora()
      // There is no lower limit on the start, so events that came due while nothing ran are still
      // found. Cancelled ones are left out and can't come back to life.
      const proximos = banco.todos<EventoGuardado & { lembrado: number }>(
        `SELECT * FROM evento WHERE estado IN ('agendado', 'ao_vivo') AND inicio <= ? ORDER BY inicio`,
        agora + LEMBRETE_MS,
      )
      for (const evento of proximos) {
        // An event whose end has passed goes straight to "encerrado", even from "agendado", and
        // then gets no late reminder.
        const estado = agora >= evento.fim ? 'encerrado' : agora >= evento.inicio ? 'ao_vivo' : 'agendado'
        if (!evento.lembrado && estado !== 'encerrado') banco.juntos(() => lembrar(evento, agora))
        if (estado !== evento.estado) mudarEstado(evento, estado)
      }
    },
  }
}

export type Agenda = ReturnType<typeof criarAgenda>
