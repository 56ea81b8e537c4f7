/*
 * Keeps a match panel in step with a polled match reading and a key watcher, and pushes what it
 * shows to the panel's page. A timer that sets itself again and a key press both lead to one
 * shared read, which passes a tolerant filter, starts the watcher, waits for the catalogue and
 * leaves the built model in estado. Showing, hiding and sending follow from estado and editando
 * through atualizarJanela. Layout changes are stored first, then applied to the window and sent.
 * Turning the panel off or destroying it ends in largarPartida, which clears the model and stops
 * the watcher.
 */
import { appendFile } from 'node:fs/promises'
import { join } from 'node:path'
import { type Point, screen } from 'electron'
import { criarLeituraTolerante } from '#comum/lol/leituraTolerante.ts'
import type { LayoutPainelLol, ModeloPainelLol, MudancaDeLayout, PrefsPainelLol } from '#comum/lol/painel.ts'
import { ponte } from '#comum/ponte/index.ts'
import { ajustes } from '../dados/ajustes.ts'
import type { Buscar } from '../jogos/lol/dragao.ts'
import { empurrar } from '../ponte/portao.ts'
import { criarObservador } from '../sobreposicao/observador.ts'
import { criarSobre, lugarGuardado } from '../sobreposicao/sobre.ts'
import { criarCatalogo } from './catalogo.ts'
import { EXEMPLO } from './exemplo.ts'
import { entre, LARGURA_MAX, LARGURA_MIN, normalizarLayout } from './layout.ts'
import { montarPainel, type PartidaDoPainel } from './modelo.ts'

/**
 * Milliseconds from the end of one read to the start of the next: this one while there is no
 * model, the shorter one while there is.
 */
const RITMO_FORA = 4000
const RITMO_DENTRO = 1000
const MENOR_ALTURA = 60
const MAIOR_ALTURA = 1400
/** Of the display's height. */
const MARGEM_DE_CIMA = 0.035
const { ler: lerPrefs, mudar, anotar } = ajustes.painelLol

interface Opcoes {
  pastaCache: string
  /** The Tab watcher. */
  script: string
  lerPartida: () => Promise<PartidaDoPainel | null>
  buscar: Buscar
}

/** Who is ahead, drawn over the game while the user holds Tab. */
export function criarPainelLol({ pastaCache, script, lerPartida, buscar }: Opcoes) {
  let estado: ModeloPainelLol | null = null
  let editando = false
  let destruido = false
  /** Of the page's content, at zoom 1. */
  let altura = 200
  let relogio: NodeJS.Timeout | undefined
  let lendo: Promise<void> | undefined

  const leitura = criarLeituraTolerante<PartidaDoPainel>()
  const catalogo = criarCatalogo(pastaCache, buscar)
  const observador = criarObservador({
    script,
    aoMudar: atualizarJanela,
    aoApertar: lerAgora,
    aoFalhar: (erro) => console.error('[painel-lol] observador do Tab falhou:', erro.message),
  })
  const janela = criarSobre({
    pagina: 'painel-lol',
    titulo: 'Murel — painel do League',
    // Uses layout, a const declared further down, so it has to stay a function that is first
    // called after the setup has run past that line.
    limites: () => ({ ...posicaoInicial(), width: layout().largura, height: altura }),
    aoCarregar: aplicarLayout,
    aoMover: guardarArrasto,
    esticavel: { menor: LARGURA_MIN, maior: LARGURA_MAX, aoEsticar: (largura) => guardarArrasto({ largura }) },
  })

  const layout = () => normalizarLayout(lerPrefs())
  const ligado = () => !destruido && lerPrefs().ativo

  function posicaoInicial(): Point {
    const telas = screen.getAllDisplays().map(({ bounds }) => bounds)
    const jogo = observador.retanguloDoJogo()
    const { x, y, width, height } = (jogo ? screen.getDisplayMatching(jogo) : screen.getPrimaryDisplay()).bounds
    // Centred near the top edge: on a 1920 by 1080 display at 0,0 a panel 400 wide gets x 760 and
    // y 38.
    const noAlto = { x: Math.round(x + (width - layout().largura) / 2), y: Math.round(y + height * MARGEM_DE_CIMA) }
    return lugarGuardado(lerPrefs(), telas, { width: 80, height: 60 }) ?? noAlto
  }

  function gravarPrefs(mudanca: Partial<PrefsPainelLol>) {
    anotar(mudanca)
    aplicarLayout()
  }

  // Moves and stretches both arrive here. Outside edit mode they are dropped, so the stored place
  // and width stay as the user left them.
  function guardarArrasto(mudanca: Partial<PrefsPainelLol>) {
    if (editando) gravarPrefs(mudanca)
  }

  function aplicarTamanho() {
    const { largura, escala } = layout()
    // Only the height is scaled: a content height of 200 at scale 1.5 makes the window 300 high,
    // while largura is already the window's own width.
    janela.redimensionar({ width: largura, height: Math.round(altura * escala) })
  }

  function aplicarLayout() {
    janela.ampliar(layout().escala)
    aplicarTamanho()
    enviar()
  }

  function enviar() {
    const exemplo = editando && !estado
    const modelo = exemplo ? montarPainel(EXEMPLO, catalogo.atual()) : estado
    empurrar(ponte.painelLol.onEstado, { estado: modelo, editando, exemplo, layout: layout() })
  }

  function atualizarJanela() {
    // A hidden page is kept current too: Tab then finds it drawn, and never flashes the numbers of the last press.
    if (estado || editando) enviar()
    if (editando || (estado && observador.teclaNoJogo())) janela.mostrar()
    else janela.esconder()
  }

  // In edit mode the panel stays on screen, because with estado gone enviar turns to the sample.
  function largarPartida() {
    estado = null
    observador.desligar()
    atualizarJanela()
  }

  function registrarPartida() {
    // The summary has to be taken before zerar clears the reading. A log that can't be written is
    // ignored, so it never disturbs the panel.
    const linha = JSON.stringify({ fim: new Date().toISOString(), ...leitura.resumo() })
    leitura.zerar()
    appendFile(join(pastaCache, 'painel-lol-diagnostico.log'), `${linha}\n`).catch(() => {})
  }

  async function ler() {
    const inicio = performance.now()
    // A rejected read counts as null, so the tolerant reading weighs it, with the time it took,
    // like a match that is not there.
    const lida = await lerPartida().catch(() => null)
    const { partida, fresca, acabou } = leitura.registrar(lida, performance.now() - inicio)
    if (acabou) registrarPartida()
    // The panel may have been turned off during either wait.
    if (!partida || !ligado()) return largarPartida()
    observador.ligar()
    // Hosts that hang take half a minute to fail. Once they have, the numbers no longer wait for them.
    const buscando = catalogo.garantir()
    if (!catalogo.falhou()) await buscando
    if (!ligado()) return
    const modelo = montarPainel(partida, catalogo.atual())
    // When the reading is not fresh the match may still be shown, marked atrasado so that the page
    // can tell.
    estado = modelo && { ...modelo, atrasado: !fresca }
    atualizarJanela()
  }

  // The timer and the key may both ask at once; they then share the read under way. Clearing lendo
  // in finally lets the next call start anew, even after a failure.
  function lerAgora(): Promise<void> {
    lendo ??= ler().finally(() => {
      lendo = undefined
    })
    return lendo
  }

  function agendar() {
    // A change of preferences may call this while a read is running, and that read calls it again
    // when done. Clearing first leaves a single timer. The next wait starts only after a read
    // ends, so slow reads don't pile up.
    clearTimeout(relogio)
    if (!ligado()) return largarPartida()
    relogio = setTimeout(() => lerAgora().then(agendar), estado ? RITMO_DENTRO : RITMO_FORA)
  }

  agendar()
  return {
    prefs: lerPrefs,
    mudarPrefs(mudanca?: { ativo?: unknown }): PrefsPainelLol {
      const novas = mudar(mudanca)
      agendar()
      return novas
    },
    /** Edit mode: the panel shows, with a sample outside matches, and can be dragged, stretched and arranged. */
    posicionar(ligar: unknown) {
      editando = Boolean(ligar)
      // The sample needs the catalogue too; it is sent again once that has arrived.
      if (editando && !catalogo.atual()) catalogo.garantir().then(enviar)
      janela.pegarMouse(editando)
      empurrar(ponte.painelLol.onEditando, editando)
      atualizarJanela()
    },
    tamanho(h: unknown) {
      // What Number can't read becomes 0 here, so entre never gets NaN.
      altura = entre(MENOR_ALTURA, Math.ceil(Number(h)) || 0, MAIOR_ALTURA)
      aplicarTamanho()
    },
    // With padrao nothing of the present layout is kept, the width included; normalizarLayout
    // fills in everything.
    mudarLayout({ padrao, ...mudanca }: MudancaDeLayout): LayoutPainelLol {
      // Only the window's edge changes the width.
      const novo = normalizarLayout(padrao === true ? {} : { ...layout(), ...mudanca, largura: layout().largura })
      gravarPrefs(novo)
      return novo
    },
    destruir() {
      // Both flags must be set before agendar runs: it then clears the timer, stops the watcher
      // and hides the window, which is destroyed last.
      destruido = true
      editando = false
      agendar()
      janela.destruir()
    },
  }
}

export type PainelLol = ReturnType<typeof criarPainelLol>
