// The log that Roblox's client writes, which tells the server that the user is in.
import { open, readdir, stat } from 'node:fs/promises'
import { join } from 'node:path'

const MAIOR_IDADE_MS = 6 * 3_600_000
const CAUDA_BYTES = 2 * 1024 * 1024

const PRIVADO = /GameJoinUtil::(?:joinGamePostPrivateServer|initiateTeleportToReservedServer)/
const ENTRANDO = /! Joining game '([0-9a-f-]{36})' place (\d+) at /
const UNIVERSO = /Report game_join_loadtime: placeid:(\d+).*?universeid:(\d+)/
const SAINDO = /\[FLog::SingleSurfaceApp\] leaveUGCGameInternal|Time to disconnect replication data/

export interface ServidorDoLog {
  placeId: string
  jobId: string
  universeId: string | null
  privado: boolean
}

/** The last server joined, unless the user has left it since. */
export function servidorNoLog(texto: string): ServidorDoLog | null {
  let atual: ServidorDoLog | null = null
  let privado = false
  for (const linha of texto.split('\n')) {
    if (PRIVADO.test(linha)) {
      privado = true
      continue
    }
    const [, jobId, placeId] = linha.match(ENTRANDO) ?? []
    if (jobId && placeId) {
      atual = { placeId, jobId, universeId: null, privado }
      privado = false
      continue
    }
    const [, lugar, universeId] = linha.match(UNIVERSO) ?? []
    if (atual && universeId && lugar === atual.placeId) atual.universeId = universeId
    else if (SAINDO.test(linha)) atual = null
  }
  return atual
}

async function logMaisNovo(pasta: string) {
  const nomes = (await readdir(pasta)).filter((nome) => /_Player_.*\.log$/i.test(nome))
  const logs = await Promise.all(
    nomes.map(async (nome) => {
      const caminho = join(pasta, nome)
      const visto = await stat(caminho).catch(() => null)
      return visto ? [{ caminho, mudadoEm: visto.mtimeMs }] : []
    }),
  )
  return logs.flat().sort((a, b) => b.mudadoEm - a.mudadoEm)[0]
}

/** The end of the newest log; empty when there is none of the last hours. Fails when the disk does. */
export async function lerLogRecente(pasta: string, agora: number): Promise<string> {
  const log = await logMaisNovo(pasta)
  if (!log || agora - log.mudadoEm > MAIOR_IDADE_MS) return ''
  const arquivo = await open(log.caminho)
  try {
    const { size } = await arquivo.stat()
    const cauda = Buffer.alloc(Math.min(size, CAUDA_BYTES))
    const { bytesRead } = await arquivo.read(cauda, 0, cauda.length, size - cauda.length)
    return cauda.toString('utf8', 0, bytesRead)
  } finally {
    await arquivo.close()
  }
}
