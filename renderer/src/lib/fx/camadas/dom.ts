import type { CamadaDom } from '../tipos.ts'
import type { CamadaAtiva, Pedido } from './camada.ts'

export function camadaDom({ def, slot, q, area, geo }: Pedido<CamadaDom>): CamadaAtiva {
  const el = Object.assign(document.createElement('div'), { className: `fx-dom ${def.classe ?? ''}`.trim() })
  slot.append(el)
  let lugar = ''
  try {
    const cena = def.montar(el, { q, geo, area })
    return {
      quadro(f) {
        const medidas = [area().ox, area().oy, geo.w, geo.h]
        if (medidas.join() !== lugar) {
          lugar = medidas.join()
          const [left, top, width, height] = medidas.map((px) => `${px}px`)
          Object.assign(el.style, { left, top, width, height })
        }
        cena?.quadro?.(f)
      },
      parar() {
        cena?.parar?.()
        el.remove()
      },
    }
  } catch (erro) {
    el.remove()
    throw erro
  }
}
