import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const pacoteDe = (modulo: string) => modulo.match(/^\0?(.*\/node_modules\/(?:@[^/]+\/)?[^/]+)\//)?.[1]

function aviso(pasta: string): string {
  const { name, version, license } = JSON.parse(readFileSync(join(pasta, 'package.json'), 'utf8'))
  const arquivo = readdirSync(pasta).find((nome) => /^(licen[cs]e|copying)/i.test(nome))
  const texto = arquivo ? readFileSync(join(pasta, arquivo), 'utf8').trim() : ''
  return `${name} ${version} (${license})\n\n${texto}`.trim()
}

/** A package and what it needs, which its own files may hold already bundled. */
function comOsSeus(pasta: string): string[] {
  const { dependencies = {} } = JSON.parse(readFileSync(join(pasta, 'package.json'), 'utf8'))
  const modulos = pasta.replace(/(.*\/node_modules)\/.*/, '$1')
  const seus = Object.keys(dependencies).map((nome) => join(modulos, nome))
  return [pasta, ...seus.filter((outra) => existsSync(outra)).flatMap(comOsSeus)]
}

/** Puts the licences of everything in a bundle beside it, as `avisos.html`. */
export const avisos = (): Plugin => ({
  name: 'avisos',
  applyToEnvironment: ({ name }) => name !== 'preload',
  generateBundle(_, pedacos) {
    const pastas = Object.values(pedacos)
      .flatMap((pedaco) => (pedaco.type === 'chunk' ? pedaco.moduleIds : []))
      .map(pacoteDe)
      .filter((pasta): pasta is string => Boolean(pasta && existsSync(join(pasta, 'package.json'))))
      .flatMap(comOsSeus)
    const texto = [...new Set(pastas)]
      .sort()
      .map(aviso)
      .join(`\n\n${'─'.repeat(72)}\n\n`)
    const seguro = texto.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
    const source = `<!doctype html><meta charset="utf-8"><title>Avisos</title><pre>${seguro}</pre>\n`
    this.emitFile({ type: 'asset', fileName: 'avisos.html', source })
  },
})
