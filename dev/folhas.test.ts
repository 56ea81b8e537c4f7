import { globSync, readFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import { expect, test } from 'vitest'

const fonte = join(import.meta.dirname, '../renderer/src')
const partes = new Set<string>()

/** A sheet's text, with what it imports in its place. */
const ler = (folha: string): string =>
  readFileSync(folha, 'utf8')
    .replace(/\/\*.*?\*\//gs, '')
    .replace(/@import "(\..+?)"(?: layer\((\w+)\))?;/g, (_, nome: string, camada = 'solta') => {
      const parte = join(dirname(folha), nome)
      partes.add(parte)
      return `@layer ${camada} { ${ler(parte)} }`
    })

/** The selectors that are nested in no other, each with its layer and the classes that it names. */
function lerRegras(css: string) {
  const regras: { seletor: string; tela: boolean; classes: string[] }[] = []
  const abertos: string[] = []
  for (const [, antes = '', sinal] of css.replace(/".*?"/g, '""').matchAll(/([^{};]*)([{};])/g)) {
    if (sinal === '}') abertos.pop()
    if (sinal !== '{') continue
    const solto = abertos.every((fora) => /^@(layer|media|supports|container)/.test(fora))
    abertos.push(antes.trim())
    if (!solto || antes.trim().startsWith('@')) continue
    // A comma within brackets parts no selectors.
    for (const seletor of antes.split(/,(?![^()]*(?:\([^()]*\)[^()]*)*\))/)) {
      const classes = [...new Set(seletor.match(/(?<=\.)[\w-]+/g))]
      regras.push({ seletor: seletor.trim(), tela: abertos.includes('@layer telas'), classes })
    }
  }
  return regras
}

const folhas = globSync(`${fonte}/{estilos,components}/**/*.css`)
  .map((folha) => ({ folha, regras: lerRegras(ler(folha)) }))
  .filter(({ folha }) => !partes.has(folha))
  .map(({ folha, regras }) => ({ folha: relative(fonte, folha), regras }))

test('no two sheets define the same class', () => {
  const donas = new Map<string, Set<string>>()
  for (const { folha, regras } of folhas) {
    for (const { classes } of regras) {
      const [classe, ...outras] = classes
      if (classe && !outras.length) donas.set(classe, (donas.get(classe) ?? new Set()).add(folha))
    }
  }
  const disputas = [...donas].filter(([, delas]) => delas.size > 1)
  expect(disputas.map(([classe, delas]) => `.${classe} is defined in ${[...delas].join(' and in ')}`)).toEqual([])
})

/** The first word of a class. The card's root and its parts (`uc-`) are one contract. */
const raizDe = (classe: string) => (classe === 'cartao-perfil' ? 'uc' : classe.replace(/-.*/, ''))

test("every selector of a screen holds a class that begins with its sheet's root class", () => {
  const perdidos = folhas.flatMap(({ folha, regras }) => {
    const daTela = regras.filter(({ tela }) => tela)
    const raizes = new Set(daTela.flatMap(({ classes }) => classes.map(raizDe)))
    const [fora = []] = [...raizes]
      .map((raiz) => daTela.filter(({ classes }) => !classes.some((classe) => raizDe(classe) === raiz)))
      .sort((a, b) => a.length - b.length)
    return fora.map(({ seletor }) => `${folha}: ${seletor}`)
  })
  expect(perdidos).toEqual([])
})
