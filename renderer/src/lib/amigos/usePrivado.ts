import { limpar } from '#comum/limpeza.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { type AvisoPrivado, formaDoAviso } from '#comum/tipos/amigos.ts'
import { definirStore } from '../estado/escopo.ts'
import { SEM_NOME } from '../presenca/usePerfil.ts'
import { MurelSound } from '../som/MurelSound.ts'
import { type EstadoPrivado, type Recado, type Relacao, relacaoCom } from './estado.ts'
import { criarLeituras } from './leituras.ts'
import { AMIGOS_VAZIO } from './listas.ts'
import { criarRecebidas } from './recebidas.ts'
import { sincronizar } from './sincronia.ts'

const RECADO_VALE_MS = 6000
const MAIS_RECADOS = 4
const MUDAM_AS_LISTAS = new Set(['pedido', 'amizade', 'grupo', 'lista', 'ready'])

const INICIO: EstadoPrivado = {
  ...AMIGOS_VAZIO,
  conversas: [],
  ligacoes: [],
  recados: [],
  loading: true,
  error: '',
  naoLidas: 0,
  pendentes: 0,
}

/** The user's private side: friends, conversations, the calls that ring, and short notices about all of them. */
export const usePrivado = definirStore(INICIO, (dono) => {
  const { set, get, escopo } = dono
  const { api } = escopo
  /** The conversation whose newest messages the user has before their eyes. */
  let lendo = ''
  const refresh = sincronizar(dono, () => lendo)
  const contarLeitura = criarLeituras(api, refresh)
  const { receber, dispensarLigacao, estavaLigando } = criarRecebidas(dono)

  function recado(texto: string, tom: Recado['tom'] = 'aviso'): void {
    const novo = { id: `${Date.now()}-${Math.random().toString(36).slice(2, 8)}`, texto, tom }
    set(({ recados }) => ({ recados: [...recados, novo].slice(-MAIS_RECADOS) }))
    setTimeout(() => set(({ recados }) => ({ recados: recados.filter((outro) => outro !== novo) })), RECADO_VALE_MS)
  }

  /** One event says both that a caller gave up and that somebody refused the user's own call. */
  function recusou({ conversa, por, nome }: AvisoPrivado) {
    if (!conversa) return
    // On another of the user's own devices.
    if (por === api.name) {
      dispensarLigacao(conversa)
      return
    }
    const quem = nome || 'A outra pessoa'
    // In a group somebody else may still answer.
    if (conversa.startsWith('dm_')) MurelSound.stopOutgoingCall(conversa)
    if (estavaLigando(por, conversa)) {
      dispensarLigacao(conversa)
      recado(`${quem} desligou.`)
      return
    }
    recado(`${quem} recusou a ligação.`)
  }

  function ouvir(evento: unknown) {
    const aviso = limpar(formaDoAviso, evento)
    if (!aviso) return
    const quem = aviso.nome || SEM_NOME
    switch (aviso.t) {
      case 'pedido':
        recado(`${quem} te mandou um pedido de amizade.`)
        MurelSound.play('notification-important')
        break
      case 'amizade':
        recado(`${quem} agora é seu amigo.`, 'boa')
        break
      case 'grupo':
        recado(`${quem} te colocou num grupo.`, 'boa')
        break
      case 'ligando':
        receber(aviso)
        break
      case 'recusou':
        recusou(aviso)
    }
    if (MUDAM_AS_LISTAS.has(aviso.t)) refresh()
  }
  escopo.aoFim(api.subscribePrivado(ouvir))

  /** The accounts that something was just done about. */
  const decididas = new Set<string | undefined>()

  /** Ends when the lists show what was done: those that were already on their way may be from before. */
  async function mostrarFeito(conta: string, antes: Relacao) {
    await refresh()
    if (relacaoCom(get(), conta) === antes) await refresh()
    decididas.delete(conta)
  }

  return {
    refresh,
    recado,
    dispensarLigacao,
    onReading(id: string, visivel: boolean, cursor?: number): Promise<void> {
      if (visivel || lendo === id) lendo = visivel ? id : ''
      return contarLeitura(id, visivel, cursor)
    },
    relacao: (conta: string) => relacaoCom(get(), conta),
    conversa: (id: string | null | undefined) => get().conversas.find((conversa) => conversa.id === id) ?? null,

    /**
     * Runs something on the service and tells how it went in a notice. Answers null when it failed. Of what is done about
     * one account, a second press is ignored until the lists show it.
     */
    async acao<T>(trabalho: () => Promise<T>, sucesso?: string, conta?: string): Promise<NonNullable<T> | true | null> {
      if (decididas.has(conta)) return null
      if (conta) decididas.add(conta)
      const antes = relacaoCom(get(), conta ?? '')
      try {
        const resposta = await trabalho()
        if (sucesso) recado(sucesso, 'boa')
        if (conta) mostrarFeito(conta, antes)
        else refresh()
        return resposta ?? true
      } catch (falha) {
        decididas.delete(conta)
        recado(textoDaFalha(falha), 'ruim')
        return null
      }
    },

    // These tell nothing and refresh nothing: screens run them inside `acao`.
    pedir: api.pedirAmizade,
    aceitar: api.aceitarAmizade,
    apagarPedido: api.apagarPedido,
    desfazer: api.desfazerAmizade,
    bloquear: api.bloquear,
    desbloquear: api.desbloquear,
  }
})
