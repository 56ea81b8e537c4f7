import { Hono } from 'hono'
import type { Elo, JogosPerfil } from '../../../comum/tipos/ranques.ts'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'

/** The game records of the people whom one knows. */
export function rotasDosJogos({ banco, sessoes, jogos }: Pecas) {
  return new Hono()
    .get('/riot/elos', (c) => {
      const elos: Record<string, { elo: Elo }> = {}
      const eu = sessoes.quem(c).conta.id
      for (const { outra } of banco.todos<{ outra: string }>('SELECT outra FROM conhece WHERE conta = ?', eu)) {
        const { elo } = jogos.ler(outra)
        if (elo) elos[outra] = { elo }
      }
      return c.json({ elos })
    })
    .get('/jogos/perfil/:name', (c) => {
      const [eu, outra] = [sessoes.quem(c).conta.id, c.req.param('name')]
      if (!banco.um('SELECT 1 FROM conhece WHERE conta = ? AND outra = ?', eu, outra)) {
        throw new Recusa(404, 'Não achei essa pessoa.')
      }
      const { pubg, fortnite, robrun } = jogos.ler(outra)
      return c.json({ pubg, fortnite, robrun } satisfies JogosPerfil)
    })
}
