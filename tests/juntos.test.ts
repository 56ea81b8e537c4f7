import { expect, test, vi } from 'vitest'
import { TOLERANCIA } from '#comum/tipos/tv.ts'
import { LER_VIDEO, type Video } from '../dev/fora/youtube/index.ts'
import { escutar } from '../dev/midia/ensaio/ouvido.ts'
import type { Morador } from '../dev/servico/exemplo/morador.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

const ate = (conferir: () => Promise<void>) => vi.waitFor(conferir, 60_000)

async function dupla() {
  const { servico, pessoas } = await mundoDeExemplo()
  async function abrir(quem: Morador) {
    const { pagina, erros } = await abrirComo(quem, { config: { tema: 'light' } })
    const botao = (name: string) => pagina.getByRole('button', { name, exact: true }).first()
    await pagina.getByRole('button', { name: /^Mutar \(/ }).click()
    return {
      id: quem.id,
      pagina,
      erros,
      botao,
      ouvir: await escutar(pagina),
      async entrar(sala: string) {
        await pagina.locator(`[data-voice-channel=${sala}] button`).first().click()
        await pagina.locator('.painel-voz').waitFor()
      },
      async tocar(link: string) {
        await pagina.getByPlaceholder('Cole um link do YouTube').fill(link)
        await botao('Tocar para todos').click()
      },
      video: async () => pagina.frame({ url: /\/embed\// })?.evaluate<Video>(LER_VIDEO),
    }
  }
  const [helo, ana] = await Promise.all([abrir(pessoas.helo), abrir(pessoas.ana)])
  return { servico, helo, ana }
}

test('an entry sound greets, an effect is heard by all and a preview by one', async () => {
  /** The site's tone of amplitude 0.47 at 1500 Hz, at the usual volume. */
  const NIVEL = 0.19
  const { helo, ana } = await dupla()
  const ouvem = (...niveis: number[]) =>
    ate(async () => {
      expect([await helo.ouvir(1500), await ana.ouvir(1500)]).toEqual(niveis.map((n) => expect.closeTo(n, 1)))
    })

  await helo.entrar('musica')
  await helo.botao('Efeitos sonoros').click()
  await helo.botao('Tocar Em alta 1 na chamada').waitFor()
  await helo.pagina.getByLabel('Buscar no Myinstants').fill('tom 12')
  await helo.botao('Buscar').click()
  await helo.botao('Definir sons de entrada').click()
  await helo.pagina.getByLabel('Pessoa para som de entrada').selectOption(ana.id)
  await helo.botao('Definir tom 12 1 como som de entrada').click()
  await helo.pagina.getByText('Som de entrada salvo.').waitFor()

  await ana.entrar('musica')
  await ouvem(NIVEL, NIVEL)
  await ouvem(0, 0)
  await helo.botao('Ouvir prévia de tom 12 2').click()
  await ouvem(NIVEL, 0)
  await helo.botao('Tocar tom 12 3 na chamada').click()
  await ouvem(NIVEL, NIVEL)
  await helo.botao('Parar para mim').click()
  await ouvem(0, NIVEL)
  expect([...helo.erros, ...ana.erros]).toEqual([])
})

test('two people watch in step, through every form of the room and a state without a video', async () => {
  const { servico, helo, ana } = await dupla()
  const juntas = (tocando: boolean, desde = 0) =>
    ate(async () => {
      const videos = await Promise.all([helo.video(), ana.video()])
      expect(videos).toMatchObject([{ tocando }, { tocando }])
      const [uma = 0, outra = 0] = videos.map((video) => video?.posicao)
      expect(Math.abs(uma - outra)).toBeLessThanOrEqual(TOLERANCIA)
      expect(uma).toBeGreaterThanOrEqual(desde)
    })
  let cargas = 0
  ana.pagina.on('frameattached', () => cargas++)

  await helo.entrar('youtube')
  await helo.tocar('https://youtu.be/abcdefghijk')
  // What is done to a player just after a state came is taken as its echo, so it may have to be done again.
  await ate(async () => {
    await helo.pagina.frameLocator('.tv iframe').getByRole('slider').fill('200')
    await vi.waitFor(() => expect(servico.pecas.tv.ler('youtube').position).toBeGreaterThanOrEqual(200), 60_000)
  })
  await ana.entrar('youtube')
  await juntas(true, 200)

  await ana.botao('Tela cheia (F)').click()
  await ana.botao('Sair (Esc)').click()
  await ana.pagina.locator('.canais').getByRole('button', { name: /^papo/ }).first().click()
  // The corner window lies over the members, whose last one can be scrolled out from under it.
  await ana.pagina.locator('.mp-row').last().click({ trial: true })
  await helo.pagina.frameLocator('.tv iframe').getByRole('button', { name: 'Pausar' }).click()
  await juntas(false, 200)
  await ana.botao('Voltar para a sala').click()
  expect(cargas).toBe(1)

  servico.pecas.tv.definir('youtube', {})
  await ana.pagina.getByText('Nada tocando ainda').waitFor()
  await ana.tocar('zzzzzzzzzzz')
  await juntas(true)
  expect([...helo.erros, ...ana.erros]).toEqual([])
})
