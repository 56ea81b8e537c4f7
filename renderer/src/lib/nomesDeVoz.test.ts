import { expect, test } from 'vitest'
import type { Conversa } from '#comum/tipos/amigos.ts'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { dm } from '../teste/amigos.ts'
import { escopoDeTeste } from '../teste/tela.tsx'
import { usePrivado } from './amigos/usePrivado.ts'
import { useNomesDeVoz } from './nomesDeVoz.ts'
import type { Membro } from './presenca/membros.ts'
import { useMembros } from './presenca/useMembros.ts'
import { useCommunity } from './servidores/useCommunity.ts'
import { useServidores } from './servidores/useServidores.ts'

test.each([
  ['of the official server', 'geral', 'Geral', 'Geral'],
  ['of the open server', 'voice_1', 'Resenha', 'Resenha · Clube'],
  ['of a server opened before', 'voice_2', 'Sessão · Taverna', 'Sessão · Taverna'],
  ['of a server that the user has left', 'voice_3', 'Sala · outro servidor', 'Sala · outro servidor'],
  ['of a server never opened', 'voice_9', 'uma sala de voz', ''],
  ['to watch together', 'cinema', 'Cinema', 'Cinema'],
  ['of a friend’s call', 'dm_bia', 'Bibi', 'Bibi'],
  ['of the user’s group', 'grupo_1', 'Os de sempre', 'Os de sempre'],
  ['of other people’s call', 'dm_alheia', '', ''],
])('the room %s is called', (_, id, nome, completo) => {
  const escopo = escopoDeTeste()
  const { ler, store } = escopo
  const servidores = [{ id: 'clube', nome: 'Clube' } as Servidor, { id: 'taverna', nome: 'Taverna' } as Servidor]
  store(useServidores).setState({ servidores })
  store(usePrivado).setState({ conversas: [dm('Bia'), { id: 'grupo_1', nome: 'Os de sempre' }] as Conversa[] })
  store(useMembros).setState({ porConta: new Map([['bia', { exibicao: 'Bibi' } as Membro]]) })
  ler(useNomesDeVoz)
  const abrir = (server: string, voiceNames: Record<string, string>) =>
    store(useCommunity).setState({ server, voiceNames })
  abrir('murel', { geral: 'Geral' })
  abrir('taverna', { voice_2: 'Sessão' })
  abrir('extinto', { voice_3: 'Sala' })
  abrir('clube', { voice_1: 'Resenha' })

  const { nomeDaSala, nomeComServidor } = ler(useNomesDeVoz)
  expect([nomeDaSala(id), nomeComServidor(id)]).toEqual([nome, completo])
})
