import type { Page } from 'playwright-core'
import { abrirFigurantes, figurantesNa } from '../midia/ensaio/figurantes.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { criarPessoa } from '../servico/pessoa.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { tempoDeScript } from './custo.ts'
import type { Medida } from './medida.ts'

const CAMERAS = 12
const FALANTES = 6
const SEGUNDOS = 10
const PASSO_MS = 100
/** Each voice is measured closely for its first half minute, which tells nothing of an evening. */
const AQUECER_MS = 32_000
/** A bare client that drops no frame would allow none: one in a hundred is seen by nobody. */
const MENOR_PERDA_PCT = 1
const SALA = 'musica'

const quadros = (pagina: Page) =>
  pagina.locator('video').evaluateAll((elementos: HTMLVideoElement[]) => {
    const videos = elementos.map((video) => video.getVideoPlaybackQuality())
    return {
      todos: videos.reduce((soma, video) => soma + video.totalVideoFrames, 0),
      perdidos: videos.reduce((soma, video) => soma + video.droppedVideoFrames, 0),
    }
  })

/** In step, so that both are resized equally often, and by the clock, which a busy machine doesn't stretch. */
async function redimensionar(paginas: Page[]): Promise<void> {
  const fim = Date.now() + SEGUNDOS * 1000
  for (let i = 0; Date.now() < fim; i++) {
    const onda = Math.abs((i % 20) - 10)
    const tamanho = { width: 1000 + 20 * onda, height: 680 + 10 * onda }
    await Promise.all([...paginas.map((pagina) => pagina.setViewportSize(tamanho)), pausa(PASSO_MS)])
  }
}

const CENAS = [
  { id: 'parado', nome: 'parado', agir: () => pausa(SEGUNDOS * 1000) },
  { id: 'redimensionando', nome: 'redimensionando', agir: redimensionar },
]

async function observar(pagina: Page, cena: Promise<unknown>) {
  const antes = await quadros(pagina)
  const script = await tempoDeScript(pagina, () => cena)
  const depois = await quadros(pagina)
  if (depois.todos <= antes.todos) throw new Error('Os vídeos pararam durante a medida: a máquina está ocupada demais?')
  return { script, perda: (100 * (depois.perdidos - antes.perdidos)) / (depois.todos - antes.todos) }
}

/** Both pages show the same call at the same time, so the machine's other work weighs on both alike. */
async function comparar(doApp: Page, nua: Page): Promise<Medida[]> {
  for (const pagina of [doApp, nua])
    await pagina
      .locator('video')
      .nth(CAMERAS - 1)
      .waitFor()
  await pausa(AQUECER_MS)
  const medidas: Medida[] = []
  for (const { id, nome, agir } of CENAS) {
    const cena = agir([doApp, nua])
    const [app, base] = await Promise.all([observar(doApp, cena), observar(nua, cena)])
    medidas.push(
      {
        id: `palco.script-${id}`,
        nome: `${CAMERAS} câmeras, ${nome}: scripts em ${SEGUNDOS} s`,
        unidade: 'ms',
        valor: app.script,
        base: base.script,
        baseNome: 'cliente nu numa grade',
        meta: 1.25,
        porque: 'o app também mostra quem fala, mede a conexão e fala com o serviço',
      },
      {
        id: `palco.quadros-${id}`,
        nome: `${CAMERAS} câmeras, ${nome}: quadros perdidos`,
        unidade: '%',
        valor: app.perda,
        base: Math.max(base.perda, MENOR_PERDA_PCT),
        baseNome: `cliente nu numa grade, ao menos ${MENOR_PERDA_PCT} %`,
        meta: 1.25,
        porque: 'sem placa de vídeo os 24 vídeos disputam o processador, e varia quem perde quadros',
      },
    )
  }
  return medidas
}

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  const figurantes = await abrirFigurantes()
  try {
    for (let i = 0; i < CAMERAS; i++) {
      const fala = i < FALANTES && { tom: 300 + 100 * i, pausas: true }
      await figurantes.entrar(criarPessoa(servico, `Pessoa ${i + 1}`), SALA, { camera: true, ...fala })
    }
    return await comApp({ como: pessoas.ana, config: { tema: 'light' } }, async ({ pagina }) => {
      const doApp = await pagina()
      // As the bare client, it only listens.
      await doApp.getByRole('button', { name: /^Mutar \(/ }).click()
      await doApp.locator(`[data-voice-channel="${SALA}"] button`).first().click()
      await doApp.getByTitle('Esconder o chat').click()
      // Nor does a pointer rest on the bare page, for its tiles to slide under.
      await doApp.mouse.move(-1, -1)
      return comPaginaVazia(async (nua) => {
        await (await figurantesNa(nua)).entrar(criarPessoa(servico, 'Nua'), SALA, { assiste: true })
        return comparar(doApp, nua)
      })
    })
  } finally {
    await Promise.all([figurantes.fechar(), servico.fechar()])
  }
}
