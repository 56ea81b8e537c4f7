/*
 * Joins the match panel to the bridge: states come in, while heights, layout changes and the end
 * of editing go out.
 */
import '@fontsource-variable/inter/wght.css'
import { murelApp } from '../../ponte.ts'
import { ocuparJanela } from '../altura.ts'
import { criarPainel } from './painel.ts'
import './painel.css'

const { onEstado, tamanho, layout, concluir } = murelApp.painelLol

const painel = criarPainel({ layout, concluir })
ocuparJanela(painel.elemento, tamanho)
onEstado(painel.desenhar)
