import { expect, onTestFinished, test, vi } from 'vitest'
import { cdp, page, userEvent } from 'vitest/browser'
import '../../estilos/index.css'
import { limpar } from '#comum/limpeza.ts'
import { type Evento, listaDeEventos, umEvento } from '#comum/tipos/eventos.ts'
import type { Servidor } from '#comum/tipos/servidores.ts'
import type { Api } from '../../lib/api/index.ts'
import { SemResposta } from '../../lib/api/operacoes.ts'
import { RELOGIO_ACERTADO } from '../../lib/estado/horaDoServico.ts'
import { useEventos } from '../../lib/eventos/useEventos.ts'
import { useTorneios } from '../../lib/eventos/useTorneios.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { noServidor } from '../../teste/servidor.ts'
import { mostrar, redimensionar } from '../../teste/tela.tsx'
import EventosDialog from './EventosDialog.tsx'
import { FormEvento } from './FormEvento.tsx'
import { EventoMarcado } from './NoChat.tsx'
import TorneiosDialog from './torneios/TorneiosDialog.tsx'

const inicio = Date.now() + 86_400_000
const evento = (mais: Partial<Evento> = {}): Evento => ({
  ...{ id: 'e1', titulo: 'Inhouse', jogo: null, estado: 'agendado', inicio, fim: inicio, duracaoMin: 45 },
  ...{ canalVoz: null, vagas: null, descricao: '', minha: null, podeEditar: false },
  presencas: { vou: [], talvez: [], espera: [] },
  ...mais,
})
const linha = (text: string) => (
  <EventoMarcado msg={{ id: text, room: 'geral', author: 'bia', kind: 'evento', ts: 0, text }} />
)
const cheio = { vagas: 1, presencas: { vou: [{ id: 'bia', nome: 'Bia' }], talvez: [], espera: [] } }

test.each<[string, Partial<Evento>, string | null]>([
  ['Vou', {}, 'vou'],
  ['✓ Vou', { minha: 'vou' }, null],
  ['Entrar na espera', { ...cheio, minha: 'talvez' }, 'vou'],
  ['Na espera', { ...cheio, minha: 'espera' }, null],
  ['✓ Talvez', { minha: 'talvez' }, null],
])('"%s" sends its answer, and a refusal shows in the card', async (name, mais, resposta) => {
  const responderEvento = vi.fn(() => Promise.reject(new Error('Não deu.')))
  const eventos = async () => ({ eventos: [evento(mais)], podeCriar: false })
  await mostrar((await noServidor({}, { eventos, responderEvento })).escopo, linha('e1'))
  await page.getByRole('button', { name, exact: true }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Não deu.')
  expect(responderEvento).toHaveBeenCalledExactlyOnceWith('clube', 'e1', resposta)
})

test('a new event whose answer is lost is in the agenda, and not made again', async () => {
  const lista = [evento({ id: 'outro', titulo: 'Duplas' })]
  const criarEvento = vi.fn<Api['criarEvento']>(async (_, { titulo, inicio }) => {
    lista.push(evento({ titulo: titulo.trim(), inicio }))
    throw new SemResposta('Caiu.')
  })
  const { escopo } = await noServidor(
    {},
    { criarEvento, eventos: async () => ({ eventos: [...lista], podeCriar: true }) },
  )
  await mostrar(escopo, <EventosDialog servidor={{ id: 'clube', nome: 'Clube' } as Servidor} onFechar={() => {}} />)
  await page.getByRole('button', { name: 'Criar evento' }).click()
  await page.getByLabelText('Nome do evento').fill('Duplas ')
  await page.getByRole('button', { name: 'Criar evento' }).click()
  await expect.element(page.getByText('Evento criado. O cartão já está no chat.')).toBeVisible()
  expect(page.getByRole('article', { name: 'Duplas' }).length).toBe(2)
  expect(criarEvento).toHaveBeenCalledOnce()
})

test('a card outside the list asks once, whatever the list does', async () => {
  const pedir = vi.fn(async (_: string, id: string) => {
    if (id === 'sumiu') throw new Error('404')
    return { evento: evento({ id, estado: 'encerrado', jogo: 'constructor' }) }
  })
  const { escopo } = await noServidor({}, { eventos: async () => ({ eventos: [], podeCriar: false }), evento: pedir })
  await mostrar(
    escopo,
    <>
      {linha('velho')}
      {linha('sumiu')}
    </>,
  )
  await expect.element(page.getByText('Encerrado')).toBeVisible()
  await expect.element(page.getByText('Evento que não existe mais.')).toBeVisible()
  await escopo.ler(useEventos).recarregar()
  await new Promise(requestAnimationFrame)
  expect([pedir.mock.calls.length, page.getByRole('button').length]).toEqual([2, 0])
})

test('after a journey a card tells the day of the new time zone', async () => {
  const viverEm = async (timezoneId: string) => void (await cdp().send('Emulation.setTimezoneOverride', { timezoneId }))
  onTestFinished(() => viverEm(''))
  await viverEm('America/Sao_Paulo')
  const eventos = async () => ({ eventos: [evento({ inicio: Date.UTC(2027, 2, 1, 20) })], podeCriar: false })
  await mostrar((await noServidor({}, { eventos })).escopo, linha('e1'))
  const cartao = page.getByRole('article', { name: 'Inhouse' })
  await expect.element(cartao).toMatchTextContent('SEG01MAR')
  await viverEm('Asia/Tokyo')
  window.dispatchEvent(new Event(RELOGIO_ACERTADO))
  await expect.element(cartao).toMatchTextContent('TER02MAR')
})

test('whoever is given the right may make events and tournaments at once', async () => {
  let podeCriar = false
  const { escopo, mudar } = await noServidor(
    {},
    { eventos: async () => ({ eventos: [], podeCriar }), torneios: async () => ({ torneios: [], podeCriar }) },
  )
  const podem = () => [escopo.ler(useEventos).podeCriar, escopo.ler(useTorneios).podeCriar]
  await expect.poll(() => escopo.ler(useEventos).carregado && escopo.ler(useTorneios).carregado).toBe(true)
  podeCriar = true
  mudar({ permissions: ['channels.manage'] })
  await expect.poll(podem).toEqual([true, true])
})

test('a list that arrives after its server was left waits for the way back', async () => {
  const lista = Promise.withResolvers<{ eventos: Evento[]; podeCriar: boolean }>()
  const { escopo } = await noServidor({}, { eventos: () => lista.promise })
  const carga = escopo.ler(useEventos).recarregar()
  escopo.ler(useNavegacao).abrirServidor('outro')
  lista.resolve({ eventos: [evento()], podeCriar: true })
  await carga
  expect(escopo.ler(useEventos)).toMatchObject({ eventos: [], carregado: false })
  escopo.ler(useNavegacao).abrirServidor('clube')
  expect(escopo.ler(useEventos).eventos).toEqual([evento()])
})

test.each([
  ['eventos', EventosDialog, 'Nenhum evento por aqui'],
  ['torneios', TorneiosDialog, 'Nenhum campeonato ainda'],
] as const)('a failure to load the %s isn’t told as there being none', async (qual, Dialogo, nenhum) => {
  const pedir = vi.fn(async () => ({ eventos: [], torneios: [], podeCriar: false }))
  pedir.mockRejectedValueOnce(new Error('Fora do ar.'))
  const { escopo } = await noServidor({}, { [qual]: pedir })
  await mostrar(escopo, <Dialogo servidor={{ id: 'clube', nome: 'Clube' } as Servidor} onFechar={() => {}} />)
  await expect.element(page.getByRole('alert')).toMatchTextContent('Fora do ar.')
  expect(page.getByText(/^(Nenhum|Nada)/).length).toBe(0)
  await page.getByRole('button', { name: 'Tentar novamente' }).click()
  await expect.element(page.getByText(nenhum)).toBeVisible()
})

test('an edit keeps an odd duration, and lets go of a room that was deleted', async () => {
  const onSalvar = vi.fn(async () => {})
  const inicial = evento({ canalVoz: { id: 'apagada', nome: 'Sala' } })
  await mostrar(
    (await noServidor({})).escopo,
    <FormEvento ocupado={false} erro="" inicial={inicial} onSalvar={onSalvar} onVoltar={() => {}} />,
  )
  await page.getByRole('button', { name: 'Salvar' }).click()
  expect(onSalvar).toHaveBeenCalledWith(expect.objectContaining({ duracaoMin: 45, canalVoz: null, vagas: null }))
})

test('the dialog stays while an event is saved, so that a refusal is read', async () => {
  const criado = Promise.withResolvers<never>()
  const { escopo } = await noServidor(
    {},
    { eventos: async () => ({ eventos: [], podeCriar: true }), criarEvento: () => criado.promise },
  )
  const servidor = { id: 'clube', nome: 'Clube', oficial: false, souDono: true }
  await mostrar(escopo, <EventosDialog servidor={servidor} onFechar={() => {}} />)
  await page.getByRole('button', { name: 'Criar evento' }).click()
  await page.getByLabelText('Nome do evento').fill('Inhouse')
  await page.getByRole('button', { name: 'Criar evento' }).click()
  await expect.element(page.getByRole('button', { name: 'Fechar' })).toBeDisabled()
  criado.reject(new Error('A agenda está cheia.'))
  await expect.element(page.getByRole('alert')).toHaveTextContent('A agenda está cheia.')
})

test('in the smallest window the form’s buttons are in sight, and never over the field that has the focus', async () => {
  await redimensionar(720, 488)
  const criarEvento = () => Promise.reject(new Error('A agenda está cheia.'))
  const { escopo } = await noServidor({}, { eventos: async () => ({ eventos: [], podeCriar: true }), criarEvento })
  const servidor = { id: 'clube', nome: 'Clube', oficial: false, souDono: true }
  await mostrar(escopo, <EventosDialog servidor={servidor} onFechar={() => {}} />)
  await page.getByRole('button', { name: 'Criar evento' }).click()
  const nome = page.getByLabelText('Nome do evento')
  await expect.element(nome).toHaveFocus()
  await userEvent.keyboard('Treino')
  const criar = page.getByRole('button', { name: 'Criar evento' })
  await expect.element(criar).toBeInViewport({ ratio: 1 })

  async function chegarA(rotulo: string) {
    const campo = page.getByLabelText(rotulo).element()
    while (document.activeElement !== campo) await userEvent.tab()
    const { left, right, bottom } = campo.getBoundingClientRect()
    expect(document.elementFromPoint((left + right) / 2, bottom - 4)).toBe(campo)
  }
  await chegarA('Descrição')
  await expect.element(criar).toBeInViewport({ ratio: 1 })

  await criar.click()
  await expect.element(page.getByRole('alert')).toBeInViewport({ ratio: 1 })
  await nome.click()
  await chegarA('Sala de voz')
})

test('an event that no date can hold is dropped; one with a wrong field lives', () => {
  expect(limpar(umEvento, { evento: evento({ inicio: 1e20 }) })).toBeNull()
  expect(limpar(listaDeEventos, { eventos: [{ ...evento(), presencas: 7 }, 3] })?.eventos).toEqual([evento()])
})
