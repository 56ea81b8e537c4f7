import '@fontsource-variable/inter/wght.css'
import { murelApp } from '../../ponte.ts'
import { criarQuadro } from './quadro.ts'
import './overlay.css'

const { onEstado, tamanho, concluir } = murelApp.sobreposicao

const quadro = criarQuadro(concluir)
document.body.append(quadro.elemento)
onEstado(quadro.desenhar)
// The window is as high as what it holds.
new ResizeObserver(() => tamanho(Math.ceil(quadro.elemento.getBoundingClientRect().height) + 2)).observe(
  quadro.elemento,
)
