// Roblox as the app meets it: a process, and a log that tells of each server.
import { randomUUID } from 'node:crypto'
import { appendFileSync, mkdirSync } from 'node:fs'
import { join } from 'node:path'
import type { Experiencia } from '../../fora/roblox.ts'
import { abrirProcesso, localAppDataDe } from '../../windows/maquina.mjs'

export function abrirRoblox(dados: string) {
  const pasta = join(localAppDataDe(dados), 'Roblox', 'logs')
  // Dashes, colons and the fraction go: 2024-05-06T07:08:09.123Z becomes 20240506T070809Z. The
  // name is fixed here, so one opening keeps one log.
  const log = join(pasta, `0.701.0_${new Date().toISOString().replace(/[-:]|\.\d+/g, '')}_Player_4F2A1_last.log`)
  const anotar = (linha: string) => appendFileSync(log, `${new Date().toISOString()},3.141592,1f3c,6 ${linha}\r\n`)
  // Must come before the first `anotar`: appending creates the file, but not its folder.
  mkdirSync(pasta, { recursive: true })
  anotar('[FLog::Output] Settings Date header was received')

  /** Answers the server's id. */
  function entrar({ placeId, universeId }: Experiencia): string {
    // A new id for each join, even to the same place.
    const jobId = randomUUID()
    anotar(`[FLog::Output] ! Joining game '${jobId}' place ${placeId} at 10.32.4.17`)
    anotar('[FLog::Network] serverId: 10.32.4.17|58231')
    anotar(
      `[FLog::GameJoinLoadTime] Report game_join_loadtime: placeid:${placeId}, join_time:1.2, universeid:${universeId},`,
    )
    return jobId
  }

  // Building this object also starts the process, by which time the log has its first line.
  return {
    log,
    entrar,
    entrarNoPrivado(experiencia: Experiencia): string {
      // The marker must precede the join, as it is the next join that it makes private.
      anotar('[FLog::GameJoinUtil] GameJoinUtil::joinGamePostPrivateServer: URL: /v1/join-private-game')
      return entrar(experiencia)
    },
    // Leaves the server in the log alone; the process runs on until `fechar`.
    sair: () => anotar('[FLog::SingleSurfaceApp] leaveUGCGameInternal'),
    fechar: abrirProcesso(dados, '"C:\\Roblox\\Versions\\RobloxPlayerBeta.exe" --app'),
  }
}
