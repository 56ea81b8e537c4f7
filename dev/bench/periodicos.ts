import type { Page } from 'playwright-core'
import type { Morador } from '../servico/exemplo/morador.ts'

/** What the main screen asks for by itself, and every how many ms. */
const PERIODICOS = [
  ['GET', '/presence', 2000],
  ['GET', '/history?room=geral', 4000],
  ['GET', '/history?room=geral', 10_000],
  ['GET', '/history?room=jogos', 10_000],
  ['GET', '/history?room=papo', 10_000],
  ['GET', '/servers/atividade', 15_000],
  ['POST', '/presence', 20_000],
  ['GET', '/amigos', 30_000],
  ['GET', '/conversas', 30_000],
  ['GET', '/spotify/status', 30_000],
  ['GET', '/channels', 60_000],
  ['GET', '/servers/murel/membros', 60_000],
] as const

function pedirSempre([endereco, token, periodicos]: readonly [string, string, typeof PERIODICOS]) {
  const headers = {
    authorization: `Bearer ${token}`,
    'content-type': 'application/json',
    'x-murel-chat-key': '0'.repeat(64),
  }
  for (const [method, caminho, ms] of periodicos) {
    const body = method === 'POST' ? '{"roblox":null,"squad":null}' : null
    setInterval(async () => (await fetch(endereco + caminho, { method, headers, body })).json(), ms)
  }
}

/** Has a bare page ask, as somebody of an example world, all that their idle main screen would. */
export function pedirComo({ id, servico }: Morador, pagina: Page): Promise<void> {
  const { accessToken } = servico.pecas.sessoes.abrir(id)
  return pagina.evaluate(pedirSempre, [servico.endereco, accessToken, PERIODICOS] as const)
}
