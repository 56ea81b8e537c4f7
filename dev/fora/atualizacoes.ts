// Plays the place where new versions lie: a list of what is newest, and its installer.
import { createHash } from 'node:crypto'
import { chmodSync, writeFileSync } from 'node:fs'
import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { setTimeout as pausa } from 'node:timers/promises'

export type Papel =
  | 'nova'
  | 'nenhuma'
  /** Answers with a failure. */
  | 'erro'
  /** Takes the request and never answers. */
  | 'silencio'
  /** Hangs up in the middle of the installer. */
  | 'quebra'
  /** Names the size and the hash of another file. */
  | 'mentira'
  /** Offers an installer that somebody else signed. */
  | 'estranho'

export const VERSAO_NOVA = '9.9.9'
const TAMANHO = 3_000_000
const PEDACOS = 200
const ENTRE_PEDACOS_MS = 200

/** A script for `sh` that notes how it was run, as long as a small installer. */
function instalador(dono: string): Buffer {
  const corpo = Buffer.alloc(TAMANHO, ' ')
  corpo.write(`# assinado por ${dono}\necho "$@" >> "$LOCALAPPDATA/instalou"\nexit\n`)
  return corpo
}

/** Serves on loopback. A slow one sends the installer bit by bit, until `apressar` is called. */
export async function abrirAtualizacoes(papel: Papel, { devagar = false } = {}) {
  let lento = devagar
  const arquivo = instalador(papel === 'estranho' ? 'Outra Pessoa' : 'Murel')
  const anunciado = papel === 'mentira' ? arquivo.subarray(1) : arquivo
  const nome = `Murel Setup ${VERSAO_NOVA}.exe`
  const lista = JSON.stringify({
    version: papel === 'nenhuma' ? '0.0.1' : VERSAO_NOVA,
    files: [{ url: nome, size: anunciado.length, sha512: createHash('sha512').update(anunciado).digest('base64') }],
  })

  async function enviar(resposta: ServerResponse) {
    resposta.writeHead(200, { 'content-length': arquivo.length })
    for (let i = 0; i < PEDACOS && !resposta.destroyed; i++) {
      if (papel === 'quebra' && i === PEDACOS / 2) return resposta.destroy()
      resposta.write(arquivo.subarray((i * TAMANHO) / PEDACOS, ((i + 1) * TAMANHO) / PEDACOS))
      if (lento) await pausa(ENTRE_PEDACOS_MS)
    }
    resposta.end()
  }

  const perguntada = Promise.withResolvers<void>()
  const servidor = createServer((pedido, resposta) => {
    perguntada.resolve()
    const { pathname } = new URL(pedido.url ?? '', 'http://feed')
    if (papel === 'silencio') return
    if (papel === 'erro') resposta.writeHead(500).end()
    else if (pathname === '/latest.yml')
      resposta.end(lista) // JSON is YAML
    else if (decodeURIComponent(pathname) === `/${nome}`) enviar(resposta)
    else resposta.writeHead(404).end()
  })
  await new Promise<void>((pronto) => servidor.listen(0, '127.0.0.1', pronto))
  return {
    endereco: `http://127.0.0.1:${(servidor.address() as AddressInfo).port}`,
    /** Ends once somebody has asked for anything. */
    perguntada: perguntada.promise,
    apressar() {
      lento = false
    },
    parar() {
      servidor.close()
      servidor.closeAllConnections()
    },
  }
}

const programa = (arquivo: string, corpo: string) => {
  writeFileSync(arquivo, `#!/bin/sh\n${corpo}\n`)
  chmodSync(arquivo, 0o755)
}

/**
 * Makes a folder into the resources of a program that was installed on Windows and updates itself from this feed.
 * Answers the environment to start the app with; installers that were run are listed in its file `instalou`.
 */
export function instalarEm(pasta: string, feed: string): Record<string, string> {
  // What the packager writes into a signed program.
  writeFileSync(
    join(pasta, 'app-update.yml'),
    JSON.stringify({
      provider: 'generic',
      url: feed,
      updaterCacheDirName: 'murel-app-updater',
      publisherName: ['CN=Murel'],
    }),
  )
  // Runs an installer that the system doesn't let a plain program run.
  programa(join(pasta, 'elevate.exe'), 'exec sh "$@"')
  // Windows' command line, asked for one thing only: who signed a file.
  programa(
    join(pasta, 'linha-de-comando'),
    `arquivo=\${2#*-LiteralPath \\'}; arquivo=\${arquivo%%\\'*}
dono=$(head -n 1 "$arquivo" | sed 's/^# assinado por //')
printf '{"Status":0,"Path":"%s","SignerCertificate":{"Subject":"CN=%s"}}' "$arquivo" "$dono"`,
  )
  return {
    MUREL_COMO_INSTALADO: pasta,
    MUREL_COMO_WINDOWS: '1',
    LOCALAPPDATA: pasta,
    comspec: join(pasta, 'linha-de-comando'),
  }
}
