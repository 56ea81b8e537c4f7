import { create } from 'zustand'
import { TEMA_PADRAO, TEMAS, temaDe } from './temas.ts'

/** The id of the theme that the page wears now. */
export const useTema = create<string>(() => TEMA_PADRAO)

/** What the last theme set: a property that the next one lacks has to go. */
let aplicadas: string[] = []

/** Dresses the page in a theme; an unknown id gets the default one. */
export function aplicarTema(id: string): void {
  const { style, dataset } = document.documentElement
  const { vars, fundo, claro, liso } = temaDe(id)
  for (const nome of aplicadas) if (!(nome in vars)) style.removeProperty(nome)
  for (const [nome, valor] of Object.entries(vars)) style.setProperty(nome, valor)
  aplicadas = Object.keys(vars)

  dataset['tema'] = Object.hasOwn(TEMAS, id) ? id : TEMA_PADRAO
  const marcar = (nome: string, presente: unknown) => {
    if (presente) dataset[nome] = ''
    else delete dataset[nome]
  }
  marcar('fundoVivo', fundo)
  marcar('claro', claro)
  marcar('temaLiso', liso)
  useTema.setState(dataset['tema'])
}
