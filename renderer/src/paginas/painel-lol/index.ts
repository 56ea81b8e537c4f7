import '@fontsource-variable/inter/wght.css'
import { murelApp } from '../../ponte.ts'
import { criarPainel } from './painel.ts'
import './painel.css'

const { onEstado, tamanho, layout, concluir } = murelApp.painelLol

const painel = criarPainel({ layout, concluir })
document.body.append(painel.elemento)
onEstado(painel.desenhar)
// The window is as high as what it holds.
new ResizeObserver(() => tamanho(Math.ceil(painel.elemento.getBoundingClientRect().height) + 2)).observe(
  painel.elemento,
)
