import { type BrowserWindow, type Point, type Rectangle, screen } from 'electron'
import { ponte } from '#comum/ponte/index.ts'
import type { EstadoDaSobreposicao, MudancaDaSobreposicao, PrefsComNativo } from '#comum/tipos/sobreposicao.ts'
import { ajustes } from '../dados/ajustes.ts'
import { janelaDe } from '../ponte/abertas.ts'
import { empurrar } from '../ponte/portao.ts'
import { limparEstado } from './estado.ts'
import { criarSobre, lugarGuardado } from './sobre.ts'

const LARGURA = 250
const MENOR_ALTURA = 40
const MAIOR_ALTURA = 900
const RITMO_MS = 750
const { ler: lerPrefs, mudar, anotar: gravarPrefs } = ajustes.sobreposicao

/** Who is in the call and who speaks, drawn over the game while the main window is behind it. */
export function criarSobreposicao(principal: () => BrowserWindow | undefined) {
  let estado: EstadoDaSobreposicao | null = null
  let editando = false
  let altura = 64
  /** The pictures that the page has, by person: each may be as large as all else that it is told in an hour. */
  let fotos = new Map<string, string>()

  const janela = criarSobre({
    pagina: 'overlay',
    titulo: 'Murel — sobreposição',
    limites: () => ({ ...lugarInicial(), width: LARGURA, height: altura }),
    aoCarregar() {
      fotos.clear()
      contar()
    },
    aoMover: gravarPrefs,
    erguerACadaMs: RITMO_MS,
    aoErguer: atualizar,
  })

  function lugarInicial(): Point {
    const areas = screen.getAllDisplays().map((tela): Rectangle => tela.workArea)
    const { x, y } = screen.getPrimaryDisplay().workArea
    return lugarGuardado(lerPrefs(), areas, { width: 60, height: 40 }) ?? { x: x + 24, y: y + 96 }
  }

  function principalNaFrente(): boolean {
    const win = principal()
    return Boolean(win?.isVisible() && !win.isMinimized() && win.isFocused())
  }

  function contar() {
    const pessoas = estado?.pessoas ?? []
    const quadro = estado && {
      titulo: estado.titulo,
      pessoas: pessoas.map(({ avatar, ...pessoa }) =>
        fotos.get(pessoa.id) === avatar ? pessoa : { ...pessoa, avatar },
      ),
    }
    fotos = new Map(pessoas.map(({ id, avatar }) => [id, avatar]))
    empurrar(ponte.sobreposicao.onEstado, { estado: quadro, editando, soFalando: lerPrefs().soFalando })
  }

  function atualizar() {
    const querida = editando || (lerPrefs().ativa && estado !== null && !principalNaFrente())
    if (!querida) return janela.esconder()
    contar()
    janela.mostrar()
  }

  const prefs = (): PrefsComNativo => ({ ...lerPrefs(), nativo: { disponivel: false } })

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
      mudar(mudanca)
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

export const sobreposicao = criarSobreposicao(() => janelaDe('principal'))
