import { type BrowserWindow, type Point, type Rectangle, screen } from 'electron'
import { ehRegistro } from '#comum/json.ts'
import { ponte } from '#comum/ponte/index.ts'
import type {
  EstadoDaSobreposicao,
  MudancaDaSobreposicao,
  PrefsComNativo,
  PrefsDaSobreposicao,
} from '#comum/tipos/sobreposicao.ts'
import { loadConfig, saveConfig } from '../dados/config.ts'
import { janelaDe } from '../janelas/abertas.ts'
import { criarSobre, lugarGuardado } from '../janelas/sobre.ts'
import { empurrar } from '../ponte/portao.ts'
import { limparEstado } from './estado.ts'

const LARGURA = 250
const MENOR_ALTURA = 40
const MAIOR_ALTURA = 900
const RITMO_MS = 750
const PADRAO: PrefsDaSobreposicao = { ativa: true, soFalando: false, telaCheia: true }
const MUDAVEIS = ['ativa', 'soFalando', 'telaCheia'] as const

interface Opcoes {
  principal: () => BrowserWindow | undefined
  lerPrefs: () => unknown
  gravarPrefs: (prefs: PrefsDaSobreposicao) => unknown
}

/** Who is in the call and who speaks, drawn over the game while the main window is behind it. */
export function criarSobreposicao({ principal, lerPrefs, gravarPrefs }: Opcoes) {
  let estado: EstadoDaSobreposicao | null = null
  let editando = false
  let altura = 64

  const janela = criarSobre({
    pagina: 'overlay',
    titulo: 'Murel — sobreposição',
    limites: () => ({ ...lugarInicial(), width: LARGURA, height: altura }),
    aoCarregar: contar,
    aoMover: guardarLugar,
    erguerACadaMs: RITMO_MS,
    aoErguer: atualizar,
  })

  function lerComPadrao(): PrefsDaSobreposicao {
    const guardadas = lerPrefs()
    return { ...PADRAO, ...(ehRegistro(guardadas) ? guardadas : {}) }
  }

  function lugarInicial(): Point {
    const areas = screen.getAllDisplays().map((tela): Rectangle => tela.workArea)
    const { x, y } = screen.getPrimaryDisplay().workArea
    return lugarGuardado(lerComPadrao(), areas, { width: 60, height: 40 }) ?? { x: x + 24, y: y + 96 }
  }

  function guardarLugar(lugar: Point) {
    try {
      gravarPrefs({ ...lerComPadrao(), ...lugar })
    } catch (erro) {
      console.error('[sobreposicao] posição não guardada:', erro)
    }
  }

  function principalNaFrente(): boolean {
    const win = principal()
    return Boolean(win?.isVisible() && !win.isMinimized() && win.isFocused())
  }

  function contar() {
    empurrar(ponte.sobreposicao.onEstado, { estado, editando, soFalando: lerComPadrao().soFalando })
  }

  function atualizar() {
    const querida = editando || (lerComPadrao().ativa && estado !== null && !principalNaFrente())
    if (!querida) return janela.esconder()
    contar()
    janela.mostrar()
  }

  const prefs = (): PrefsComNativo => ({ ...lerComPadrao(), nativo: { disponivel: false } })

  return {
    prefs,
    estado(valor: unknown) {
      estado = limparEstado(valor)
      atualizar()
    },
    tamanho(valor: unknown) {
      const medida = Math.ceil(Number(valor)) || 0
      altura = Math.min(MAIOR_ALTURA, Math.max(MENOR_ALTURA, medida))
      janela.redimensionar({ width: LARGURA, height: altura })
    },
    /** Edit mode: the overlay shows, with a sample outside calls, and can be dragged. */
    posicionar(ligar: unknown) {
      editando = Boolean(ligar)
      janela.pegarMouse(editando)
      empurrar(ponte.sobreposicao.onEditando, editando)
      atualizar()
    },
    mudarPrefs(mudanca?: MudancaDaSobreposicao): PrefsComNativo {
      const novas = lerComPadrao()
      for (const chave of MUDAVEIS) {
        if (ehRegistro(mudanca) && chave in mudanca) novas[chave] = Boolean(mudanca[chave])
      }
      gravarPrefs(novas)
      atualizar()
      return prefs()
    },
    // No native module draws inside games in exclusive full screen.
    jogosNativos: (): never[] => [],
    conectarNativo: () => ({ ok: false as const, erro: 'Módulo nativo indisponível.' }),
    /** The main window came to the front or left it. */
    focoMudou: atualizar,
    /** The main page is gone, and with it the call. */
    destruir() {
      estado = null
      editando = false
      janela.destruir()
    },
  }
}

export const sobreposicao = criarSobreposicao({
  principal: () => janelaDe('principal'),
  lerPrefs: () => loadConfig().sobreposicao,
  gravarPrefs: (prefs) => saveConfig({ ...loadConfig(), sobreposicao: { ...prefs } }),
})
