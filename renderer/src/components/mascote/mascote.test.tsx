import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { CargaDoMascote, Mascote } from '#comum/mascote/registro.ts'
import type { Api } from '../../lib/api/index.ts'
import { FalhaDaApi } from '../../lib/api/operacoes.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useServidores } from '../../lib/servidores/useServidores.ts'
import { clipeDeTeste, gravarFalas } from '../../teste/fala.ts'
import { noServidor } from '../../teste/servidor.ts'
import { mostrar } from '../../teste/tela.tsx'
import { MembersPanel } from '../membros/MembersPanel.tsx'
import MascoteDialog from './editor/MascoteDialog.tsx'
import { VidaDoMascote } from './VidaDoMascote.tsx'

const AVISO = { hora: '07:30', texto: 'Bom dia, {nomes}! São {hora}.' }
const padrao: Mascote = {
  nome: 'Tom',
  gato: 'noite',
  cor: '#b48cff',
  boasVindas: { ligada: true, texto: 'Oi, {nome}! Somos {membros} em {servidor}. {outro}', canal: null },
  respostas: [],
  avisosDeVoz: { ligado: true, voz: 'gatinho', lista: [] },
}
const comAvisos = (quantos: number): Mascote => ({
  ...padrao,
  avisosDeVoz: { ...padrao.avisosDeVoz, lista: Array(quantos).fill(AVISO) },
})

const botao = (name: string) => page.getByRole('button', { name, exact: true })
const campo = (nome: string) => page.getByLabelText(nome, { exact: true })

async function abrir(carga: Partial<CargaDoMascote>, api: Partial<Api> = {}) {
  await page.viewport(1000, 800)
  const servico: CargaDoMascote = { mascote: null, padrao, vozGravada: false, ...carga }
  const salvarMascote = vi.fn<Api['salvarMascote']>(async (_, mascote) => {
    servico.mascote = mascote
    return { mascote }
  })
  const { escopo } = await noServidor({}, { mascote: async () => ({ ...servico }), salvarMascote, ...api })
  const onFechar = vi.fn()
  const servidor = { id: 'clube', nome: 'Clube', oficial: false, souDono: true }
  const tela = await mostrar(escopo, <MascoteDialog servidor={servidor} onFechar={onFechar} />)
  return { tela, salvarMascote, onFechar }
}

test('a new pet is saved without its blank rows, and then exists', async () => {
  const { salvarMascote } = await abrir({})
  await expect.element(page.getByText('Oi, Ana! Somos 42 em Clube. {outro}')).toBeVisible()
  await expect.element(campo('Horário do aviso 1')).toHaveValue('20:00')
  expect(botao('Remover mascote').query()).toBeNull()
  await campo('Resposta 1').fill('  ')
  await botao('+ Nova resposta').click()
  await expect.element(campo('Palavra-chave 2')).toHaveFocus()
  await campo('Palavra-chave 2').fill('regras ')
  await campo('Brasa').click()
  await botao('Criar mascote').click()

  const sucesso = page.getByText('Tom está na tolva. Marque @Tom ou digite !ajuda num canal para testar.')
  await expect.element(sucesso).toBeInViewport()
  const respostas = [{ gatilho: 'regras ', resposta: '' }]
  expect(salvarMascote.mock.calls).toEqual([['clube', { ...padrao, gato: 'brasa', respostas }]])
  await expect.element(botao('Remover mascote')).toBeVisible()
  await botao('Remover resposta 1').click()
  await expect.element(campo('Palavra-chave 1')).toHaveValue('')
  await expect.element(sucesso).not.toBeInTheDocument()
})

test('fields that the editor doesn’t know go back; a failed save holds the form, then keeps the edits', async () => {
  const resposta = { gatilho: 'a', resposta: 'b', usos: 3 }
  const mascote = { ...comAvisos(8), ia: true, boasVindas: { ...padrao.boasVindas, cargo: 'x' }, respostas: [resposta] }
  const { salvarMascote } = await abrir({ mascote })
  const espera = Promise.withResolvers<never>()
  salvarMascote.mockReturnValueOnce(espera.promise)
  await campo('Resposta 1').fill('c')
  expect(botao('+ Novo aviso').query()).toBeNull()
  await botao('Salvar').click()
  await expect.element(campo('Nome')).toBeDisabled()
  expect(salvarMascote.mock.lastCall?.[1]).toEqual({ ...mascote, respostas: [{ ...resposta, resposta: 'c' }] })
  espera.reject(new Error('Não deu.'))
  await expect.element(page.getByRole('alert')).toHaveTextContent('Não deu.')
  await expect.element(campo('Resposta 1')).toHaveValue('c')
  await expect.element(botao('Salvar')).toHaveFocus()
})

test('what was taught and not saved goes only after a question, by every way out', async () => {
  const { onFechar } = await abrir({ mascote: comAvisos(1) })
  const pergunta = page.getByRole('alertdialog', { name: 'Fechar agora?' })
  await campo('Resposta 1').fill('Sem spam.')
  for (const sair of [() => userEvent.keyboard('{Escape}'), () => botao('Fechar').last().click()]) {
    await sair()
    await pergunta.getByRole('button', { name: 'Voltar' }).click()
    await expect.element(campo('Resposta 1')).toHaveValue('Sem spam.')
  }
  expect(onFechar).not.toHaveBeenCalled()
  await botao('Salvar').click()
  await expect.element(page.getByText(/está na tolva/)).toBeVisible()
  await userEvent.keyboard('{Escape}')
  expect(onFechar).toHaveBeenCalledOnce()
})

test('a pet that can’t be loaded leaves only the reason, until it is asked for again', async () => {
  const mascote = vi.fn<Api['mascote']>(async () => ({ mascote: null, padrao, vozGravada: false }))
  mascote.mockRejectedValueOnce(new FalhaDaApi('Só o dono.', 403))
  await abrir({}, { mascote })
  await expect.element(page.getByRole('alert').getByText('Só o dono.')).toBeVisible()
  expect(campo('Nome').query()).toBeNull()
  await botao('Tentar novamente').click()
  await expect.element(campo('Nome')).toHaveValue('Tom')
})

test('a preview names the user, and its tooltip two made-up people', async () => {
  const { falas } = gravarFalas()
  await abrir({ mascote: comAvisos(1) })
  await botao('Ouvir').click()
  expect(falas).toMatchObject([{ text: 'Miau! Bom dia, Ana! São sete horas e trinta minutos.' }])
  await expect
    .element(botao('Ouvir'))
    .toHaveAttribute('title', 'Bom dia, Bruno e Ana! São sete horas e trinta minutos.')
})

test('a recorded preview holds the others while it loads, and never starts once the dialog is gone', async () => {
  onTestFinished(() => void vi.restoreAllMocks())
  const start = vi.spyOn(AudioBufferSourceNode.prototype, 'start')
  const decodificar = vi.spyOn(BaseAudioContext.prototype, 'decodeAudioData')
  let clipe = Promise.withResolvers<ArrayBuffer>()
  const { tela } = await abrir(
    { mascote: comAvisos(2), vozGravada: true },
    { ouvirMascote: async () => ({ audio: 'a' }), audioDoMascote: () => clipe.promise },
  )
  await botao('Ouvir').first().click()
  await expect.element(botao('…')).toBeVisible()
  await expect.element(botao('Ouvir')).toBeDisabled()
  expect(campo('Voz do mascote').query()).toBeNull()
  clipe.resolve(clipeDeTeste(1))
  await expect.poll(() => start).toHaveBeenCalledOnce()

  clipe = Promise.withResolvers()
  await botao('Ouvir').last().click()
  await tela.unmount()
  clipe.resolve(clipeDeTeste(1))
  await expect.poll(() => decodificar).toHaveResolvedTimes(2)
  expect(start).toHaveBeenCalledOnce()
})

test('the life panel tells the phases apart, and always shows a sliver of its bar', async () => {
  const vida = { fase: 'adulto', faseNome: 'Adulto', nivel: 17, carinhos: 4, petiscos: 2 }
  await render(<VidaDoMascote vida={vida} gato="noite" nome="Tom" />)
  await expect.element(page.getByText('0% para o nível 18')).toBeVisible()
  expect(page.getByRole('progressbar').element().firstElementChild).toHaveAttribute('style', 'width: 2%;')
  const fases = page.getByRole('region', { name: 'A vida de Tom' }).getByRole('listitem').elements()
  expect(fases.map((fase) => fase.getAttribute('data-estado'))).toEqual(['feita', 'feita', 'atual', 'futura'])
})

test('the pet heads the members’ list, and is a button only for who may edit it', async () => {
  const mascote = { id: 'm', nome: 'Tom', gato: 'ouro', nivel: 7 }
  const { escopo, mudar } = await noServidor({ mascote, users: [{ name: 'ana', nome: 'Ana' }] })
  await mostrar(escopo, <MembersPanel />)
  await expect.element(page.getByText('Passeando pela tolva')).toBeVisible()
  const titulos = page.getByRole('heading', { level: 3 }).elements()
  expect(titulos.map(({ textContent }) => textContent)).toEqual(['Mascote — 1', 'Online — 1'])
  const linha = page.getByRole('button', { name: /Tom/ })
  expect(linha.query()).toBeNull()

  mudar({ servidor: { souDono: true }, mascote: { ...mascote, humor: 'Ronronando' } })
  await expect.element(page.getByText('Ronronando')).toBeVisible()
  await escopo.ler(useServidores).recarregar()
  await linha.click()
  expect(escopo.ler(useNavegacao).servidorDialog).toBe('mascote')
  mudar({ mascote: null })
  await expect.element(linha).not.toBeInTheDocument()
})
