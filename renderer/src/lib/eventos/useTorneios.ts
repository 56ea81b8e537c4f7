import { textoDaFalha } from '#comum/ponte/falha.ts'
import { inscrevendo, type ResumoDeTorneio } from '#comum/tipos/torneios.ts'
import { definirStore } from '../estado/escopo.ts'
import { acompanharLista } from '../servidores/acompanharLista.ts'
import { aoMudarDireitos } from '../servidores/useCommunity.ts'
import { rolando } from './torneio.ts'

const vista = (torneios: readonly ResumoDeTorneio[]) => ({
  torneios,
  ativos: torneios.filter((torneio) => rolando(torneio) || inscrevendo(torneio)).length,
  destaque: torneios.find(rolando) ?? torneios.find(inscrevendo) ?? null,
})

const INICIAL = { ...vista([]), podeCriar: false, carregado: false, erro: '' }

/** The open server's tournaments. */
export const useTorneios = definirStore(INICIAL, ({ set, escopo }) => ({
  recarregar: acompanharLista(escopo, 'torneios', {
    pedir: (server) => escopo.api.torneios(server),
    esvaziar: () => set(INICIAL),
    receber: ({ torneios, podeCriar }) => set({ ...vista(torneios), podeCriar, carregado: true, erro: '' }),
    falhar: (falha) => set({ erro: textoDaFalha(falha) }),
    gatilhos: (recarregar) => aoMudarDireitos(escopo, recarregar),
  }),
}))
