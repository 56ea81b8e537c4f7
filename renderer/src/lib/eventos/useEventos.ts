import { useMemo } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Evento, RespostaAoEvento } from '#comum/tipos/eventos.ts'
import { definirStore, useApi } from '../estado/escopo.ts'
import { juntos, repetir } from '../estado/gatilhos.ts'
import { horaDoServico } from '../estado/horaDoServico.ts'
import { igual } from '../estado/igual.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { acompanharLista } from '../servidores/acompanharLista.ts'
import { aoMudarDireitos } from '../servidores/useCommunity.ts'
import { useServidorAberto } from '../servidores/useServidores.ts'

const RECARGA_MS = 5 * 60_000

/** People can still say whether they come. */
export const ativo = ({ estado }: Evento): boolean => estado === 'agendado' || estado === 'ao_vivo'

/** The featured event: the first that is live, else the first still to come. */
export const proximo = (eventos: readonly Evento[], noMomento = horaDoServico()): Evento | null =>
  eventos.find(({ estado }) => estado === 'ao_vivo') ??
  eventos.find(({ estado, inicio }) => estado === 'agendado' && inicio > noMomento) ??
  null

const vista = (eventos: readonly Evento[]) => ({
  eventos,
  porId: new Map(eventos.map((evento) => [evento.id, evento])),
  ativos: eventos.filter(ativo).length,
})

const INICIAL = { ...vista([]), podeCriar: false, carregado: false, erro: '' }

/** The open server's events. One that says what it said before stays the same object, so its cards aren't drawn again. */
export const useEventos = definirStore(INICIAL, ({ set, get, escopo }) => {
  function conservar(evento: Evento): Evento {
    const antes = get().porId.get(evento.id)
    return antes && igual(antes, evento) ? antes : evento
  }

  const recarregar = acompanharLista(escopo, 'eventos', {
    pedir: (server) => escopo.api.eventos(server),
    esvaziar: () => set(INICIAL),
    receber: ({ eventos, podeCriar }) =>
      set({ ...vista(eventos.map(conservar)), podeCriar, carregado: true, erro: '' }),
    falhar: (falha) => set({ erro: textoDaFalha(falha) }),
    gatilhos: (recarregar) => juntos(repetir(recarregar, RECARGA_MS), aoMudarDireitos(escopo, recarregar)),
  })

  async function responder(id: string, resposta: RespostaAoEvento): Promise<Evento> {
    const { evento } = await escopo.api.responderEvento(
      escopo.ler(useServidorAberto).servidorValido ?? '',
      id,
      resposta,
    )
    set(({ eventos }) => vista(eventos.map((outro) => (outro.id === id ? evento : outro))))
    return evento
  }
  return { recarregar, responder }
})

/** The event of a chat card: the list's, else a copy asked for once. Undefined while on its way, null when it is gone. */
export function useEventosDoChat(id: string) {
  const api = useApi()
  const serverId = useServidorAberto((s) => s.servidorValido)
  const daLista = useEventos((e) => e.porId.get(id))
  const foraDaLista = useEventos((e) => Boolean(e.carregado || e.erro) && !e.porId.has(id))
  const responder = useEventos((e) => e.responder)
  const carregar = useMemo(
    () => (foraDaLista && serverId ? () => api.evento(serverId, id).then(({ evento }) => evento) : undefined),
    [api, serverId, id, foraDaLista],
  )
  const { dado: copia, falha, mostrar } = useCarga(carregar)

  return {
    evento: daLista ?? copia ?? (falha || !serverId ? null : undefined),
    responder: (id: string, resposta: RespostaAoEvento) => responder(id, resposta).then(mostrar),
  }
}
