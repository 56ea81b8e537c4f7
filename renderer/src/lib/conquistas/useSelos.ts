import { limpar } from '#comum/limpeza.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Colecao } from '#comum/tipos/conquistas.ts'
import { type EscolhaDeSelos, type SelosDoCartao, selosDaEscolha, selosDoCartao } from '#comum/tipos/selos.ts'
import { definirStore } from '../estado/escopo.ts'
import { criarFila } from '../estado/gatilhos.ts'
import { atualizarPresenca } from '../presenca/useMembros.ts'
import { alternado, conquistasDe } from './destaques.ts'

interface Selos {
  /** The achievements that the user's card features, by id. */
  destaques: readonly string[]
  /** The service picked them: the user has chosen none. */
  automatico: boolean
  /** What the chooser shows beside them; null until it has first been open. */
  dados: SelosDoCartao | null
  /** Why the last save failed. */
  erro: string
  salvando: boolean
}

const NENHUM: readonly string[] = []

/** The highlights that the user chose. */
export const escolhidas = ({ destaques, automatico }: Selos) => (automatico ? NENHUM : destaques)

const NADA: Selos = { destaques: NENHUM, automatico: true, dados: null, erro: '', salvando: false }

/**
 * The user's badges and highlights, for the settings and the achievements alike. A change shows at once and is sent in
 * its turn. An answer is applied only while no later change waits: it would take that one off the screen, and the next
 * click would build on its absence.
 */
export const useSelos = definirStore(NADA, ({ set, get, escopo: { api } }) => {
  const naFila = criarFila(1)
  let mudancas = 0
  /** A save that isn't the last of its kind may fail in silence: a later one says it all again. */
  const ultima = { escolha: 0, destaques: 0 }
  /** The service knows something that the screen doesn't: the last in the queue asks for it. */
  let faltaLer = false

  async function reler(vez: number) {
    if (!faltaLer || vez !== mudancas) return
    const { destaques, ...dados } = await api.selos()
    if (vez !== mudancas) return
    faltaLer = false
    const automatico = !destaques.length
    set({ dados, automatico, destaques: automatico ? dados.vitrine.map(({ id }) => id) : destaques })
  }

  function salvar(tipo: keyof typeof ultima, novo: Partial<Selos>, enviar: (vez: number) => Promise<unknown>) {
    const vez = ++mudancas
    ultima[tipo] = vez
    set({ ...novo, erro: '', salvando: true })
    return naFila(async () => {
      try {
        await enviar(vez)
        atualizarPresenca()
        await reler(vez)
      } catch (falha) {
        if (vez === ultima[tipo]) set({ erro: textoDaFalha(falha) })
        faltaLer = true
        await reler(vez).catch(() => {})
      }
      if (vez === mudancas) set({ salvando: false })
    })
  }

  async function destacar(destaques: string[]) {
    const { dados } = get()
    // With none chosen, only the service knows which ones the card features.
    const vitrine = destaques.length > 0 && dados && { vitrine: conquistasDe(destaques, dados.opcoes) }
    const novo = { destaques, automatico: !destaques.length, dados: dados && { ...dados, ...vitrine } }
    await salvar('destaques', novo, async (vez) => {
      const aceitos = await api.conquistasDestaque(destaques)
      if (vez === mudancas) set({ destaques: aceitos })
      faltaLer ||= Boolean(dados)
    })
  }

  return {
    /** Reads what the chooser shows. */
    async carregar() {
      const vez = mudancas
      set({ erro: '' })
      await naFila(() => {
        faltaLer = true
        return reler(vez)
      })
    },

    /** Reads the achievements, which tell the highlights too. */
    async abrirColecao(): Promise<Colecao> {
      const vez = mudancas
      set({ erro: '' })
      return naFila(async () => {
        const colecao = await api.conquistas()
        const { destaques = [], automatico } = colecao
        if (vez === mudancas) set({ destaques, automatico: automatico !== false })
        return colecao
      })
    },

    /** Changes the main achievement or a rank's switch. */
    async escolher(mudanca: Partial<EscolhaDeSelos>) {
      const { dados } = get()
      if (!dados) return
      const escolha = { ...dados.escolha, ...mudanca }
      const novos = { ...dados, escolha, selos: selosDaEscolha(escolha, dados.opcoes) }
      await salvar('escolha', { dados: novos }, async (vez) => {
        const resposta = await api.salvarSelos(escolha)
        if (vez === mudancas) set({ dados: limpar(selosDoCartao, { ...novos, ...resposta }) ?? novos })
      })
    },

    /** Features an achievement beside those that show, or no longer. */
    alternarDestaque: (id: string) => destacar(alternado(get().destaques, id)),
    /** The same, beside those that the user chose: the first one replaces the service's own. */
    alternarEscolhida: (id: string) => destacar(alternado(escolhidas(get()), id)),
  }
})
