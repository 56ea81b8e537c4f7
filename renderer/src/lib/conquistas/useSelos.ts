import { limpar } from '#comum/limpeza.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { type EscolhaDeSelos, type EstadoDosSelos, estadoDosSelos, selosDaEscolha } from '#comum/tipos/selos.ts'
import { definirStore } from '../estado/escopo.ts'
import { criarFila } from '../estado/gatilhos.ts'
import { atualizarPresenca } from '../presenca/useMembros.ts'
import { alternado, conquistasDe } from './destaques.ts'

interface Selos {
  /** The service's last word, with the user's changes since then. */
  dados: EstadoDosSelos | null
  /** Read since the chooser last opened. */
  lido: boolean
  erro: string
  salvando: boolean
}

const NADA: Selos = { dados: null, lido: false, erro: '', salvando: false }

/**
 * The user's badges. A change shows at once and is sent in its turn. An answer is applied only while no later change
 * waits: it would take that one off the screen, and the next click would build on its absence.
 */
export const useSelos = definirStore(NADA, ({ set, get, escopo: { api } }) => {
  const naFila = criarFila(1)
  let ultimaVez = 0
  let ultimaEscolha: EscolhaDeSelos | undefined
  /** The service knows something that the screen doesn't: the last in the queue asks for it. */
  let faltaLer = false

  async function reler(vez: number) {
    if (!faltaLer || vez !== ultimaVez) return
    const dados = limpar(estadoDosSelos, await api.selos())
    if (!dados) throw new Error('Não consegui carregar os seus selos.')
    if (vez !== ultimaVez) return
    faltaLer = false
    set({ dados, lido: true })
  }

  /** A save that is `superada` may fail in silence: a later one says it all again. */
  function salvar(dados: EstadoDosSelos, enviar: (vez: number) => Promise<unknown>, superada = () => false) {
    const vez = ++ultimaVez
    set({ dados, erro: '', salvando: true })
    return naFila(async () => {
      try {
        await enviar(vez)
        atualizarPresenca()
        await reler(vez)
      } catch (falha) {
        if (!superada()) set({ erro: textoDaFalha(falha) })
        faltaLer = true
        await reler(vez).catch(() => {})
      }
      if (vez === ultimaVez) set({ salvando: false })
    })
  }

  return {
    carregar() {
      const vez = ++ultimaVez
      set({ lido: false, erro: '', salvando: false })
      return naFila(async () => {
        faltaLer = true
        await reler(vez).catch((falha) => set({ erro: textoDaFalha(falha) }))
      })
    },

    /** Changes the main achievement or a rank's switch. */
    async escolher(mudanca: Partial<EscolhaDeSelos>) {
      const { dados } = get()
      if (!dados) return
      const escolha = { ...dados.escolha, ...mudanca }
      ultimaEscolha = escolha
      const novos = { ...dados, escolha, selos: selosDaEscolha(escolha, dados.opcoes) }
      async function enviar(vez: number) {
        const resposta = await api.salvarSelos(escolha)
        if (vez === ultimaVez) set({ dados: limpar(estadoDosSelos, { ...novos, ...resposta }) ?? novos })
      }
      await salvar(novos, enviar, () => escolha !== ultimaEscolha)
    },

    async alternarDestaque(id: string) {
      const { dados } = get()
      if (!dados) return
      const destaques = alternado(dados.destaques, id)
      // With none chosen, only the service knows which ones the card features.
      const vitrine = destaques.length ? conquistasDe(destaques, dados.opcoes) : dados.vitrine
      await salvar({ ...dados, destaques, vitrine }, () => {
        faltaLer = true
        return api.conquistasDestaque(destaques)
      })
    },
  }
})
