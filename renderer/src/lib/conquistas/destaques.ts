import { createStore } from 'zustand'
import { type Colecao, MAX_DESTAQUES } from '#comum/tipos/conquistas.ts'
import type { Api } from '../api/index.ts'

/** The highlights without this one, or with it where there is room. */
export const alternado = (destaques: readonly string[], id: string): string[] =>
  destaques.includes(id) ? destaques.filter((outro) => outro !== id) : [...destaques, id].slice(0, MAX_DESTAQUES)

/** The records of those ids that the list has, in the order of the ids. */
export const conquistasDe = (ids: readonly string[], { conquistas }: Pick<Colecao, 'conquistas'>) =>
  ids.flatMap((id) => conquistas.filter((conquista) => conquista.id === id))

interface Escolha {
  destaques: readonly string[]
  /** The service picked them. */
  automatico: boolean
}

interface Destaques extends Escolha {
  /** Why the last change was taken back. */
  erro: string | null
  alternarDestaque(id: string): void
}

/** The achievements on the user's profile. A change shows at once, and is taken back when the service refuses it. */
export function criarDestaques(api: Pick<Api, 'conquistasDestaque'>, { destaques = [], automatico = true }: Colecao) {
  let confirmada: Escolha = { destaques, automatico }
  /** Saves are numbered, because their answers may come in any order. */
  let ultimo = 0
  let ultimoConfirmado = 0
  let ultimoRespondido = 0

  return createStore<Destaques>((set, get) => {
    async function salvar(ids: string[]) {
      const este = ++ultimo
      set({ destaques: ids, automatico: false, erro: null })
      try {
        const aceitos = await api.conquistasDestaque(ids)
        if (este < ultimoConfirmado) return
        ultimoConfirmado = este
        confirmada = { destaques: aceitos, automatico: !ids.length }
      } catch (erro) {
        if (este === ultimo && erro instanceof Error) set({ erro: erro.message })
      }
      ultimoRespondido = Math.max(ultimoRespondido, este)
      if (ultimoRespondido === ultimo) set(confirmada)
    }

    return {
      ...confirmada,
      erro: null,
      alternarDestaque: (id) => void salvar(alternado(get().destaques, id)),
    }
  })
}
