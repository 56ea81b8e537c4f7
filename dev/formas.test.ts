/*
 * Imports the modules of `comum`, tests aside, and walks the Valibot schemas among their exports.
 * It gathers the path to each text or list found without a largest size, and the test expects
 * none.
 */
import { globSync } from 'node:fs'
import * as v from 'valibot'
import { expect, test } from 'vitest'

/** What is read of a schema. */
interface Parte {
  kind?: string
  type?: string
  pipe?: readonly Parte[]
  entries?: Record<string, Parte>
  options?: readonly Parte[]
  items?: readonly Parte[]
  item?: Parte
  value?: Parte
  wrapped?: Parte
}

const ENORME = 'a'.repeat(20_000_000)

/**
 * Compares the output too, so a form that shortens or changes the text isn't taken for one without
 * a limit.
 */
function aceita(forma: v.GenericSchema) {
  const { success, output } = v.safeParse(forma, ENORME)
  return success && output === ENORME
}

/** The texts and lists of a form that take any size, by the way there. */
function semLimite(forma: Parte, caminho: string): string[] {
  const { kind, type, pipe = [], entries, options, items, item, value, wrapped } = forma
  // Other exports and the pipe's checks stop here, as only schemas are walked.
  if (kind !== 'schema') return []
  if (type === 'string') return aceita(forma as v.GenericSchema) ? [caminho] : []
  const lista = type === 'array' && !pipe.some(({ type }) => type === 'max_length' || type === 'transform')
  // The pipe's first item is the bare schema without its checks; walking it would report a list
  // whose limit comes later in the pipe.
  const partes = [entries, options, items, pipe.slice(1), { item, value, wrapped }]
  return [
    ...(lista ? [caminho] : []),
    ...partes
      .flatMap((grupo) => Object.entries<Parte | undefined>(grupo ?? {}))
      .flatMap(([nome, parte]) => (parte ? semLimite(parte, `${caminho}.${nome}`) : [])),
  ]
}

test('no form of what others send names a text or a list without a largest size', async () => {
  const arquivos = globSync(`${import.meta.dirname}/../comum/**/*.ts`).filter((nome) => !nome.endsWith('.test.ts'))
  const achados = await Promise.all(
    arquivos.map(async (arquivo) =>
      Object.entries<Parte>(await import(arquivo)).flatMap(([nome, forma]) => semLimite(Object(forma), nome)),
    ),
  )
  expect(achados.flat()).toEqual([])
})
