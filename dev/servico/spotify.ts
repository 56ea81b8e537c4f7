/*
 * Keeps an account's Spotify link as a row in `ligacao`, which the status and token routes look up
 * for the session's account. The login URL leads to the route that inserts the row, and unlinking
 * deletes it.
 */
import { Hono } from 'hono'
import type { Pecas } from './pecas.ts'
import { Recusa } from './recusa.ts'

/** Spotify's link. The token names the account, so that each has its own player in the stand-in of the site. */
export function rotasDoSpotify({ banco, sessoes }: Pecas) {
  const ligado = (conta: string) =>
    Boolean(banco.um("SELECT 1 FROM ligacao WHERE conta = ? AND site = 'spotify'", conta))

  return new Hono()
    .get('/spotify/status', (c) => c.json({ linked: ligado(sessoes.quem(c).conta.id) }))
    .get('/spotify/token', (c) => {
      const { conta } = sessoes.quem(c)
      // An account with no link gets a 404 here, while the status route answers it normally with
      // `linked: false`.
      if (!ligado(conta.id)) throw new Recusa(404, 'Conecte o seu Spotify.')
      return c.json({ accessToken: `spotify-${conta.id}`, expiresIn: 3600 })
    })
    .post('/spotify/login-url', (c) => {
      const { conta } = sessoes.quem(c)
      // Resolved against the request's own URL, so the link keeps the host and port by which the
      // caller reached the service.
      return c.json({ url: new URL(`/spotify/ligar/${conta.id}`, c.req.url).href })
    })
    .get('/spotify/ligar/:conta', (c) => {
      banco.fazer("INSERT OR IGNORE INTO ligacao VALUES (?, 'spotify')", c.req.param('conta'))
      return c.text('Spotify conectado. Pode voltar ao Murel.')
    })
    .post('/spotify/unlink', (c) => {
      banco.fazer("DELETE FROM ligacao WHERE conta = ? AND site = 'spotify'", sessoes.quem(c).conta.id)
      return c.json({})
    })
}
