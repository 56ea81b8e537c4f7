// Valorant as the app meets it: the Riot Client with its lockfile and API, the game's log, and a process.
import { randomBytes } from 'node:crypto'
import { appendFileSync, mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { Hono } from 'hono'
import { basicAuth } from 'hono/basic-auth'
import { DOMINIO_DA_RIOT } from '#comum/enderecos.ts'
import { tokensDe } from '../../fora/valorant/riot.ts'
import { puuidDe } from '../../servico/lol/riot.ts'
import { abrirProcesso, localAppDataDe } from '../../windows/maquina.mjs'
import { servirComTls } from '../lol/tls.ts'

function gravar(dados: string, caminho: string, texto: string): string {
  const arquivo = join(localAppDataDe(dados), caminho)
  mkdirSync(dirname(arquivo), { recursive: true })
  writeFileSync(arquivo, texto)
  return arquivo
}

export async function abrirValorant(dados: string, riotId: string) {
  const [game_name, tag] = riotId.split('#')
  const puuid = puuidDe(riotId)
  const password = randomBytes(16).toString('base64url')
  /** The paths that the client doesn't answer, as while it starts or when nobody is signed in. */
  const calados = new Set<string>()
  let riotCaida = false

  const api = await servirComTls(
    new Hono()
      .use(basicAuth({ username: 'riot', password }))
      .use(async (c, seguir) => (calados.has(c.req.path) ? c.json({ errorCode: 'RPC_ERROR' }, 400) : seguir()))
      .get('/entitlements/v1/token', (c) =>
        c.json({ subject: puuid, ...tokensDe(puuid), ...(riotCaida && { accessToken: 'vencido' }) }),
      )
      .get('/chat/v1/session', (c) => c.json({ puuid, game_name, game_tag: tag }))
      // A JSON text inside a JSON text.
      .get('/riot-client-auth/v1/userinfo', (c) => c.json(JSON.stringify({ acct: { game_name, tag_line: tag } }))),
  )
  const lockfile = gravar(
    dados,
    'Riot Games/Riot Client/Config/lockfile',
    `Riot Client:7412:${api.porta}:${password}:https`,
  )
  const log = gravar(dados, 'VALORANT/Saved/Logs/ShooterGame.log', 'LogInit: Display: Starting Game.\r\n')
  const sair = abrirProcesso(dados, '"C:\\Riot Games\\VALORANT\\VALORANT-Win64-Shipping.exe" ShooterGame')

  return {
    calados,
    lockfile,
    log,
    /** The game reaches its menu. Until then its log names no host. */
    chegarAoMenu: () =>
      appendFileSync(
        log,
        `LogPlatformCommon: URL [GET https://glz-br-1.na.${DOMINIO_DA_RIOT}/session/v1/sessions]\r\n`,
      ),
    /** While it is down, Riot answers nothing about the player. */
    derrubarRiot(caida: boolean) {
      riotCaida = caida
    },
    /** What must reach no page, log or file of the app. */
    segredos: [password, ...Object.values(tokensDe(puuid))],
    async fechar() {
      sair()
      rmSync(lockfile, { force: true })
      await api.fechar()
    },
  }
}
