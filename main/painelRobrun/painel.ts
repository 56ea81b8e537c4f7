/*
 * Draws the user's totals over a game and decides after each change whether the overlay is on
 * screen. Preferences, the game opening or closing, new totals, edit mode and the watcher's
 * reports all lead to atualizarJanela, which asks deveMostrar and then hides the window, or sends
 * the state and shows it. The watcher is started only while the game is open, the preference is on
 * and the controller has not been destroyed.
 */
import { type Point, type Rectangle, screen } from 'electron'
import { ehRegistro } from '#comum/json.ts'
import { ponte } from '#comum/ponte/index.ts'
import type { AcaoRobrun } from '#comum/robrun/contadores.ts'
import { limparDadosRobrun, type MudancaDoPainel, type PrefsPainelRobrun } from '#comum/robrun/painel.ts'
import { ajustes } from '../dados/ajustes.ts'
import { empurrar } from '../ponte/portao.ts'
import { criarObservador } from '../sobreposicao/observador.ts'
import { criarSobre, lugarGuardado } from '../sobreposicao/sobre.ts'

const LARGURA_ROBRUN = 336
const ALTURA = { menor: 100, inicial: 196, maior: 640 }
const MARGEM = { direita: 24, cima: 32 }
const ERGUER_MS = 1000
const { ler: lerPrefs, mudar, anotar: gravarPrefs } = ajustes.painelRobrun

interface Opcoes {
  /** The watcher of the key and of the window in front. */
  script: string
  avisarEdicao: (editando: boolean) => void
  avisarAcao: (acao: AcaoRobrun) => void
}

/** The user's totals, drawn over the game while it is in front. */
export function criarPainelRobrun({ script, avisarEdicao, avisarAcao }: Opcoes) {
  let dados = limparDadosRobrun({})
  let editando = false
  let aberto = false
  let ocultoPelaTecla = false
  let destruido = false
  // 0 means that no game is open; enviar then sends the present time instead.
  let inicioSessao = 0
  let altura = ALTURA.inicial

  const observador = criarObservador({
    script,
    aoMudar: atualizarJanela,
    aoApertar: alternar,
    aoFalhar: (erro) => console.error('[painel-robrun] observador falhou:', erro.message),
  })
  const janela = criarSobre({
    pagina: 'painel-robrun',
    titulo: 'Murel — overlay do ROB RUN',
    limites: () => ({ ...posicaoInicial(), width: LARGURA_ROBRUN, height: altura }),
    aoCarregar: enviar,
    aoMover: gravarPrefs,
    erguerACadaMs: ERGUER_MS,
  })

  function posicaoInicial(): Point {
    const telas = screen.getAllDisplays().map(({ bounds }) => bounds)
    const jogo = observador.retanguloDoJogo()
    // Over the game the whole display counts; without it, the work area keeps the panel clear of
    // the taskbar.
    const { x, y, width } = jogo ? screen.getDisplayMatching(jogo).bounds : screen.getPrimaryDisplay().workArea
    // On a display 1920 wide at 0,0 this gives x 1560 and y 32.
    const noCanto = { x: x + width - LARGURA_ROBRUN - MARGEM.direita, y: y + MARGEM.cima }
    return lugarGuardado(lerPrefs(), telas, { width: 80, height: 60 }) ?? noCanto
  }

  function alternar() {
    // In any other window the key is just an apostrophe.
    if (lerPrefs().modo === 'segurar' || !observador.naFrente()) return
    ocultoPelaTecla = !ocultoPelaTecla
    atualizarJanela()
  }

  // The order matters: a destroyed panel never shows, and edit mode comes before the preference
  // and the game, so the panel can be placed without either. In the mode segurar the key must be
  // held; otherwise the panel shows until alternar hides it.
  function deveMostrar(): boolean {
    if (destruido) return false
    if (editando) return true
    const { ativo, modo } = lerPrefs()
    if (!ativo || !observador.naFrente()) return false
    return modo === 'segurar' ? observador.teclaNoJogo() : !ocultoPelaTecla
  }

  function enviar() {
    const { modo } = lerPrefs()
    empurrar(ponte.painelRobrun.onEstado, { dados, editando, modo, inicioSessao: inicioSessao || Date.now() })
  }

  function atualizarJanela() {
    // Nothing is sent while hidden. The newest totals wait in dados and go out just before the
    // window shows.
    if (!deveMostrar()) return janela.esconder()
    enviar()
    janela.mostrar()
  }

  function sincronizarObservador() {
    if (!destruido && aberto && lerPrefs().ativo) observador.ligar()
    else observador.desligar()
    atualizarJanela()
  }

  return {
    prefs: lerPrefs,
    mudarPrefs(mudanca: MudancaDoPainel): PrefsPainelRobrun {
      const novas = mudar(mudanca)
      // A panel hidden by the key comes back after any change of preferences, so the user sees its
      // effect.
      ocultoPelaTecla = false
      sincronizarObservador()
      return novas
    },
    jogoAberto(agora: boolean) {
      // Only a real change touches the start, so hearing again that the game is open doesn't
      // restart the session.
      if (agora !== aberto) inicioSessao = agora ? Date.now() : 0
      aberto = agora
      sincronizarObservador()
    },
    estado(novosDados: unknown) {
      dados = limparDadosRobrun(novosDados)
      atualizarJanela()
    },
    /** Edit mode: the panel shows even without the game, and can be dragged and clicked. */
    posicionar(ligar: unknown) {
      editando = Boolean(ligar)
      janela.pegarMouse(editando)
      avisarEdicao(editando)
      atualizarJanela()
    },
    tamanho(h: unknown) {
      // Rounds up and keeps to the limits: 250.2 gives 251, 20 gives 100 and 900 gives 640. Zero
      // or something unreadable gives the initial 196.
      altura = Math.min(ALTURA.maior, Math.max(ALTURA.menor, Math.ceil(Number(h)) || ALTURA.inicial))
      janela.redimensionar({ width: LARGURA_ROBRUN, height: altura })
    },
    acao(acao: AcaoRobrun) {
      if (ehRegistro(acao)) avisarAcao(acao)
    },
    /** The game's window, while it is in front. */
    retangulo: (): Rectangle | null => (observador.naFrente() && observador.retanguloDoJogo()) || null,
    destruir() {
      // Set first, so that the call below stops the watcher and hides the window before it is
      // destroyed.
      destruido = true
      sincronizarObservador()
      janela.destruir()
    },
  }
}

export type PainelRobrun = ReturnType<typeof criarPainelRobrun>
