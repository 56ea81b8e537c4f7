// What the main screen costs while nobody touches it.
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { tempoDeScript } from './custo.ts'
import type { Medida } from './medida.ts'

const MINUTO_MS = 60_000
const ASSENTAR_MS = 3000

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

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  const { accessToken } = servico.pecas.sessoes.abrir(pessoas.ana.id)
  try {
    const [valor = 0, base = 0] = await comPaginaVazia((vazia) =>
      comApp({ como: pessoas.ana, config: { tema: 'dark' } }, async (app) => {
        const pagina = await app.pagina()
        await pagina.locator('.trilho-lista').waitFor()
        await vazia.evaluate(pedirSempre, [servico.endereco, accessToken, PERIODICOS] as const)
        await pausa(ASSENTAR_MS)
        return Promise.all([pagina, vazia].map((cada) => tempoDeScript(cada, () => pausa(MINUTO_MS))))
      }),
    )
    return [
      {
        id: 'ocio.script',
        nome: 'script da tela principal parada, por minuto',
        valor,
        unidade: 'ms',
        base,
        baseNome: 'uma página que só faz os mesmos pedidos',
        meta: 1.25,
      },
    ]
  } finally {
    await servico.fechar()
  }
}
