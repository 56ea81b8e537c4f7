import type { Conversa } from '#comum/tipos/amigos.ts'
import { useControles } from '../chamada/controles.ts'
import { definirStore, type Escopo } from '../estado/escopo.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { escreverNaSala } from '../pagina/escrever.ts'
import { ehDigitacao } from '../pagina/telaCheia.ts'
import { sairDaConta } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import type { LigacaoRecebida } from './estado.ts'
import { criarToques } from './toques.ts'
import { usePrivado } from './usePrivado.ts'

/** An open conversation that leaves the list takes its call and its dialog with it. A new one may not be there yet. */
function vigiarAberta({ ler, observar }: Escopo) {
  const vistas = new Set<string>()
  observar(
    (lerAgora) => [lerAgora(usePrivado).conversas, lerAgora(useNavegacao).privado?.conversa],
    ([conversas, aberta]) => {
      for (const { id } of conversas) vistas.add(id)
      if (!aberta || ler(usePrivado).conversa(aberta) || !vistas.delete(aberta)) return
      const { novoGrupo, mudar, abrirAmigos } = ler(useNavegacao)
      if (ler(useChamada).channel === aberta) ler(useControles).disconnect()
      if (novoGrupo?.grupo === aberta) mudar({ novoGrupo: null })
      abrirAmigos()
    },
  )
}

/** A call that the user takes on another device rings here no more: no event tells of it, but the conversation does. */
function vigiarAtendidas({ api, ler, observar }: Escopo) {
  let antes: readonly string[] = []
  observar(
    (lerAgora) => {
      const minhas = lerAgora(usePrivado).conversas.filter(({ emChamada }) => emChamada.includes(api.name))
      return minhas.map(({ id }) => id)
    },
    (minhas) => {
      // Only coming in answers: an app that crashed in a call may seem to be in it for a while.
      for (const id of minhas) if (!antes.includes(id)) ler(usePrivado).dispensarLigacao(id)
      antes = minhas
    },
  )
}

/** What can be done with conversations and their calls, from whatever screen. The functions never change. */
export const useConversas = definirStore({}, ({ escopo }) => {
  const { api, ler } = escopo
  const { acao, dispensarLigacao, relacao, aceitar, pedir } = ler(usePrivado)
  const { join, disconnect } = ler(useControles)
  const { abrirConversa, fecharAjustes, mudar } = ler(useNavegacao)
  const { aoLigar, calar } = criarToques(escopo)
  let abrindoDm = false
  /** Whom the user wanted to write to last. */
  let escolhido = ''
  vigiarAberta(escopo)
  vigiarAtendidas(escopo)

  /** Takes the place of a join that still runs, which would swallow this one. */
  function entrar(id: string) {
    const { connectingTo } = ler(useChamada)
    if (connectingTo && connectingTo !== id) disconnect()
    join(id)
  }

  /** The join goes first, so that its requests are ahead of the chat's. */
  function abrirComVoz(id: string) {
    entrar(id)
    abrirConversa(id)
  }

  /** Without the text channel: a server's first one opens by itself, and whoever picks another writes there at once. */
  function lugar() {
    const { privado, servidorAtual, telaAberta } = ler(useNavegacao)
    return JSON.stringify([privado, servidorAtual, telaAberta])
  }

  /** The direct conversation with a friend, which the service makes when there is none. */
  async function acharDm(com: string): Promise<Conversa | null> {
    if (abrindoDm) return null
    abrindoDm = true
    const resposta = await acao(() => api.abrirDm(com))
    abrindoDm = false
    return (resposta !== true && resposta?.conversa) || null
  }

  /**
   * Opens it to write there, unless the user has gone elsewhere meanwhile, or writes: what they write by now would end up
   * in it.
   */
  async function abrirDm(com: string): Promise<void> {
    escolhido = com
    const antes = lugar()
    const conversa = await acharDm(com)
    if (lugar() !== antes || ehDigitacao(document.activeElement)) return
    if (escolhido !== com) return abrirDm(escolhido)
    if (!conversa) return
    abrirConversa(conversa.id)
    // Over its call the chat may be hidden.
    if (conversa.id === ler(useChamada).channel) mudar({ chatNaChamada: true })
    escreverNaSala()
  }

  async function ligar(id: string): Promise<void> {
    abrirComVoz(id)
    const resposta = await acao(() => api.ligar(id))
    if (resposta) aoLigar(id, resposta !== true && resposta.tocou === true)
  }

  return {
    abrirDm,
    /** Joins a call that runs. */
    entrar,
    ligar,
    async ligarPara(amigo: string): Promise<void> {
      const conversa = await acharDm(amigo)
      if (conversa) await ligar(conversa.id)
    },
    /** Going into its room ends its ring. */
    atender({ conversa }: LigacaoRecebida): void {
      abrirComVoz(conversa)
      fecharAjustes()
    },
    recusar({ conversa }: LigacaoRecebida): void {
      dispensarLigacao(conversa)
      api.recusarLigacao(conversa).catch(() => {})
    },
    /** Leaving a room that still rings also calls the ring off, here as by any other way out. */
    desligar: () => disconnect(),

    /** Hangs up first: once the session has ended, a ring can no longer be called off. */
    async desligarESair(): Promise<void> {
      const { channel, connectingTo } = ler(useChamada)
      await Promise.allSettled([calar(channel ?? connectingTo ?? ''), disconnect()])
      if (!escopo.fim.aborted) sairDaConta()
    },

    async sairDoGrupo(id: string): Promise<void> {
      const naChamada = ler(useChamada).channel === id
      // Only a member can call a ring off.
      await calar(id)
      const saiu = await acao(() => api.tirarDoGrupo(id, api.name), 'Você saiu do grupo.')
      if (!saiu || !naChamada) return
      // The service puts whoever leaves out of the call, which would read as if somebody else had done it.
      if (ler(useChamada).channel === id) disconnect()
      ler(useFaixas).setVoiceNotice('')
    },

    /** The next step towards being somebody's friend: accepting their request, or sending one. */
    fazerAmizade: (conta: string) =>
      relacao(conta) === 'recebido'
        ? acao(() => aceitar(conta), 'Vocês agora são amigos.', conta)
        : acao(() => pedir(conta), 'Pedido de amizade enviado.', conta),
  }
})
