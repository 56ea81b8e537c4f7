/*
 * Runs the whole service against a clock that the tests move by hand, and watches the pet through
 * its routes, its chat messages and the packets sent to the calls. `abrir` sets up a club with an
 * owner, a second member and an adopted pet, and closes the service when the test ends. Since the
 * pet acts on steps of the clock, a test first writes or appears somewhere, then moves the time,
 * then looks at the result.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Mascote } from '#comum/mascote/registro.ts'
import { type Msg, PAGINA } from '#comum/tipos/mensagens.ts'
import { escrever } from '../exemplo/conversa.ts'
import { adiantarAte, adotar, avisoDas, deixarPertoDoNivel } from '../exemplo/mascote.ts'
import { criarMorador } from '../exemplo/morador.ts'
import { criarServidor } from '../exemplo/servidor.ts'
import { abrirServico } from '../index.ts'
import { relogio } from '../relogio.ts'
import { PADRAO } from './formas.ts'
import { gravadorDaMaquina } from './gravacoes.ts'

/**
 * The accent and the capital make `!regras` match only through `simples`. The reply itself holds a
 * command, so a pet that read its own messages would answer itself.
 */
const REGRAS = [{ gatilho: 'Régras', resposta: 'Sem spoiler. !carinho' }]

/**
 * The second member is called `Tom Souza` because the pet is `Tom`: a mention of the person must
 * not pass for a mention of the pet. `opcoes` comes last in the spread, so a test can put a real
 * file in place of the in-memory database.
 */
async function abrir(mascote: Partial<Mascote> = {}, opcoes: Partial<Parameters<typeof abrirServico>[0]> = {}) {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0, ...opcoes })
  onTestFinished(servico.fechar)
  const [ana, bia] = [criarMorador(servico, 'Ana'), criarMorador(servico, 'Tom Souza')]
  ana.habilitarDono()
  const clube = await criarServidor(ana, 'Clube', { textos: ['chegadas'], vozes: ['Resenha', 'Vazia'], membros: [bia] })
  await adotar(ana, clube.id, { nome: 'Tom', respostas: REGRAS, ...mascote })
  const caminho = `/servers/${clube.id}/mascote`
  return {
    ...{ servico, ana, bia, clube, caminho },
    avisar: vi.spyOn(servico.pecas.midia, 'avisar'),
    /** What the pet has written in a channel. */
    async ditos(room = clube.texto('geral')) {
      // Writing a message doesn't make the pet answer at once; the clock is nudged by zero so that
      // it gets its turn before the history is read.
      relogio.adiantar(0)
      const lidas: Msg[] = (await ana.fazer(`GET /history?room=${room}&limit=${PAGINA}`))['messages']
      return lidas.filter(({ author }) => author === 'Mascote').map(({ text }) => text)
    },
    experiencia() {
      relogio.adiantar(0)
      return servico.pecas.gatil.achar(clube.id)?.experiencia
    },
  }
}

test('only the owner sees and changes the record; members see the pet, who is not one of them', async () => {
  const { ana, bia, clube, caminho } = await abrir()
  for (const pedido of [`GET ${caminho}`, `PUT ${caminho}`, `DELETE ${caminho}`, `POST ${caminho}/ouvir`]) {
    expect((await bia.pedir(pedido)).status).toBe(403)
  }
  // Owning the club gives no rights over another server.
  expect((await ana.pedir('PUT /servers/murel/mascote', PADRAO)).status).toBe(403)
  expect(await bia.fazer(`GET /servers/${clube.id}/membros`)).toMatchObject({
    membros: [ana.id, bia.id],
    mascote: { nome: 'Tom', gato: 'noite', fase: 'filhote', nivel: 1 },
  })
})

test('what it could not act on is refused in plain words', async () => {
  const { ana, caminho } = await abrir()
  const ensinar = (...pares: string[][]) => ({ respostas: pares.map(([gatilho, resposta]) => ({ gatilho, resposta })) })
  // Each change is laid over the valid `PADRAO`, so just one thing is wrong at a time.
  // `constructor` stands for names that every plain object inherits, which a careless lookup by
  // key would accept as a cat.
  const casos: [object, string][] = [
    [{ nome: '  ' }, 'Dê um nome ao mascote.'],
    [{ nome: 'x'.repeat(25) }, 'O nome tem até 24 caracteres.'],
    [{ gato: 'constructor' }, 'Escolha um dos gatos.'],
    [ensinar(['!', 'oi']), 'Falta a palavra-chave de uma resposta.'],
    [ensinar(['oi', ' ']), 'Falta o que ele responde a !oi.'],
    [ensinar(['!Ajuda', 'oi']), '!Ajuda já é um comando do mascote. Escolha outra palavra.'],
    [ensinar(['olá', 'a'], ['OLA', 'b']), '!OLA aparece duas vezes. Cada palavra tem uma resposta só.'],
    [avisoDas('', 'oi'), 'Escolha o horário de cada aviso.'],
  ]
  for (const [mudanca, error] of casos) {
    expect(await ana.pedir(`PUT ${caminho}`, { ...PADRAO, ...mudanca })).toEqual({ status: 400, error })
  }
})

test('it answers a keyword after "!" or its name, and never itself', async () => {
  const { bia, clube, ditos } = await abrir()
  const [regras, ajuda] = ['Sem spoiler. !carinho', expect.stringContaining('!Régras, !ajuda, !carinho')]
  // A case without a second value expects silence. The order matters: `!mascote` reports one treat
  // because `!petisco` came just before it.
  const casos: [string, unknown?][] = [
    ['!regras', regras],
    ['cadê as !REGRAS?', regras],
    ['@tom quais são as regras?', regras],
    ['regras'],
    ['!regrasx e oi!regras'],
    ['@Tom Souza leia as regras'],
    ['!ajuda', ajuda],
    ['oi, @Tom', ajuda],
    ['!petisco', expect.stringContaining('Tom Souza')],
    ['!mascote', expect.stringContaining('De barriga cheia · carinhos: 0 · petiscos: 1')],
  ]
  for (const [texto] of casos) await escrever(bia, clube.texto('geral'), texto)
  // This room isn't the club's channel, so it must add nothing to the answers read below.
  await escrever(bia, 'geral', '!regras')
  // The first call lets the pet answer; the second gives it a turn to react to its own answers,
  // which must add nothing.
  await ditos()
  expect(await ditos()).toEqual(casos.flatMap(([, resposta]) => resposta ?? []))
})

test('it greets in its channel, and in the first one once that is deleted', async () => {
  const { servico, ana, clube, caminho, ditos } = await abrir()
  const canal = clube.texto('chegadas')
  // `{constructor}` is no placeholder and has to stay as written. The newcomer's name tries two
  // more traps: `$&` has a meaning in the replacement text of `replace`, and `{servidor}` would be
  // filled in if the names were expanded again.
  const texto = 'Oi, {nome}! {membros} em {servidor} {constructor}'
  await adotar(ana, clube.id, { boasVindas: { ligada: true, texto, canal } })
  const chegar = async (nome: string) =>
    criarMorador(servico, nome).fazer(`POST /convites/${await clube.convidar()}/entrar`, {})

  await chegar('$& {servidor}')
  expect(await ditos(canal)).toEqual(['Oi, $& {servidor}! 3 em Clube {constructor}'])
  // The stored record still names the deleted channel; `registro` turns it into null when it is
  // read, which sends the greeting to the first text channel.
  servico.pecas.banco.fazer('DELETE FROM canal WHERE id = ?', canal)
  await chegar('Duda')
  expect(await ditos()).toEqual(['Oi, Duda! 4 em Clube {constructor}'])
  expect((await ana.fazer(`GET ${caminho}`))['mascote'].boasVindas.canal).toBeNull()
})

test('it grows with the group, one person only so far a day, and starts over after a removal', async () => {
  const { servico, ana, bia, clube, caminho, ditos, experiencia } = await abrir()
  // 25 treats at 5 points would make 125, but one person's day stops at 100. The owner then joins
  // a call at 10:14:40, and thirty seconds later the five-minute mark at 10:15 has passed, which
  // gives 5 more.
  adiantarAte('10:04')
  for (let i = 0; i < 25; i++) await escrever(bia, clube.texto('geral'), '!petisco')
  expect(experiencia()).toBe(100)
  adiantarAte('10:14')
  relogio.adiantar(40_000)
  await ana.aparecer({ voice: clube.voz('Resenha') })
  relogio.adiantar(30_000)
  expect(experiencia()).toBe(105)

  deixarPertoDoNivel(servico, clube.id, 30)
  // 10:00 has already gone by, so this is the next day and the member's share is open again. The 2
  // points of one message must then be enough for level 30.
  adiantarAte('10:00')
  await escrever(bia, clube.texto('geral'), 'bom dia')
  expect((await ditos()).at(-1)).toContain('agora sou Lenda')
  // All 25 treats count, including those that gave no experience.
  expect((await ana.fazer(`GET ${caminho}`))['vida']).toMatchObject({ fase: 'lenda', nivel: 30, petiscos: 25 })

  await ana.fazer(`DELETE ${caminho}`)
  await adotar(ana, clube.id)
  expect((await ana.fazer(`GET ${caminho}`))['vida']).toMatchObject({ nivel: 1, progresso: 0, petiscos: 0 })
})

test('each occupied room hears a notice once, also across a restart', async () => {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-mascote-'))
  onTestFinished(() => rmSync(pasta, { recursive: true }))
  const arquivo = join(pasta, 'servico.db')
  const { servico, ana, bia, clube, avisar } = await abrir(avisoDas('21:30', '{nomes}: {hora}'), { arquivo })
  const [geral, resenha] = [clube.voz('geral'), clube.voz('Resenha')]
  adiantarAte('21:29')
  relogio.adiantar(30_000)
  await ana.aparecer({ voice: geral })
  await bia.aparecer({ voice: resenha })
  // Ends at 21:30:01, with both rooms occupied before the minute begins.
  for (const ms of [30_000, 1000]) relogio.adiantar(ms)
  const pacote = (room: string, nome: string) => [
    room,
    'murel.mascote.voz.v1',
    {
      t: 'mascote:fala',
      room,
      id: expect.any(String),
      voz: 'gotico',
      texto: `${nome}: vinte e uma horas e trinta minutos`,
    },
  ]
  // The packets go out asynchronously and in no fixed order, hence the polling and
  // `arrayContaining`.
  await expect.poll(() => avisar.mock.calls).toHaveLength(2)
  expect(avisar.mock.calls).toEqual(expect.arrayContaining([pacote(geral, 'Ana'), pacote(resenha, 'Tom Souza')]))

  await servico.fechar()
  const outro = await abrirServico({ arquivo, porta: 0 })
  onTestFinished(outro.fechar)
  const deNovo = vi.spyOn(outro.pecas.midia, 'avisar')
  // The restarted service is still in the same minute. What was heard is kept by room and not by
  // person: `geral` stays quiet, while `Vazia` hears the notice although its listener already had
  // it elsewhere.
  outro.pecas.presenca.bater(ana.id, 'a', { voice: geral })
  outro.pecas.presenca.bater(bia.id, 'b', { voice: clube.voz('Vazia') })
  relogio.adiantar(0)
  await expect.poll(() => deNovo.mock.calls).toEqual([pacote(clube.voz('Vazia'), 'Tom Souza')])
})

test('a notice that its names would make too long keeps its end and loses names', async () => {
  const { servico, clube, avisar } = await abrir(avisoDas('08:00', `${'{nomes} '.repeat(8)}fim`))
  const convite = await clube.convidar()
  // Nine names of 31 characters, repeated eight times, come to more than 2,200 characters. The
  // pattern wants the first name and the closing `fim` kept, with `e companhia` for the names left
  // out.
  const turma = Array.from({ length: 9 }, (_, i) => criarMorador(servico, `${i}${'語'.repeat(30)}`))
  for (const pessoa of turma) await pessoa.fazer(`POST /convites/${convite}/entrar`, {})
  adiantarAte('08:00')
  for (const { id } of turma) servico.pecas.presenca.bater(id, id, { voice: clube.voz('geral') })
  await expect
    .poll(() => avisar.mock.lastCall?.[2])
    .toMatchObject({ texto: expect.stringMatching(/^0.{800,980} e companhia fim$/) })
})

test('only the official server has clips, and a clip is only its own server’s', async () => {
  const gravador = vi.fn(async (texto: string) => new TextEncoder().encode(texto))
  const { servico, ana, caminho } = await abrir({}, { gravador })
  servico.pecas.banco.fazer(`UPDATE conta SET papel = 'admin' WHERE id = ?`, ana.id)
  const oficial = '/servers/murel/mascote'
  expect((await ana.fazer(`GET ${caminho}`))['vozGravada']).toBe(false)
  expect((await ana.fazer(`GET ${oficial}`))['vozGravada']).toBe(true)
  expect((await ana.pedir(`POST ${caminho}/ouvir`, { texto: 'oi' })).status).toBe(409)

  const { audio } = await ana.fazer(`POST ${oficial}/ouvir`, { texto: 'oi' })
  expect(await (await ana.ir(`GET ${oficial}/voz/${audio}`)).text()).toBe('oi')
  expect((await ana.ir(`GET ${caminho}/voz/${audio}`)).status).toBe(404)
  // The text has to be a new one: `oi` is already stored, and its clip would be returned without
  // calling the recorder.
  gravador.mockRejectedValueOnce(new Error('sem voz'))
  expect((await ana.pedir(`POST ${oficial}/ouvir`, { texto: 'tchau' })).status).toBe(502)
})

test.runIf(gravadorDaMaquina())('the machine’s voice makes an MP3, also of what looks like a command', async () => {
  // The text travels through standard input without a shell, so neither the option nor the
  // substitution takes effect. An MP3 frame starts with 0xff, and at 64 kbit/s 8000 bytes are one
  // second of sound.
  const bytes = await gravadorDaMaquina()?.('--help; $(exit 1) boa noite')
  expect(bytes?.[0]).toBe(0xff)
  expect(bytes?.length).toBeGreaterThan(8000)
})
