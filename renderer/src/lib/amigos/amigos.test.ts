import { afterEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import type { Conversa } from '#comum/tipos/amigos.ts'
import { amigo, comAmigos, dm } from '../../teste/amigos.ts'
import { salaDeTeste } from '../../teste/sala.ts'
import type { Api } from '../api/index.ts'
import { useControles } from '../chamada/controles.ts'
import { usePresas } from '../navegacao/presas.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { toggleChannelMute } from '../preferencias/pessoas.ts'
import { useChamada } from '../sala/estado.ts'
import { MurelSound } from '../som/MurelSound.ts'
import { useConversas } from './useConversas.ts'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const toque = MurelSound.estadoLigacao
const ligando = (de: string) => ({ t: 'ligando', conversa: `dm_${de}`, de })

describe('the lists', () => {
  test('a burst of events costs two syncs, and only what changed is another object', async () => {
    const { api, respostas, priv, avisar } = await comAmigos({ conversas: [dm('Bia'), dm('Caio')] })
    const antes = priv()
    respostas.conversas = [dm('Caio', { naoLidas: 2 }), dm('Bia')]
    for (let i = 0; i < 100; i++) avisar({ t: 'lista' })
    await expect.poll(() => priv().naoLidas).toBe(2)
    expect(api.conversasList).toHaveBeenCalledTimes(3)
    expect(priv().conversas[1]).toBe(antes.conversas[0])
    expect(priv().pedidos).toBe(antes.pedidos)
  })

  test('a message sounds and counts unless it was there at the start or is muted', async () => {
    const play = vi.spyOn(MurelSound, 'play')
    const { respostas, priv } = await comAmigos({ conversas: [dm('Bia', { entradaSeq: 4, naoLidas: 1 })] })
    toggleChannelMute('dm_bia')
    expect(priv().naoLidas).toBe(0)
    respostas.conversas = [dm('Bia', { entradaSeq: 5, naoLidas: 2 })]
    await priv().refresh()
    expect(play).not.toHaveBeenCalled()
    respostas.conversas = ['Caio', 'Duda'].map((nome) => dm(nome, { entradaSeq: 1, naoLidas: 1 }))
    await priv().refresh()
    expect([play.mock.calls, priv().naoLidas]).toEqual([[['dm']], 2])
  })

  test('wrong entries are dropped; a reply without the list, or a failed one, keeps it', async () => {
    const { api, respostas, priv } = await comAmigos({ conversas: [null, { id: 7 }, dm('Bia'), dm('Bia')] })
    respostas.conversas = undefined
    await priv().refresh()
    api.amigosList.mockRejectedValueOnce(new Error('Caiu.'))
    await priv().refresh()
    expect(priv()).toMatchObject({ error: 'Caiu.', pendentes: 0, conversas: [{ id: 'dm_bia', emChamada: [] }] })
  })

  test('a request that was just accepted can’t be accepted again from lists that were already loading', async () => {
    const recebidos = { pedidos: { recebidos: [amigo('Bia')], enviados: [] } }
    const aceitarAmizade = vi.fn(async () => ({}))
    const { api, respostas, priv } = await comAmigos({ amigos: recebidos }, { aceitarAmizade })
    const aceitar = () => priv().acao(() => priv().aceitar('bia'), undefined, 'bia')
    const antigas = Promise.withResolvers<{ conversas: [] }>()
    const novas = Promise.withResolvers<{ conversas: [] }>()
    api.conversasList.mockReturnValueOnce(antigas.promise).mockReturnValueOnce(novas.promise)

    const carga = priv().refresh()
    await aceitar()
    respostas.amigos = { amigos: [amigo('Bia')] }
    antigas.resolve({ conversas: [] })
    await carga
    await expect.poll(() => api.conversasList.mock.calls.length).toBe(3)
    expect([priv().relacao('bia'), await aceitar()]).toEqual(['recebido', null])
    novas.resolve({ conversas: [] })
    await expect.poll(() => priv().relacao('bia')).toBe('amigo')
    expect(aceitarAmizade).toHaveBeenCalledTimes(1)
  })

  test('read reports go one at a time, and only upwards', async () => {
    const lerConversa = vi.fn(async (_: string, _cursor: number) => ({}))
    const { onReading } = (await comAmigos({}, { lerConversa })).priv()
    await Promise.all([5, 9, 7, 11.5].map((cursor) => onReading('dm_bia', true, cursor)))
    await onReading('dm_bia', false, 20)
    lerConversa.mockRejectedValueOnce(new Error('Caiu.'))
    await onReading('dm_bia', true, 12)
    await onReading('dm_bia', true, 12)
    expect(lerConversa.mock.calls.map(([, cursor]) => cursor)).toEqual([5, 9, 12, 12])
  })

  test('what arrives under the user’s eyes is never unread', async () => {
    const { respostas, priv } = await comAmigos({ conversas: [dm('Bia'), dm('Caio')] })
    const chegam = async () => {
      respostas.conversas = [dm('Bia', { naoLidas: 1 }), dm('Caio', { naoLidas: 2 })]
      await priv().refresh()
      return [priv().naoLidas, ...priv().conversas.map(({ naoLidas }) => naoLidas)]
    }
    priv().onReading('dm_bia', true, 1)
    priv().onReading('dm_caio', false)
    expect(await chegam()).toEqual([2, 0, 2])
    priv().onReading('dm_bia', false)
    expect(await chegam()).toEqual([3, 1, 2])
  })

  test('four notices at most, each for six seconds', async () => {
    const { priv, avisar } = await comAmigos({})
    vi.useFakeTimers()
    for (const nome of ['A', 'B', 'C', 'D']) avisar({ t: 'amizade', nome })
    vi.advanceTimersByTime(1000)
    avisar({ t: 'grupo', nome: {} })
    expect(priv().recados).toHaveLength(4)
    vi.advanceTimersByTime(5000)
    expect(priv().recados).toMatchObject([{ texto: 'Alguém te colocou num grupo.', tom: 'boa' }])
  })
})

describe('calls that come in', () => {
  test('the oldest rings, each lasts 30 s from its latest event, and all end with the screen', async () => {
    const { escopo, priv, avisar } = await comAmigos({})
    vi.useFakeTimers()
    for (const evento of [ligando('bia'), ligando('caio'), { t: 'ligando' }, { t: 'ligando', conversa: 'geral' }]) {
      avisar(evento)
    }
    expect([priv().ligacoes.length, toque().alvo]).toEqual([2, 'dm_bia'])
    vi.advanceTimersByTime(10_000)
    avisar(ligando('bia'))
    expect(toque().alvo).toBe('dm_caio')
    vi.advanceTimersByTime(20_050)
    expect([priv().ligacoes.length, toque().alvo]).toEqual([1, 'dm_bia'])
    escopo.encerrar()
    expect(toque().estado).toBe('idle')
  })

  test('a toast goes when its caller gives up, or the user walks into its call', async () => {
    const { escopo, priv, avisar } = await comAmigos({})
    avisar(ligando('bia'))
    avisar({ ...ligando('caio'), conversa: 'grupo_1' })
    avisar({ t: 'recusou', conversa: 'grupo_1', por: 'duda', nome: 'Duda' })
    expect(priv().ligacoes).toHaveLength(2)
    avisar({ t: 'recusou', conversa: 'dm_bia', por: 'bia', nome: 'Bia' })
    escopo.store(useChamada).setState({ connectingTo: 'grupo_1' })
    expect(priv()).toMatchObject({ ligacoes: [], recados: [{}, { texto: 'Bia desligou.' }] })
  })
})

test.each(['atender', 'recusar'] as const)(
  'a caller who gives up at the moment of %s refuses nothing',
  async (fazer) => {
    const { escopo, priv, avisar, ligar } = await comAmigos(
      { conversas: [dm('Bia')] },
      { ligar: async () => ({ tocou: true }), roomToken: () => new Promise(() => {}) },
    )
    const ela = { t: 'recusou', conversa: 'dm_bia', por: 'bia', nome: 'Bia' }
    avisar(ligando('bia'))
    priv().ligacoes.forEach(escopo.ler(useConversas)[fazer])
    avisar(ela)
    await escopo.ler(useConversas).desligar()
    await ligar('dm_bia')
    avisar(ela)
    expect(priv().recados).toMatchObject([{ texto: 'Bia desligou.' }, { texto: 'Bia recusou a ligação.' }])
  },
)

test('a call that is answered on another device rings here no more; one that a crashed app seems to be in does', async () => {
  const { respostas, priv, avisar } = await comAmigos({ conversas: [dm('Bia', { emChamada: ['ana'] }), dm('Caio')] })
  for (const quem of ['bia', 'caio']) avisar(ligando(quem))
  respostas.conversas = ['Bia', 'Caio'].map((nome) => dm(nome, { emChamada: ['ana'] }))
  await priv().refresh()
  expect(priv().ligacoes).toMatchObject([{ conversa: 'dm_bia' }])
})

test('a call that is refused on another device rings here no more, and nobody is told so', async () => {
  const { priv, avisar } = await comAmigos({ conversas: [dm('Bia')] })
  avisar(ligando('bia'))
  avisar({ t: 'recusou', conversa: 'dm_bia', por: 'ana', nome: 'Ana' })
  expect(priv()).toMatchObject({ ligacoes: [], recados: [] })
})

describe('a direct call that becomes a group', () => {
  const TOKEN = { url: 'ws://midia', token: 'entrada', murelToken: 'app' }

  /** Ana talks to Bia, in whose call she is; the group of old is there as well. */
  async function comBia(roomToken: Api['roomToken'] = () => new Promise(() => {})) {
    const antigo = { id: 'grupo_antigo', tipo: 'grupo', nome: 'Os de sempre' }
    const cena = await comAmigos({ conversas: [dm('Bia'), dm('Caio'), antigo] }, { roomToken })
    const { escopo, respostas, priv } = cena
    escopo.ler(useNavegacao).abrirConversa('dm_bia')
    escopo.store(useChamada).setState({ channel: 'dm_bia' })
    respostas.conversas = [...(respostas.conversas ?? []), { id: 'grupo_novo', tipo: 'grupo', nome: 'Novo' }]
    await priv().refresh()
    const toca = () => priv().ligacoes.map(({ conversa }) => conversa)
    return { ...cena, toca, chamada: () => escopo.ler(useChamada), aberta: () => escopo.ler(useNavegacao).privado }
  }

  test('takes the other one along, muted as they were', async () => {
    const { avisar, escopo, toca, chamada, aberta } = await comBia()
    escopo.store(useChamada).setState({ micOn: false })
    avisar({ t: 'ligando', conversa: 'grupo_novo', de: 'bia' })
    expect([chamada().connectingTo, chamada().micOn, toca()]).toEqual(['grupo_novo', false, []])
    expect(aberta()).toEqual({ conversa: 'grupo_novo' })
  })

  test('leaves whoever reads something else there', async () => {
    const { avisar, escopo, aberta } = await comBia()
    escopo.ler(useNavegacao).abrirConversa('dm_caio')
    avisar({ t: 'ligando', conversa: 'grupo_novo', de: 'bia' })
    expect(aberta()).toEqual({ conversa: 'dm_caio' })
  })

  test.each([
    ['a group of old', 'grupo_antigo', 'bia'],
    ['a group of somebody else', 'grupo_novo', 'caio'],
    ['another direct call', 'dm_caio', 'caio'],
  ])('%s only rings', async (_, conversa, de) => {
    const { avisar, toca, chamada } = await comBia()
    avisar({ t: 'ligando', conversa, de })
    expect([chamada().channel, chamada().connectingTo, toca()]).toEqual(['dm_bia', null, [conversa]])
  })

  test('rings when the group can’t be entered, but not for whoever hangs up on the way', async () => {
    const falha = await comBia(() => Promise.reject(new Error('Sem mídia.')))
    falha.avisar({ t: 'ligando', conversa: 'grupo_novo', de: 'bia' })
    await expect.poll(falha.toca).toEqual(['grupo_novo'])

    const token = Promise.withResolvers<typeof TOKEN>()
    const desistencia = await comBia(() => token.promise)
    desistencia.avisar({ t: 'ligando', conversa: 'grupo_novo', de: 'bia' })
    await desistencia.desligar()
    token.resolve(TOKEN)
    await token.promise
    expect(desistencia.toca()).toEqual([])
  })
})

describe('calls that go out', () => {
  /** Ana calls, and the test plays the room that she gets into. */
  async function chamar(id: string) {
    const cena = await comAmigos(
      { conversas: [dm('Bia')] },
      { ligar: async () => ({ tocou: true }), roomToken: () => new Promise(() => {}) },
    )
    await cena.ligar(id)
    const { room, chegar } = salaDeTeste()
    vi.spyOn(room.localParticipant, 'setMetadata').mockResolvedValue()
    cena.escopo.store(useChamada).setState({ room, channel: id, connectingTo: null })
    return { ...cena, chegar, aviso: () => cena.escopo.ler(useFaixas).voiceNotice }
  }

  test('hanging up calls the ring off only while it rings', async () => {
    const primeira = await chamar('dm_bia')
    await primeira.desligar()
    expect(primeira.api.recusarLigacao.mock.calls).toEqual([['dm_bia']])
    const segunda = await chamar('dm_bia')
    segunda.chegar('bia')
    expect(toque().estado).toBe('connected')
    await segunda.desligar()
    expect(segunda.api.recusarLigacao).not.toHaveBeenCalled()
  })

  test('signing out waits until the ring is called off', async () => {
    const { escopo, api } = await chamar('dm_bia')
    const recusa = Promise.withResolvers<never>()
    api.recusarLigacao.mockReturnValue(recusa.promise)
    const saida = escopo.ler(useConversas).desligarESair()
    await expect.poll(() => escopo.ler(useChamada).channel).toBeNull()
    expect(api.recusarLigacao.mock.calls).toEqual([['dm_bia']])
    expect(useConfig.getState().account).toBeTruthy()
    recusa.reject(new Error('Caiu.'))
    await saida
    expect(useConfig.getState().account).toBeNull()
  })

  test('hanging up calls off a ring that an incoming one drowned, and not one that was refused', async () => {
    const primeira = await chamar('dm_bia')
    primeira.avisar(ligando('caio'))
    primeira.priv().dispensarLigacao('dm_caio')
    await primeira.desligar()
    expect(primeira.api.recusarLigacao.mock.calls).toEqual([['dm_bia']])
    const segunda = await chamar('dm_bia')
    segunda.avisar({ t: 'recusou', conversa: 'dm_bia', por: 'bia' })
    await segunda.desligar()
    expect(segunda.api.recusarLigacao).not.toHaveBeenCalled()
  })

  test.each([
    ['dm_bia', 'idle'],
    ['grupo_1', 'outgoing'],
  ])('a refusal in %s leaves the ring %s', async (conversa, estado) => {
    const { avisar } = await chamar(conversa)
    avisar({ t: 'recusou', conversa, por: 'bia' })
    expect(toque().estado).toBe(estado)
  })

  test('a ring that runs out is told, until somebody comes after all', async () => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    const { aviso, chegar } = await chamar('dm_bia')
    vi.advanceTimersByTime(30_000)
    expect(aviso()).toMatch(/Você continua na chamada/)
    chegar('bia')
    expect(aviso()).toBe('')
  })

  test('a ring whose caller never got into the room is called off', async () => {
    const resposta = Promise.withResolvers<{ tocou: boolean }>()
    const { escopo, api, ligar } = await comAmigos(
      {},
      { ligar: () => resposta.promise, roomToken: () => Promise.reject(new Error('Sem mídia.')) },
    )
    const ligacao = ligar('dm_bia')
    await expect.poll(() => escopo.ler(useFaixas).error).toBe('Sem mídia.')
    resposta.resolve({ tocou: true })
    await ligacao
    expect([toque().estado, api.recusarLigacao.mock.calls]).toEqual(['idle', [['dm_bia']]])
  })

  test('an open conversation that leaves the list ends its call and gives way to the friends', async () => {
    const { escopo, respostas, priv } = await chamar('dm_bia')
    respostas.conversas = []
    priv().refresh()
    await expect.poll(() => escopo.ler(useNavegacao).privado).toEqual({ tela: 'amigos' })
    expect(escopo.ler(useChamada).channel).toBeNull()
  })
})

test.each([
  ['closes the settings', false],
  ['leaves settings open that show what can’t be shown again', true],
])('answering a call %s', async (_, presas) => {
  const { escopo, priv, avisar } = await comAmigos({ conversas: [dm('Bia')] })
  escopo.ler(useNavegacao).abrirAjustes()
  usePresas.setState(presas)
  onTestFinished(() => usePresas.setState(false))
  avisar(ligando('bia'))
  priv().ligacoes.forEach(escopo.ler(useConversas).atender)
  expect(escopo.ler(useNavegacao)).toMatchObject({ privado: { conversa: 'dm_bia' }, settingsOpen: presas })
})

test('a call is answered on the way into another room, too', async () => {
  const { escopo, priv, avisar } = await comAmigos(
    { conversas: [dm('Bia')] },
    { roomToken: () => new Promise(() => {}) },
  )
  escopo.ler(useControles).join('geral')
  avisar(ligando('bia'))
  priv().ligacoes.forEach(escopo.ler(useConversas).atender)
  expect(escopo.ler(useChamada).connectingTo).toBe('dm_bia')
})

test('a conversation that took its time opens only where it was asked for', async () => {
  const resposta = Promise.withResolvers<{ conversa: Conversa }>()
  const { escopo, abrirDm } = await comAmigos({}, { abrirDm: () => resposta.promise })
  const navegacao = () => escopo.ler(useNavegacao)
  navegacao().abrirAmigos()
  const pedida = abrirDm('caio')
  navegacao().abrirConversa('dm_bia')
  resposta.resolve({ conversa: dm('Caio') as Conversa })
  await pedida
  expect(navegacao().privado).toEqual({ conversa: 'dm_bia' })
  await abrirDm('caio')
  expect(navegacao().privado).toEqual({ conversa: 'dm_caio' })
  navegacao().abrirServidor('clube')
  const doCartao = abrirDm('caio')
  navegacao().abrirTela('descobrir')
  await doCartao
  expect(navegacao().privado).toBeNull()
})

test('nor does it open under what is written in the same place by now', async () => {
  const resposta = Promise.withResolvers<{ conversa: Conversa }>()
  const { escopo, abrirDm } = await comAmigos({}, { abrirDm: () => resposta.promise })
  const caixa = document.body.appendChild(document.createElement('textarea'))
  onTestFinished(() => caixa.remove())
  escopo.ler(useNavegacao).abrirServidor('clube')
  const pedida = abrirDm('caio')
  caixa.focus()
  resposta.resolve({ conversa: dm('Caio') as Conversa })
  await pedida
  expect(escopo.ler(useNavegacao).privado).toBeNull()
})

test('a conversation opens also when the channels of a server come before it', async () => {
  const resposta = Promise.withResolvers<{ conversa: Conversa }>()
  const { escopo, abrirDm } = await comAmigos({}, { abrirDm: () => resposta.promise })
  const navegacao = () => escopo.ler(useNavegacao)
  navegacao().abrirServidor('clube')
  const pedida = abrirDm('caio')
  navegacao().mudar({ textChannel: 'papo' })
  resposta.resolve({ conversa: dm('Caio') as Conversa })
  await pedida
  expect(navegacao().privado).toEqual({ conversa: 'dm_caio' })
})

test('of two conversations that were asked for, the last one opens', async () => {
  const respostas = { caio: Promise.withResolvers<void>(), bia: Promise.withResolvers<void>() }
  const { escopo, abrirDm } = await comAmigos(
    {},
    {
      abrirDm: async (com) => {
        await respostas[com as 'bia' | 'caio'].promise
        return { conversa: dm(com === 'caio' ? 'Caio' : 'Bia') as Conversa }
      },
    },
  )
  escopo.ler(useNavegacao).abrirAmigos()
  const pedidas = [abrirDm('caio'), abrirDm('bia')]
  respostas.bia.resolve()
  respostas.caio.resolve()
  await Promise.all(pedidas)
  expect(escopo.ler(useNavegacao).privado).toEqual({ conversa: 'dm_bia' })
})
