import { ponte } from '#comum/ponte/index.ts'
import { pararComAJanela } from '../paradas.ts'
import { empurrar, handleTrusted, ouvir } from '../ponte/portao.ts'
import { nativo } from '../sistema/ambiente.ts'
import { criarPainelRobrun, type PainelRobrun } from './painel.ts'

let painel: PainelRobrun | undefined

/** The panel's one controller. It lives as long as the main window. */
export function ligarPainelRobrun(): PainelRobrun {
  painel ??= criarPainelRobrun({
    script: nativo('murel-robrun', 'foco.ps1'),
    avisarEdicao: (editando) => empurrar(ponte.painelRobrun.onEditando, editando),
    avisarAcao: (acao) => empurrar(ponte.painelRobrun.onAcao, acao),
  })
  return painel
}

/** The controller, for those who have no reason to make one. */
export const painelRobrunLigado = (): PainelRobrun | undefined => painel

/** What the main page asks of the panel, and what the panel's own page says. */
export function registrarPainelRobrun(): void {
  handleTrusted(ponte.painelRobrun.prefs, () => ligarPainelRobrun().prefs())
  handleTrusted(ponte.painelRobrun.mudar, (mudanca) => ligarPainelRobrun().mudarPrefs(mudanca))
  handleTrusted(ponte.painelRobrun.posicionar, (ligar) => ligarPainelRobrun().posicionar(ligar))
  ouvir(ponte.painelRobrun.dados, (dados) => ligarPainelRobrun().estado(dados))

  ouvir(ponte.painelRobrun.tamanho, (altura) => painel?.tamanho(altura))
  ouvir(ponte.painelRobrun.acao, (acao) => painel?.acao(acao))
  ouvir(ponte.painelRobrun.concluir, () => painel?.posicionar(false))
  pararComAJanela(() => {
    painel?.destruir()
    painel = undefined
  })
}
