/*
 * A Vite plugin that gathers the licence texts of the packages in a bundle. It goes from the
 * bundle's modules and assets to package folders, adds their dependencies, and emits one HTML page
 * with a notice for each folder. A package without any text stops the build.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { basename, join, resolve } from 'node:path'
import { normalizePath, type Plugin } from 'vite'

const pacoteDe = (arquivo: string) => arquivo.match(/^(.*\/node_modules\/(?:@[^/]+\/)?[^/]+)\//)?.[1]

const ler = (arquivo: string) => (existsSync(arquivo) ? readFileSync(arquivo, 'utf8').trim() : '')

/** What a package's own licence file leaves out lies in this folder, under the package's name. */
const nosso = (nome: string) => ler(join(import.meta.dirname, `${nome}.txt`))

function aviso(pasta: string): string {
  const { name, version, license } = JSON.parse(ler(join(pasta, 'package.json')))
  const arquivos = readdirSync(pasta).filter((nome) => /^(licen[cs]e|copying|notice)/i.test(nome))
  const textos = [...arquivos.map((nome) => ler(join(pasta, nome))), nosso(basename(name))].filter(Boolean)
  if (textos.length === 0) throw new Error(`${name} vem sem o texto da licença: ponha-o em dev/avisos.`)
  return [`${name} ${version} (${license})`, ...textos].join('\n\n')
}

/** A package and what it needs, which its own files may hold already bundled. */
function comOsSeus(pasta: string): string[] {
  const { dependencies = {} } = JSON.parse(ler(join(pasta, 'package.json')))
  // Dependencies are looked up beside the package, in its innermost `node_modules`, also when it
  // has a scope; those without a folder there are passed over.
  const modulos = pasta.replace(/(.*\/node_modules)\/.*/, '$1')
  const seus = Object.keys(dependencies).map((nome) => `${modulos}/${nome}`)
  return [pasta, ...seus.filter((outra) => existsSync(outra)).flatMap(comOsSeus)]
}

/** Puts the licences of everything in a bundle beside it, as `avisos.html`. */
export const avisos = (): Plugin => ({
  name: 'avisos',
  applyToEnvironment: ({ name }) => name !== 'preload',
  generateBundle(_, pedacos) {
    const { config, name } = this.environment
    const pastas = Object.values(pedacos)
      .flatMap((pedaco) => (pedaco.type === 'chunk' ? pedaco.moduleIds : pedaco.originalFileNames))
      .map((arquivo) => pacoteDe(normalizePath(resolve(config.root, arquivo.replace('\0', '')))))
      .filter((pasta): pasta is string => Boolean(pasta && existsSync(join(pasta, 'package.json'))))
      .flatMap(comOsSeus)
    // Many modules lead to the same folder; the set keeps one notice of each, and sorting keeps
    // their order steady between builds.
    const texto = [...new Set(pastas)]
      .sort()
      .map(aviso)
      .concat(name === 'client' ? nosso('ruidos') : [])
      .join(`\n\n${'─'.repeat(72)}\n\n`)
    // The ampersand goes first, or it would escape the one in `&lt;` again.
    const seguro = texto.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
    const source = `<!doctype html><meta charset="utf-8"><title>Avisos</title><pre>${seguro}</pre>\n`
    this.emitFile({ type: 'asset', fileName: 'avisos.html', source })
  },
})
