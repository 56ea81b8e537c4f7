import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Registro } from '#comum/json.ts'
import type { Conversa } from '#comum/tipos/amigos.ts'
import { createScreenSubscriptions } from '../../lib/chamada/assinaturas/screenSubscriptions.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { DmSidebar } from './lista/DmSidebar.tsx'
import '../../estilos/index.css'
import { amigo, comAmigos, dm } from '../../teste/amigos.ts'
import { mostrarColunas } from '../../teste/colunas.tsx'
import { salaDeTeste } from '../../teste/sala.ts'
import { mostrar, redimensionar } from '../../teste/tela.tsx'
import { CamadasFlutuantes } from '../RoomView/CamadasFlutuantes.tsx'
import { ChatDaConversa } from './conversa/ChatDaConversa.tsx'
import NovoGrupo from './conversa/NovoGrupo.tsx'
import AmigosTela from './tela/AmigosTela.tsx'

const botao = (name: string) => page.getByRole('button', { name, exact: true })
const caixa = (nome: string) => page.getByRole('checkbox', { name: `Escolher ${nome}` })

test.each(['Caio', 'Bia'])('a message raises Caio’s conversation, and the keyboard stays on %s’s', async (nome) => {
  const { escopo, respostas, priv } = await comAmigos({ conversas: [dm('Bia'), dm('Caio')] })
  await mostrar(escopo, <DmSidebar />)
  const linha = page.getByRole('button', { name: new RegExp(`^${nome}`) })
  linha.element().focus()
  respostas.conversas = [dm('Caio', { entradaSeq: 100, naoLidas: 100 }), dm('Bia')]
  priv().refresh()
  await expect.element(page.getByLabelText('100 mensagens não lidas')).toHaveTextContent('99+')
  await expect.element(linha).toHaveFocus()
})

test('only a whole tag is sent, and one that is refused stays for another try', async () => {
  const pedirAmizade = vi.fn().mockRejectedValueOnce(new Error('Não achei.')).mockResolvedValue({ amizade: true })
  await mostrar((await comAmigos({}, { pedirAmizade })).escopo, <AmigosTela />)
  await page.getByRole('tab', { name: 'Adicionar amigo' }).click()
  const [campo, enviar] = [page.getByLabelText('Etiqueta do amigo'), botao('Enviar pedido de amizade')]
  for (const errada of ['Bia#12345', '#12', 'Bia#']) {
    await campo.fill(errada)
    await expect.element(enviar).toBeDisabled()
  }
  await campo.fill(' B#ia#1 ')
  await enviar.click()
  await expect.element(page.getByText('Não achei.')).toBeVisible()
  await enviar.click()
  await expect.element(page.getByText('Pronto! Vocês agora são amigos.')).toBeVisible()
  expect(pedirAmizade.mock.calls).toEqual([['B#ia#1'], ['B#ia#1']])
})

test('a request is accepted once, however often that is pressed until it has left the list', async () => {
  const [aceita, lista] = [Promise.withResolvers<Registro>(), Promise.withResolvers<never>()]
  const aceitarAmizade = vi.fn(() => aceita.promise)
  const { escopo, api, priv } = await comAmigos(
    { amigos: { pedidos: { recebidos: [amigo('Bia')] } } },
    { aceitarAmizade },
  )
  await mostrar(escopo, <AmigosTela />)
  const aceitar = botao('Aceitar Bia')
  await aceitar.dblClick()
  api.amigosList.mockReturnValueOnce(lista.promise)
  aceita.resolve({})
  await expect.poll(() => priv().recados).toMatchObject([{ texto: 'Bia agora é seu amigo.' }])
  await aceitar.click()
  expect(aceitarAmizade).toHaveBeenCalledOnce()
})

test('a group takes no more than ten, and a try that failed halfway goes on where it stopped', async () => {
  const grupo = { id: 'grupo_1', tipo: 'grupo', nome: 'Time', membros: ['Ana', ...'STUVWXY'].map(amigo) }
  const adicionarNoGrupo = vi.fn(async (_: string, conta: string) => {
    if (adicionarNoGrupo.mock.calls.length === 2) throw new Error('Caiu.')
    grupo.membros.push(amigo(conta))
    return {}
  })
  const ligar = vi.fn(async () => ({ tocou: true }))
  const { escopo } = await comAmigos(
    { amigos: { amigos: ['Bia', 'Caio', 'Duda'].map(amigo) }, conversas: [grupo] },
    { adicionarNoGrupo, ligar },
  )
  await mostrar(escopo, <NovoGrupo grupo="grupo_1" chamada={{}} />)
  await caixa('Duda').click()
  await caixa('Bia').click()
  await expect.element(caixa('Caio')).toBeDisabled()
  await botao('Chamar').click()
  await expect.element(page.getByText('Caiu.')).toBeVisible()
  await expect.element(page.getByText('1 de 1 escolhidos')).toBeVisible()
  await botao('Chamar').click()
  await expect.poll(() => ligar.mock.calls).toEqual([['grupo_1']])
  expect(adicionarNoGrupo.mock.calls.map(([, conta]) => conta)).toEqual(['duda', 'bia', 'bia'])
})

test('whoever makes a group writes there at once', async () => {
  const grupo: Conversa = {
    id: 'grupo_1',
    tipo: 'grupo',
    nome: 'Time',
    membros: [amigo('Bia')],
    emChamada: [],
    naoLidas: 0,
    entradaSeq: 0,
  }
  const { escopo, respostas } = await comAmigos(
    { amigos: { amigos: [amigo('Bia')] }, conversas: [] },
    {
      async criarGrupo() {
        respostas.conversas = [grupo]
        return { conversa: grupo }
      },
    },
  )
  await redimensionar(1200, 780)
  escopo.ler(useNavegacao).abrirAmigos()
  await mostrarColunas(escopo, <CamadasFlutuantes />)
  await botao('Criar grupo').click()
  await caixa('Bia').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Criar grupo' }).click()
  await expect.element(page.getByRole('textbox', { name: 'Mensagem em Time' })).toHaveFocus()
})

test('whoever takes a call by a key writes there at once', async () => {
  const { escopo, avisar } = await comAmigos({ conversas: [dm('Bia')] })
  await redimensionar(1200, 780)
  await mostrarColunas(escopo, <CamadasFlutuantes />)
  avisar({ t: 'ligando', conversa: 'dm_bia', de: 'bia', nome: 'Bia' })
  const atender = botao('Atender Bia')
  await expect.element(atender).toBeVisible()
  atender.element().focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('textbox', { name: 'Mensagem em Bia' })).toHaveFocus()
})

/** Ana's main screen, with Bia's conversation open and in its call. */
async function emLigacao(largura: number, resto: Partial<Conversa> = {}) {
  const { escopo } = await comAmigos({ conversas: [dm('Bia', resto)] })
  await redimensionar(largura, 780)
  const { room } = salaDeTeste()
  const chamada = { room, channel: 'dm_bia', screenSubscriptions: createScreenSubscriptions(room) }
  escopo.store(useChamada).setState(chamada)
  await mostrarColunas(escopo)
  escopo.ler(useNavegacao).abrirConversa('dm_bia')
  return escopo
}

test.each([
  ['a conversation says goodbye in it, and doesn’t call again', 'Desligar', {}, 'Mensagem em Bia'],
  ['one that was locked meanwhile silences nobody', 'Sair da chamada', { podeEscrever: false }, 'Buscar no chat'],
])('whoever hangs up above %s', async (_, sair, resto, campo) => {
  const escopo = await emLigacao(1200, resto)
  await botao(sair).click()
  await userEvent.keyboard('valeu, até')
  await expect.element(page.getByLabelText(campo)).toHaveValue('valeu, até')
  expect(escopo.ler(useChamada).connectingTo).toBeNull()
})

test('whoever hangs up in the drawer of conversations writes nothing into the one that it covers', async () => {
  const escopo = await emLigacao(720)
  escopo.ler(useNavegacao).mudar({ directListOpen: true })
  await botao('Sair do canal').click()
  await expect.element(botao('Sair do canal')).not.toBeInTheDocument()
  await userEvent.keyboard('valeu')
  await expect.element(page.getByLabelText('Mensagem em Bia')).toHaveValue('')
})

test.each([
  [['ana'], 'Ligar', 'Offline'],
  [['ana', 'bia'], 'Entrar na chamada', 'Em chamada'],
])('who has left a call that still counts %j finds "%s"', async (emChamada, acao, situacao) => {
  const { escopo } = await comAmigos({ conversas: [dm('Bia', { emChamada })] })
  await mostrar(
    escopo,
    <>
      <DmSidebar />
      <ChatDaConversa id="dm_bia" />
    </>,
  )
  await expect.element(botao(acao)).toBeVisible()
  await expect.element(page.getByRole('button', { name: `Bia ${situacao}` })).toBeVisible()
})

test.each([
  [{}, 'Adicionar amigo', false],
  [{ enviados: [amigo('Bia')] }, 'Pedido enviado', true],
  [{ recebidos: [amigo('Bia')] }, 'Aceitar pedido', false],
])('a locked conversation with the requests %j offers "%s", and no call', async (pedidos, acao, parado) => {
  const { escopo } = await comAmigos({ amigos: { pedidos }, conversas: [dm('Bia', { podeEscrever: false })] })
  await mostrar(escopo, <ChatDaConversa id="dm_bia" />)
  await expect.element(botao(acao)).toHaveProperty('disabled', parado)
  await expect.element(botao('Ligar')).not.toBeInTheDocument()
})
