import { execFile, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import type { Banco } from '../banco.ts'
import { OFICIAL } from '../servidores/tabelas.ts'

const MAIOR_ESPERA_MS = 10_000
const MAIOR_SAIDA_BYTES = 32 * 2 ** 20
const GUARDADAS = 100

/** Makes the MP3 of a text. */
export type Gravador = (texto: string) => Promise<Uint8Array>

/** What a program makes of its standard input. */
const filtrar = (programa: string, args: string[], entrada: string | Uint8Array) =>
  new Promise<Uint8Array>((pronto, falhou) => {
    const opcoes = { encoding: 'buffer', timeout: MAIOR_ESPERA_MS, maxBuffer: MAIOR_SAIDA_BYTES } as const
    const { stdin } = execFile(programa, args, opcoes, (erro, saida) => (erro ? falhou(erro) : pronto(saida)))
    stdin?.on('error', falhou).end(entrada)
  })

async function gravarAqui(texto: string): Promise<Uint8Array> {
  const wav = await filtrar('espeak-ng', ['-v', 'pt-br', '-s', '155', '-b', '1', '--stdin', '--stdout'], texto)
  return filtrar('lame', ['--quiet', '-b', '64', '-', '-'], wav)
}

let instalado: boolean | undefined

/** This machine's own voice, where it has both programs. */
export function gravadorDaMaquina(): Gravador | null {
  instalado ??= ['espeak-ng', 'lame'].every((programa) => !spawnSync(programa, ['--version']).error)
  return instalado ? gravarAqui : null
}

/** The recorded voice, which only the official server has. `achar` is first asked when it is needed. */
export function criarGravacoes(banco: Banco, achar: () => Gravador | null) {
  const gravadorDe = (servidor: string) => (servidor === OFICIAL ? achar() : null)

  const ler = (servidor: string, id: string) =>
    banco.um<{ bytes: Uint8Array<ArrayBuffer> }>(
      'SELECT bytes FROM fraseGravada WHERE servidor = ? AND id = ?',
      servidor,
      id,
    )?.bytes

  return {
    ler,
    tem: (servidor: string) => Boolean(gravadorDe(servidor)),
    /** The clip's id; nothing where there is no such voice, or it fails. */
    async gravar(servidor: string, texto: string): Promise<string | undefined> {
      const id = createHash('sha256').update(texto).digest('hex').slice(0, 32)
      const bytes = ler(servidor, id) ?? (await gravadorDe(servidor)?.(texto).catch(() => undefined))
      if (!bytes) return undefined
      banco.fazer('REPLACE INTO fraseGravada VALUES (?, ?, ?)', servidor, id, bytes)
      banco.fazer('DELETE FROM fraseGravada WHERE rowid <= last_insert_rowid() - ?', GUARDADAS)
      return id
    },
  }
}

export type Gravacoes = ReturnType<typeof criarGravacoes>
