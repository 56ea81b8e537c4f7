/*
 * Tests events through the requests that residents of the example world make: seats and the wait
 * list, rights, the chat's card and notices, the passing of time, and a restart. The tests share
 * one world and one clock, and some move that clock forward, so times are taken from `relogio`
 * rather than fixed. The restart test opens a service of its own on a file, because it has to
 * close it and open it again.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest'
import type { Evento } from '#comum/tipos/eventos.ts'
import { type Msg, PAGINA } from '#comum/tipos/mensagens.ts'
import { marcarEvento } from '../exemplo/agenda.ts'
import { abrirExemplo } from '../exemplo/index.ts'
import { criarMorador, type Morador } from '../exemplo/morador.ts'
import type { Mundo } from '../exemplo/mundo.ts'
import { criarServidor } from '../exemplo/servidor.ts'
import { abrirServico, type Servico } from '../index.ts'
import { relogio } from '../relogio.ts'

const MIN = 60_000

/**
 * Shared by the tests, so events and messages from earlier ones are still there. Tests find theirs
 * by path, by title or as the latest messages.
 */
let mundo: Mundo
beforeAll(async () => {
  mundo = await abrirExemplo()
})
afterAll(() => mundo.servico.fechar())

const ver = async (quem: Morador, caminho: string): Promise<Evento> => (await quem.fazer(`GET ${caminho}`))['evento']
const responder = (quem: Morador, caminho: string, resposta: string | null) =>
  quem.pedir(`POST ${caminho}/presenca`, { resposta })
/**
 * Reads the messages straight from the database, from all rooms, so a title must be used by one
 * test only.
 */
const avisos = ({ pecas }: Servico, titulo: string) =>
  pecas.banco
    .todos<{ texto: string }>(`SELECT texto FROM mensagem WHERE tipo = 'evento-aviso' AND instr(texto, ?)`, titulo)
    .map(({ texto }) => texto)

test('one of two racing for the last seat gets it, and the wait list moves up in order', async () => {
  const { bia, caio, duda, enzo } = mundo.pessoas
  const caminho = await marcarEvento(mundo.servidores.clube, { vagas: 2 })
  await responder(bia, caminho, 'vou')
  // Bia holds one of the two seats, so just one is left. Either of the two may win, which is why
  // the states are sorted before comparing and the loser is looked up below.
  const corrida = await Promise.all([caio, duda].map((quem) => responder(quem, caminho, 'vou')))
  expect(corrida.map(({ evento }) => evento.minha).sort()).toEqual(['espera', 'vou'])
  const atrasado = corrida[0]?.['evento'].minha === 'espera' ? caio : duda

  await responder(enzo, caminho, 'vou')
  // The late one answers "vou" again while waiting. This must not send them behind Enzo, who
  // joined after them.
  await responder(atrasado, caminho, 'vou')
  // Bia's seat goes free: the line is now the winner, the late one, Enzo, so the first two are
  // seated and Enzo still waits.
  await responder(bia, caminho, 'talvez')
  expect([(await ver(atrasado, caminho)).minha, (await ver(enzo, caminho)).minha]).toEqual(['vou', 'espera'])

  // Leaving the server also removes the answer, which gives Enzo the second seat.
  await atrasado.fazer(`DELETE /servers/${mundo.servidores.clube.id}/membros/eu`)
  expect((await ver(enzo, caminho)).minha).toBe('vou')
})

test('members read and answer; making, editing and cancelling take a right', async () => {
  const { ana, ju, lia } = mundo.pessoas
  const { clube } = mundo.servidores
  const caminho = await marcarEvento(clube, { titulo: 'Treino', canalVoz: clube.voz('Resenha') })
  await expect(marcarEvento({ ...clube, dono: ju })).rejects.toThrow('Seu cargo')
  await expect(marcarEvento(clube, { canalVoz: 'geral' })).rejects.toThrow('sala de voz')
  await expect(marcarEvento(clube, { inicio: relogio.agora() - MIN })).rejects.toThrow('já passou')
  // Lia is refused for not being in the club, Ju on the next line for lacking the right.
  expect((await responder(lia, caminho, 'vou')).status).toBe(403)
  expect((await ju.pedir(`POST ${caminho}/cancelar`, {})).status).toBe(403)

  // The event outlives its voice room and then shows none.
  await ana.fazer(`DELETE /channels/voice/${clube.voz('Resenha')}?server=${clube.id}`)
  expect(await ver(ju, caminho)).toMatchObject({ canalVoz: null, podeEditar: false })

  await responder(ju, caminho, 'vou')
  await ana.fazer(`POST ${caminho}/cancelar`, {})
  expect(avisos(mundo.servico, 'Treino')).toEqual([`"Treino" foi cancelado. @${ju.nome}`])
  expect((await responder(ju, caminho, null)).status).toBe(409)
})

test("its maker can't reword an event's card or notice, and is told of the notice like anybody", async () => {
  const { ana } = mundo.pessoas
  const { clube } = mundo.servidores
  await ana.fazer(`POST ${await marcarEvento(clube)}/cancelar`, {})
  const room = clube.texto('geral')
  // The last two messages are the event's card and the notice of its cancelling, in that order.
  const linhas: Msg[] = (await ana.fazer(`GET /history?room=${room}&limit=${PAGINA}`))['messages'].slice(-2)
  expect(linhas).toMatchObject([
    { kind: 'evento', canEdit: false, isOwn: true },
    { kind: 'evento-aviso', canEdit: false, isOwn: false },
  ])
  for (const { id } of linhas) expect((await ana.pedir(`PATCH /message/${id}`, { room, text: 'x' })).status).toBe(403)
})

test('an event goes live, ends, and stays listed for a day', async () => {
  const { ana } = mundo.pessoas
  const { clube } = mundo.servidores
  const caminho = await marcarEvento(clube, { inicio: relogio.agora() + 30 * MIN, duracaoMin: 60 })
  const { id } = await ver(ana, caminho)
  const estados = []
  // The steps add up to 29, 31, 91, 1471 and 1532 minutes. The event runs from 30 to 90 and leaves
  // the list a day after its end, at 1530, so only the last look misses it.
  for (const minutos of [29, 2, 60, 23 * 60, 61]) {
    relogio.adiantar(minutos * MIN)
    const lista: Evento[] = (await ana.fazer(`GET /servers/${clube.id}/eventos`))['eventos']
    estados.push(lista.find((evento) => evento.id === id)?.estado)
  }
  expect(estados).toEqual(['agendado', 'ao_vivo', 'encerrado', 'encerrado', undefined])
})

test('a reminder that fell due while the service was down comes once', async () => {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-'))
  // Registered before the service opens, so the folder goes even when the test fails.
  onTestFinished(() => rmSync(pasta, { recursive: true }))
  const abrir = () => abrirServico({ arquivo: join(pasta, 'servico.db'), porta: 0 })
  const antes = await abrir()
  const ana = criarMorador(antes, 'Ana')
  ana.habilitarDono()
  const caminho = await marcarEvento(await criarServidor(ana, 'Casa'), {
    titulo: 'Noite',
    inicio: relogio.agora() + 60 * MIN,
  })
  await responder(ana, caminho, 'vou')
  await antes.fechar()

  relogio.adiantar(50 * MIN)
  // One whole opening and closing comes between, so a reminder sent then must not be sent again by
  // the next.
  await (await abrir()).fechar()
  const depois = await abrir()
  relogio.adiantar(MIN)
  // The 10 is 60 less 50: the reminder was written before the clock's last minute passed.
  expect(avisos(depois, 'Noite')).toEqual(['"Noite" começa em 10 min! @Ana'])
  await depois.fechar()
})
