// Answers the commands that the app gives PowerShell: the command line of a process, found by its name, and a value of
// the registry.
import { ler, processos } from './maquina.mjs'

const comando = process.argv.at(-1) ?? ''
const nome = comando.match(/Win32_Process.*Name ?= ?'([^']+)'.*CommandLine/)?.[1]
const [, chave, valor] = comando.match(/UTF8; \(Get-ItemProperty HKCU:(.+)\)\.(\w+)$/) ?? []
const comeco = `HKCU${chave} ${valor}=`

if (nome) console.log(processos().find((linha) => linha.includes(nome)) ?? '')
else if (valor) {
  const linhas = ler('registro').split('\n')
  console.log(linhas.find((linha) => linha.startsWith(comeco))?.slice(comeco.length) ?? '')
} else process.exit(1)
