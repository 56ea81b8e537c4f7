// A large drop is a lens: what lies behind it is seen in it upside down. Only the page can bend its own pixels.
import { aditivo, degradeLinear, retangulo, sprite } from '../../../kit/index.ts'
import type { CamadaDom } from '../../../tipos.ts'
import { type Corredora, raiosDe } from './gotas.ts'

/** Of a lens before it is scaled; the style sheet knows it too. */
const RAIO = 24
const LADO = 2 * RAIO

/** How far each pixel is displaced: across in red, down in green. From one rim it reaches to the other. */
const mapa = () =>
  sprite('lente', LADO, (ctx) => {
    retangulo(ctx, degradeLinear(ctx, [0, 0], [LADO, 0], [0, '#f00'], [1, '#000']), 0, 0, LADO, LADO)
    aditivo(ctx)
    retangulo(ctx, degradeLinear(ctx, [0, 0], [0, LADO], [0, '#0f0'], [1, '#000']), 0, 0, LADO, LADO)
  }).toDataURL()

const filtro = () => `<svg><filter id="fx-lente" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
  <feImage href="${mapa()}" x="0" y="0" width="${LADO}" height="${LADO}" result="mapa"/>
  <feDisplacementMap in="SourceGraphic" in2="mapa" scale="${2 * LADO}" xChannelSelector="R" yChannelSelector="G"/>
</filter></svg>`

export const lentes =
  (gotas: readonly Corredora[]): CamadaDom['montar'] =>
  (el) => {
    el.innerHTML = filtro()
    const vidros: HTMLElement[] = []
    return {
      quadro(f) {
        for (const [i, gota] of gotas.entries()) {
          const vidro = vidros[i] ?? el.appendChild(document.createElement('i'))
          vidros[i] = vidro
          const [rx, ry] = raiosDe(gota, f)
          vidro.style.transform = `translate(${gota.x}px, ${gota.y}px) scale(${rx / RAIO}, ${ry / RAIO})`
        }
        for (const vidro of vidros.splice(gotas.length)) vidro.remove()
      },
    }
  }
