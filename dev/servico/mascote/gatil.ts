import { FUSO } from '#comum/mascote/palavras.ts'
import type { Mascote, ResumoDoMascote } from '#comum/mascote/registro.ts'
import type { Banco } from '../banco.ts'
import type { Mensagens } from '../chat/mensagens.ts'
import { relogio } from '../relogio.ts'
import type { Salas } from '../salas.ts'
import { humorDe, PONTOS, TETO_POR_DIA, type Vivido, vidaDe } from './vida.ts'

/**
 * The author of every pet's messages, which is no account. A page names an author whom it doesn't know by their id, if
 * that reads like a name, so this is also what a removed pet's messages stand under.
 */
export const ID_DO_MASCOTE = 'Mascote'

const RODADA_MS = 5 * 60_000

export const rodadaDeAgora = (): number => Math.floor(relogio.agora() / RODADA_MS)

interface Linha extends Vivido {
  servidor: string
  dados: string
  lida: number
  rodada: number
}

export interface Bicho extends Omit<Linha, 'dados'> {
  mascote: Mascote
}

const deLinha = ({ dados, ...resto }: Linha): Bicho => ({ ...resto, mascote: JSON.parse(dados) })

/** The servers' pets: their records, their lives and their way into the chat. */
export function criarGatil(banco: Banco, salas: Salas, mensagens: Mensagens) {
  function achar(servidor: string): Bicho | undefined {
    const linha = banco.um<Linha>('SELECT * FROM mascote WHERE servidor = ?', servidor)
    return linha && deLinha(linha)
  }

  const temCanal = (servidor: string, canal: string | null) =>
    Boolean(banco.um(`SELECT 1 FROM canal WHERE servidor = ? AND tipo = 'text' AND id = ?`, servidor, canal))

  /** The record, in which a welcome channel that is gone counts as the first one. */
  function registro({ servidor, mascote }: Pick<Bicho, 'servidor' | 'mascote'>): Mascote {
    const { boasVindas } = mascote
    return temCanal(servidor, boasVindas.canal) ? mascote : { ...mascote, boasVindas: { ...boasVindas, canal: null } }
  }

  /** It calls nobody: the names in its texts are other people's writing. */
  const dizer = (sala: string, texto: string) => mensagens.guardar({ sala, autor: ID_DO_MASCOTE, tipo: 'text', texto })

  return {
    achar,
    registro,
    dizer,
    todos: () => banco.todos<Linha>('SELECT * FROM mascote').map(deLinha),
    /** Says something where it greets. */
    anunciar(bicho: Bicho, texto: string): void {
      const sala = registro(bicho).boasVindas.canal ?? salas.primeiraDeTexto(bicho.servidor)
      if (sala) dizer(sala, texto)
    },
    /** A new pet starts reading from here on; one that exists keeps its life. */
    guardar(servidor: string, mascote: Mascote): void {
      banco.fazer(
        `INSERT INTO mascote (servidor, dados, rodada, lida) VALUES (?, ?, ?, (SELECT coalesce(max(seq), 0) FROM mensagem))
         ON CONFLICT DO UPDATE SET dados = excluded.dados`,
        servidor,
        JSON.stringify(mascote),
        rodadaDeAgora(),
      )
    },
    /** Experience for something that somebody did, as far as their day's share goes. */
    ganhar(servidor: string, conta: string, motivo: keyof typeof PONTOS): void {
      const dia = new Date(relogio.agora()).toLocaleDateString('sv', { timeZone: FUSO })
      const { dados = 0 } =
        banco.um<{ dados: number }>(
          'SELECT pontos AS dados FROM experienciaDoDia WHERE servidor = ? AND conta = ? AND dia = ?',
          ...[servidor, conta, dia],
        ) ?? {}
      const pontos = Math.min(PONTOS[motivo], TETO_POR_DIA - dados)
      banco.fazer('REPLACE INTO experienciaDoDia VALUES (?, ?, ?, ?)', servidor, conta, dia, dados + pontos)
      banco.fazer('UPDATE mascote SET experiencia = experiencia + ? WHERE servidor = ?', pontos, servidor)
    },
    /** As the member list tells of it. */
    resumo(servidor: string): ResumoDoMascote | null {
      const bicho = achar(servidor)
      if (!bicho) return null
      const { nome, gato, cor } = bicho.mascote
      const { fase, nivel } = vidaDe(bicho)
      return { id: ID_DO_MASCOTE, nome, gato, cor, fase, nivel, humor: humorDe(bicho) }
    },
  }
}
