import { textoDaFalha } from '#comum/ponte/falha.ts'
import { type Conversa, formaDaConversa } from '#comum/tipos/amigos.ts'
import { noCompasso } from '../estado/compasso.ts'
import type { Dono } from '../estado/escopo.ts'
import { naJanela, umaPorVez } from '../estado/gatilhos.ts'
import { criarLista } from '../estado/lista.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { mutedChannels } from '../preferencias/pessoas.ts'
import { MurelSound } from '../som/MurelSound.ts'
import type { EstadoPrivado } from './estado.ts'
import { criarEstadoDeAmigos } from './listas.ts'

const SINCRONIA_MS = 30_000

/**
 * Keeps the friends and the conversations as the service has them; answers what asks for one more sync. In the one that
 * the user is reading nothing is unread, though the service hears of it later.
 */
export function sincronizar({ set, get, escopo }: Dono<EstadoPrivado>, lendo: () => string): () => Promise<void> {
  const { api, ler, observar, aoFim, fim } = escopo
  const lerAmigos = criarEstadoDeAmigos()
  const lerConversas = criarLista(formaDaConversa, 'id')
  /** What is there at the start is no news. */
  let jaViu = false

  function comSom(conversas: readonly Conversa[]) {
    const muted = mutedChannels(ler(useConfig))
    return conversas.filter(({ id }) => !muted[id])
  }

  const somarNaoLidas = (conversas: readonly Conversa[]) =>
    comSom(conversas).reduce((soma, { naoLidas }) => soma + naoLidas, 0)

  function comLeitura(conversas: readonly Conversa[]): readonly Conversa[] {
    const onde = conversas.findIndex(({ id, naoLidas }) => naoLidas && id === lendo())
    const lida = conversas[onde]
    return lida ? conversas.with(onde, { ...lida, naoLidas: 0 }) : conversas
  }

  function chegouMensagem(conversas: readonly Conversa[]): boolean {
    const vistas = new Map(get().conversas.map(({ id, entradaSeq }) => [id, entradaSeq]))
    return comSom(conversas).some(({ id, entradaSeq }) => entradaSeq > (vistas.get(id) ?? 0))
  }

  const refresh = umaPorVez(async () => {
    if (fim.aborted) return
    try {
      const [pessoas, { conversas: cruas }] = await Promise.all([api.amigosList(), api.conversasList()])
      if (fim.aborted) return
      // A reply without the list doesn't say that it is empty, which would close a conversation and end its call.
      const conversas = cruas ? comLeitura(lerConversas(cruas)) : get().conversas
      if (jaViu && chegouMensagem(conversas)) MurelSound.play('dm')
      jaViu ||= Boolean(cruas)
      const amigos = lerAmigos(pessoas)
      const pendentes = amigos.pedidos.recebidos.length
      set({ ...amigos, pendentes, conversas, naoLidas: somarNaoLidas(conversas), error: '', loading: false })
    } catch (falha) {
      if (!fim.aborted) set({ error: textoDaFalha(falha), loading: false })
    }
  })

  observar(
    (lerAgora) => mutedChannels(lerAgora(useConfig)),
    () => set({ naoLidas: somarNaoLidas(get().conversas) }),
  )
  aoFim(noCompasso(refresh, SINCRONIA_MS), naJanela(['focus', 'online'], refresh))
  refresh()
  return refresh
}
