// The Windows that helper scripts see here: files in the user data folder, which tests and `npm run jogo` write.
//   teclado    the virtual-key codes that are down, separated by blanks
//   leiaute    the virtual key of the key left of 1, where it isn't that of a Brazilian keyboard
//   frente     the window in front: its title, and on a second line its left, top, right and bottom
//   processos  the command lines of running programs, one a line; after a tab, the pid that plays it
//   tela       boxes on the screen, one a line: left, top, width, height, colour (rrggbb) and maybe a text
//   cliques    where scripts have clicked, one place a line
//   registro   values of the registry, one a line: `key name=value`
// `Maquina.cs` reads the same for the scripts' own code.
import { readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** @typedef {'teclado' | 'leiaute' | 'frente' | 'processos' | 'tela' | 'cliques' | 'registro'} Parte */

/** @param {Parte} parte */
export function ler(parte, dados = process.env['MUREL_DADOS'] ?? '') {
  try {
    return readFileSync(join(dados, parte), 'utf8')
  } catch {
    return ''
  }
}

/** Whole or not at all: a script may be looking. @param {string} dados @param {Parte} parte @param {string} texto */
export function escrever(dados, parte, texto) {
  writeFileSync(join(dados, `${parte}.novo`), texto)
  renameSync(join(dados, `${parte}.novo`), join(dados, parte))
}

/** The user's home folder on that machine, and its `LOCALAPPDATA`. @param {string} dados */
export const casaDe = (dados) => join(dados, 'Usuario')
/** @param {string} dados */
export const localAppDataDe = (dados) => join(casaDe(dados), 'AppData', 'Local')

/** The program's file name in a command line. @param {string} linha */
export const imagemDe = (linha) => linha.match(/[^"\\/]*?\.exe/i)?.[0] ?? linha

/** @param {number} pid */
function vive(pid) {
  try {
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

/** A game that was killed took nothing out of the list. @param {string} [dados] */
const vivos = (dados) =>
  ler('processos', dados)
    .split('\n')
    .filter((entrada) => {
      const [linha, pid] = entrada.split('\t')
      return linha && (!pid || vive(Number(pid)))
    })

/** The command lines of the programs that run. */
export const processos = () => vivos().map((entrada) => entrada.replace(/\t.*/, ''))

/** Enters a program in the process list; answers what takes it out. @param {string} dados @param {string} linha */
export function abrirProcesso(dados, linha) {
  const minha = `${linha}\t${process.pid}`
  const outras = () => vivos(dados).filter((outra) => outra !== minha)
  escrever(dados, 'processos', [...outras(), minha].join('\n'))
  return () => escrever(dados, 'processos', outras().join('\n'))
}

export const TECLA_DO_APOSTROFO = '192'

export const apertadas = () => ler('teclado').split(/\s+/)

export function janelaDaFrente() {
  const [titulo = '', bordas = '0 0 0 0'] = ler('frente').split('\n')
  return { titulo, bordas }
}

/** Ends this process when the one named by `-Pai` is gone. */
export function acabarComOPai() {
  const pai = Number(process.argv[process.argv.indexOf('-Pai') + 1])
  setInterval(() => vive(pai) || process.exit(), 100)
}
