/*
 * Joins the overlay's card to the bridge: states come in to be drawn, heights and the button's
 * click go out.
 */
import '@fontsource-variable/inter/wght.css'
import { murelApp } from '../../ponte.ts'
import { ocuparJanela } from '../altura.ts'
import { criarQuadro } from './quadro.ts'
import './overlay.css'

const { onEstado, tamanho, concluir } = murelApp.sobreposicao

const quadro = criarQuadro(concluir)
ocuparJanela(quadro.elemento, tamanho)
onEstado(quadro.desenhar)
