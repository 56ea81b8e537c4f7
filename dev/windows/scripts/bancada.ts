// PowerShell can't run here. A helper script keeps its logic in C# and its calls to Windows in a class `Win32`; the file
// of its name beside this one has another `Win32`, and a `Main` that does what the script's PowerShell does.
import { execFileSync, spawn, spawnSync } from 'node:child_process'
import { globSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import { createInterface } from 'node:readline'
import { onTestFinished } from 'vitest'
import { escrever, type Parte } from '../maquina.mjs'

const NATIVE = join(import.meta.dirname, '../../../native')
const CLASSE_WIN32 = /^static class Win32\n\{.*?^\}/ms

/** The text of every helper script, by its name. */
export const SCRIPTS = new Map(
  globSync(join(NATIVE, '*/*.ps1')).map((arquivo) => [basename(arquivo, '.ps1'), readFileSync(arquivo, 'utf8')]),
)

export const comMono = !spawnSync('mcs', ['--version']).error

/** The C# that a script compiles: its own, and that of the file which it appends. */
export function csharpDe(nome: string): string | undefined {
  const script = SCRIPTS.get(nome) ?? ''
  const proprio = script.match(/@'\n(.*?)\n'@/s)?.[1]
  const [, pasta, arquivo] = script.match(/'\.\.\\([\w-]+)\\(\w+\.cs)'/) ?? []
  return pasta && arquivo ? `${proprio}\n${readFileSync(join(NATIVE, pasta, arquivo), 'utf8')}` : proprio
}

function pastaNova(): string {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-script-'))
  onTestFinished(() => rmSync(pasta, { recursive: true, force: true }))
  return pasta
}

/** Compiles as the C# 5 of Windows PowerShell, for which a warning is an error too. Answers the file made. */
export function compilar(codigo: string, ...mais: string[]): string {
  const pasta = pastaNova()
  const [fonte, saida] = [join(pasta, 'script.cs'), join(pasta, 'script.exe')]
  writeFileSync(fonte, codigo)
  execFileSync('mcs', ['-langversion:5', '-warnaserror', `-out:${saida}`, fonte, ...mais])
  return saida
}

const COMANDOS = {
  'its stand-in': (nome: string) => [process.execPath, join(import.meta.dirname, `../${nome}.mjs`)],
  'its own C#': (nome: string) => {
    const nossos = [`${nome}.cs`, 'Maquina.cs'].map((arquivo) => join(import.meta.dirname, arquivo))
    return ['mono', compilar(csharpDe(nome)?.replace(CLASSE_WIN32, '') ?? '', ...nossos)]
  },
}
type Jeito = keyof typeof COMANDOS

/** The ways to run a script; the same cases hold for each. */
export const JEITOS: Jeito[] = comMono ? ['its stand-in', 'its own C#'] : ['its stand-in']

/** Starts a script as the app does, under a parent of its own. */
export function rodar(nome: string, jeito: Jeito, ...args: string[]) {
  const dados = pastaNova()
  const [programa = '', ...partida] = COMANDOS[jeito](nome)
  const pai = spawn(process.execPath, ['-e', 'process.stdin.resume()'])
  const processo = spawn(programa, [...partida, '-Pai', String(pai.pid), ...args], {
    env: { ...process.env, MUREL_DADOS: dados },
    stdio: ['pipe', 'pipe', 'inherit'],
  })
  onTestFinished(() => {
    pai.kill()
    processo.kill()
  })
  const linhas = createInterface({ input: processo.stdout })[Symbol.asyncIterator]()
  return {
    dados,
    pai,
    entrada: processo.stdin,
    mudar: (parte: Parte, texto: string) => escrever(dados, parte, texto),
    /** Its next line; nothing once it has ended. */
    linha: async (): Promise<string | undefined> => (await linhas.next()).value,
  }
}
