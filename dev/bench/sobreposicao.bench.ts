import type { Page } from 'playwright-core'
import type { MurelApp } from '#comum/ponte/index.ts'
import { comApp, pausa } from './app.ts'
import { tempoDeProcessador } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'

const SEGUNDOS = 6
/** The first frames are dear. */
const AQUECER_MS = 2000

/** Ten people with pictures, of whom another one starts or stops speaking twice a second. */
const conversar = (pagina: Page) =>
  pagina.evaluate(() => {
    const { sobreposicao } = (window as unknown as { murelApp: MurelApp }).murelApp
    const avatar = `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"><!--${'x'.repeat(10_000)}--></svg>`
    const pessoas = Array.from({ length: 10 }, (_, i) => ({
      id: String(i),
      nome: `Pessoa ${i}`,
      avatar,
      cor: '#7e58ff',
      falando: i < 2,
      mudo: i > 7,
      eu: i === 0,
    }))
    let vez = 0
    setInterval(() => {
      const pessoa = pessoas[(vez++ * 3) % 8]
      if (pessoa) pessoa.falando = !pessoa.falando
      sobreposicao.estado({ titulo: 'Sala', pessoas })
    }, 500)
  })

export const medir = (): Promise<Medida[]> =>
  // Out of sight, the main window is never in front of the overlay.
  comApp({ args: ['--oculto'] }, async ({ navegador, pagina }) => {
    const principal = await pagina()
    // The driver makes every page believe that it has the focus: the sign-in's film would play, and outweigh all else.
    await principal.emulateMedia({ reducedMotion: 'reduce' })
    // So would its field's caret blink, and have the hidden window drawn twice a second.
    await principal.locator('input:focus').blur()
    await conversar(principal)
    const overlay = await pagina('overlay.html')
    const endereco = overlay.url()

    /** In ms for each minute. */
    async function gasto(preparar: () => Promise<unknown>) {
      await preparar()
      await pausa(AQUECER_MS)
      return (await tempoDeProcessador(navegador, () => pausa(SEGUNDOS * 1000))) * (60 / SEGUNDOS)
    }
    const gastos = await intercalar(
      3,
      () => gasto(() => overlay.goto(endereco)),
      () => gasto(() => overlay.goto('about:blank')),
    )
    return [
      {
        id: 'sobreposicao.call',
        meta: 3,
        porque: 'cada mudança de quem fala desenha a janela duas vezes, e quase tudo é esse desenho',
        nome: 'processador com a sobreposição numa call de 10 pessoas',
        ...gastos,
        unidade: 'ms por minuto',
        baseNome: 'com uma página vazia na mesma janela',
      },
    ]
  })
