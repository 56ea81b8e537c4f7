import axe from 'axe-core'
import type { Page } from 'playwright-core'
import { lerPng, type Pixels } from '../dev/electron/pixels.ts'

declare global {
  interface Window {
    axe?: typeof axe
  }
}

/** The smallest that the main window gets. */
export const JANELA_MINIMA = { width: 720, height: 520 }

/** Takes every entrance and transition to its end, so that no finding depends on the moment. */
const assentar = (pagina: Page) =>
  pagina.evaluate(async () => {
    await document.fonts.ready
    for (const animacao of document.getAnimations()) {
      const noTempo = animacao.timeline === document.timeline && animacao.playbackRate !== 0
      if (noTempo && Number.isFinite(animacao.effect?.getComputedTiming().endTime)) animacao.finish()
    }
  })

async function rodarAxe(pagina: Page, opcoes: axe.RunOptions) {
  if (!(await pagina.evaluate(() => 'axe' in window))) await pagina.evaluate(axe.source)
  await assentar(pagina)
  const resultado = await pagina.evaluate(async (opcoes) => {
    // Behind a modal box nothing is read or used.
    const caixa = [...document.querySelectorAll('[aria-modal=true]')].at(-1)
    const feito = await window.axe?.run(caixa ?? document, { preload: false, iframes: false, ...opcoes })
    return feito && { violations: feito.violations, incomplete: feito.incomplete }
  }, opcoes)
  if (!resultado) throw new Error('O axe não carregou')
  return resultado
}

const emLinhas = (regras: axe.Result[]) =>
  regras.flatMap(({ id, nodes }) =>
    nodes.map((no) => `${id}: ${no.target} ${[...no.any, ...no.all, ...no.none][0]?.message ?? ''}`),
  )

/** What axe finds in roles, names and landmarks: all of its rules but the one of colours. */
export const faltasDeEstrutura = async (pagina: Page): Promise<string[]> =>
  emLinhas((await rodarAxe(pagina, { rules: { 'color-contrast': { enabled: false } } })).violations)

/** The controls that are cut off by a box or by the window, however the user scrolls. */
export async function foraDeAlcance(pagina: Page): Promise<string[]> {
  await assentar(pagina)
  return pagina.evaluate(() => {
    const FOLGA_PX = 2
    const CONTROLES = 'button, a[href], input, select, textarea, summary, [tabindex="0"], [role^=menuitem]'
    const EIXOS = [
      { de: 'left', ate: 'right', sobra: 'overflowX', janela: innerWidth },
      { de: 'top', ate: 'bottom', sobra: 'overflowY', janela: innerHeight },
    ] as const

    /** The next box that can cut an element: a positioned one escapes those in between. */
    function continente(elemento: Element): Element | null {
      if (elemento.matches(':popover-open, :modal')) return null
      const solto = ['fixed', 'absolute'].includes(getComputedStyle(elemento).position)
      return solto && elemento instanceof HTMLElement ? elemento.offsetParent : elemento.parentElement
    }

    function cortadoPor(controle: Element, { de, ate, sobra, janela }: (typeof EIXOS)[number]): string | undefined {
      let { [de]: inicio, [ate]: fim } = controle.getBoundingClientRect()
      for (let caixa = continente(controle); caixa && caixa !== document.body; caixa = continente(caixa)) {
        const modo = getComputedStyle(caixa)[sobra]
        if (modo === 'visible') continue
        const { [de]: min, [ate]: max } = caixa.getBoundingClientRect()
        if (modo === 'auto' || modo === 'scroll') {
          // Scrolled just far enough to show it.
          const tamanho = Math.min(fim - inicio, max - min)
          inicio = Math.max(min, Math.min(inicio, max - tamanho))
          fim = inicio + tamanho
        } else if (inicio < min - FOLGA_PX || fim > max + FOLGA_PX) return `.${caixa.classList[0]}`
      }
      return inicio < -FOLGA_PX || fim > janela + FOLGA_PX ? 'the window' : undefined
    }

    const raiz = [...document.querySelectorAll('[aria-modal=true]')].at(-1) ?? document
    return [...raiz.querySelectorAll(CONTROLES)]
      .filter((controle) => controle.checkVisibility({ visibilityProperty: true, contentVisibilityAuto: true }))
      .filter((controle) => !controle.closest('[inert], .so-leitor'))
      .filter((controle) => getComputedStyle(controle).getPropertyValue('interactivity') !== 'inert')
      .flatMap((controle) => {
        const corte = EIXOS.map((eixo) => cortadoPor(controle, eixo)).find(Boolean)
        const nome = controle.ariaLabel ?? controle.textContent.trim().slice(0, 40)
        return corte
          ? [`reach: <${controle.localName} class="${controle.className}"> "${nome}" is cut by ${corte}`]
          : []
      })
  })
}

/** What is wrong with the screen on show, whatever its theme. */
export const faltasDaTela = async (pagina: Page): Promise<string[]> => [
  ...(await faltasDeEstrutura(pagina)),
  ...(await foraDeAlcance(pagina)),
]

/** A line of text in view, with its colour as red, green, blue (0 to 255) and opacity (0 to 1). */
interface Escrito {
  alvo: string
  texto: string
  cor: number[]
  minimo: number
  area: { left: number; top: number; right: number; bottom: number }
}

const escritosDe = (pagina: Page, alvos: string[]) =>
  pagina.evaluate((alvos) => {
    const tinta = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })
    return alvos.flatMap((alvo): Escrito[] => {
      const elemento = document.querySelector(alvo)
      const texto = [...(elemento?.childNodes ?? [])].find((no) => no instanceof Text && /[\p{L}\d]/u.test(no.data))
      if (!elemento || !texto || !tinta) return []
      const trecho = new Range()
      trecho.selectNode(texto)
      const [linha] = trecho.getClientRects()
      if (!linha) return []
      const { left, top, bottom } = linha
      const right = Math.min(linha.right, elemento.getBoundingClientRect().right)
      const porCima = [top + 2, bottom - 2].map((y) => document.elementFromPoint((left + right) / 2, y))
      if (!porCima.every((outro) => outro?.contains(elemento) || elemento.contains(outro))) return []

      const { webkitTextFillColor, fontSize, fontWeight } = getComputedStyle(elemento)
      tinta.reset()
      tinta.fillStyle = webkitTextFillColor
      tinta.fillRect(0, 0, 1, 1)
      const [r = 0, g = 0, b = 0, a = 0] = tinta.getImageData(0, 0, 1, 1).data
      // Letters filled with a gradient have no one colour.
      if (!a) return []
      let opacidade = a / 255
      for (let e: Element | null = elemento; e; e = e.parentElement) opacidade *= Number(getComputedStyle(e).opacity)
      const grande = Number.parseFloat(fontSize) >= (Number(fontWeight) >= 700 ? 18.66 : 24)
      const area = { left, top, right, bottom }
      return [{ alvo, texto: texto.textContent ?? '', cor: [r, g, b, opacidade], minimo: grande ? 3 : 4.5, area }]
    })
  }, alvos)

function luminancia(rgb: number[]): number {
  const [r = 0, g = 0, b = 0] = rgb.map((v) => (v <= 10 ? v / 3294 : ((v / 255 + 0.055) / 1.055) ** 2.4))
  return 0.2126 * r + 0.7152 * g + 0.0722 * b
}

/** The worst tenth of the pixels is let off: a star behind a word doesn't make it unreadable. */
function contrasteSobre({ width, height, bgra }: Pixels, { cor, area }: Escrito): number {
  const opacidade = cor[3] ?? 1
  const razoes: number[] = []
  for (let y = Math.max(0, Math.ceil(area.top)); y < Math.min(height, area.bottom - 1); y++) {
    for (let x = Math.max(0, Math.ceil(area.left)); x < Math.min(width, area.right - 1); x++) {
      const fundo = [2, 1, 0].map((canal) => bgra[4 * (y * width + x) + canal] ?? 0)
      const letra = fundo.map((v, canal) => v + ((cor[canal] ?? 0) - v) * opacidade)
      const [a, b] = [luminancia(fundo) + 0.05, luminancia(letra) + 0.05]
      razoes.push(Math.max(a / b, b / a))
    }
  }
  return razoes.sort((a, b) => a - b)[Math.floor(razoes.length / 10)] ?? Number.POSITIVE_INFINITY
}

const SEM_LETRAS = '* { -webkit-text-fill-color: transparent !important; transition: none !important }'

/** Text that is too faint. Over a picture or a gradient axe can't tell, so the pixels behind the text are measured. */
export async function faltasDeContraste(pagina: Page): Promise<string[]> {
  const { violations, incomplete } = await rodarAxe(pagina, { runOnly: ['color-contrast'] })
  const alvos = incomplete.flatMap(({ nodes }) => nodes.map((no) => String(no.target)))
  const escritos = await escritosDe(pagina, alvos)
  if (!escritos.length) return emLinhas(violations)

  const folha = await pagina.evaluateHandle((regras) => {
    const nova = new CSSStyleSheet()
    nova.replaceSync(regras)
    document.adoptedStyleSheets.push(nova)
    return nova
  }, SEM_LETRAS)
  const fundo = lerPng(await pagina.screenshot({ scale: 'css' }))
  await folha.evaluate((velha) => {
    document.adoptedStyleSheets = document.adoptedStyleSheets.filter((outra) => outra !== velha)
  })
  const fracos = escritos.flatMap((escrito) => {
    const razao = contrasteSobre(fundo, escrito)
    return razao < escrito.minimo ? [`pixels: ${escrito.alvo} "${escrito.texto.slice(0, 30)}" ${razao.toFixed(2)}`] : []
  })
  return [...emLinhas(violations), ...fracos]
}
