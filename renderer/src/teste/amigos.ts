import * as v from 'valibot'
import { expect, vi } from 'vitest'
import type { Registro } from '#comum/json.ts'
import { type Conversa, listasDeAmigos } from '#comum/tipos/amigos.ts'
import { useConversas } from '../lib/amigos/useConversas.ts'
import { usePrivado } from '../lib/amigos/usePrivado.ts'
import type { Api } from '../lib/api/index.ts'
import { escopoDeTeste } from './tela.tsx'

export const amigo = (nome: string) => ({ id: nome.toLowerCase(), nome, etiqueta: `${nome}#1` })

/** Ana's direct conversation with somebody, whose id is `dm_` and theirs. */
export const dm = (nome: string, resto: Partial<Conversa> = {}) => ({
  id: `dm_${amigo(nome).id}`,
  tipo: 'dm',
  nome,
  com: amigo(nome),
  ...resto,
})

/** Ana's main screen after its first sync. The test changes the service's `respostas`, and speaks on its stream. */
export async function comAmigos(
  inicial: { amigos?: Registro; conversas?: unknown[] | undefined },
  outras: Partial<Api> = {},
) {
  const respostas = { ...inicial }
  let ouvir: Parameters<Api['subscribePrivado']>[0] = () => {}
  const api = {
    amigosList: vi.fn(async () => v.parse(listasDeAmigos, structuredClone({ etiqueta: 'Ana#1', ...respostas.amigos }))),
    conversasList: vi.fn(async () => structuredClone({ conversas: respostas.conversas })),
    recusarLigacao: vi.fn(async () => ({})),
    subscribePrivado(onEvent: typeof ouvir) {
      ouvir = onEvent
      return () => {}
    },
  }
  const escopo = escopoDeTeste({ ...api, ...outras })
  const priv = () => escopo.ler(usePrivado)
  const conversas = escopo.ler(useConversas)
  await expect.poll(() => priv().loading).toBe(false)
  return { escopo, api, respostas, priv, ...conversas, avisar: (evento: Registro & { t: string }) => ouvir(evento) }
}
