// Answers the one command that the app gives PowerShell: the command line of a process, found by its name.
import { processos } from './maquina.mjs'

const nome = process.argv.at(-1)?.match(/Win32_Process.*Name ?= ?'([^']+)'.*CommandLine/)?.[1]
if (!nome) process.exit(1)
console.log(processos().find((linha) => linha.includes(nome)) ?? '')
