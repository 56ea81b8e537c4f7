import { JOGOS_SQUAD } from '#comum/squad.ts'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import type { Banco } from '../banco.ts'
import { SILENCIO_MS } from '../presenca/silencio.ts'
import { relogio } from '../relogio.ts'

type Agora = Pick<PresenceUser, 'voice' | 'jogo' | 'jogoId'>

export interface Guardado {
  id: number
  tipo: 'voz' | 'jogo'
  valor: string
  em: number
  ate: number
  aberto: number
}

/** By its id, since the line of a game changes with its phase. */
const nomeDoJogo = ({ jogo, jogoId }: Agora) => JOGOS_SQUAD.get(jogoId ?? '') ?? jogo?.replace(/^Jogando /, '')

/** A heartbeat makes the stretches that it still tells of longer, ends the others, and begins the new ones. */
export function anotarBatida(banco: Banco, conta: string, dito: Agora): void {
  const agora = relogio.agora()
  const abertos = banco.todos<Guardado>('SELECT * FROM trecho WHERE conta = ? AND aberto = 1', conta)
  for (const [tipo, valor] of Object.entries({ voz: dito.voice, jogo: nomeDoJogo(dito) })) {
    const antes = abertos.find((trecho) => trecho.tipo === tipo)
    // After a silence nobody knows how long it went on.
    const seguido = antes && agora - antes.ate <= SILENCIO_MS
    const continua = seguido && antes.valor === valor
    if (antes) {
      banco.fazer(
        'UPDATE trecho SET ate = ?, aberto = ? WHERE id = ?',
        seguido ? agora : antes.ate,
        continua ? 1 : 0,
        antes.id,
      )
    }
    if (valor && !continua)
      banco.fazer('INSERT INTO trecho VALUES (NULL, ?, ?, ?, ?, ?, 1)', conta, tipo, valor, agora, agora)
  }
}
