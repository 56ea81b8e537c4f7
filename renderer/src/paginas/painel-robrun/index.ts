import '@fontsource-variable/inter/wght.css'
import type { MurelApp } from '#comum/ponte/index.ts'
import { murelApp } from '../../ponte.ts'
import { ocuparJanela } from '../altura.ts'
import { criarPainel } from './painel.ts'
import './painel.css'

// Opened outside the app, the page has no bridge and stays as it begins.
const ponte: MurelApp['painelRobrun'] | undefined = murelApp?.painelRobrun

const painel = criarPainel({ acao: (acao) => ponte?.acao(acao), concluir: () => ponte?.concluir() })
ocuparJanela(painel.elemento, (altura) => ponte?.tamanho(altura))
ponte?.onEstado(painel.desenhar)
setInterval(painel.andarRelogio, 1000)
