import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import type { Ligacao } from '../sockets.ts'

/** What is in a match is the players' business: the service passes it on unread. */
const quadro = v.variant('t', [
  v.strictObject({ t: v.literal('estado'), id: v.string(), estado: v.unknown() }),
  v.strictObject({ t: v.literal('fim'), id: v.string() }),
])

/** Live matches, shown to whoever knows their player. A match goes with the socket that told of it. */
export function compartilharPartidas({ banco, pessoas, sockets }: Pecas): void {
  const ligacoes = new Map<Ligacao, { id: string; dono: string; estado: unknown } | null>()

  function contar({ conta, enviar }: Ligacao) {
    const conhecidas = [...ligacoes].flatMap(([outra, partida]) =>
      partida && banco.um('SELECT 1 FROM conhece WHERE conta = ? AND outra = ?', conta, outra.conta) ? partida : [],
    )
    // Friends in one match tell of it once.
    enviar({
      t: 'partidas',
      partidas: conhecidas.filter(({ id }, i) => conhecidas.findIndex((p) => p.id === id) === i),
    })
  }

  function contarATodos() {
    for (const ligacao of ligacoes.keys()) contar(ligacao)
  }

  sockets.atender('/partidas', (ligacao) => {
    ligacoes.set(ligacao, null)
    contar(ligacao)
    return {
      aoReceber(dito) {
        const lido = v.parse(quadro, dito)
        ligacoes.set(
          ligacao,
          lido.t === 'fim' ? null : { id: lido.id, estado: lido.estado, dono: pessoas.nome(ligacao.conta) },
        )
        contarATodos()
      },
      aoFechar() {
        ligacoes.delete(ligacao)
        contarATodos()
      },
    }
  })
}
