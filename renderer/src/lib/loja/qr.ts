import { encode } from 'uqr'
import type { PedidoDaLoja } from '#comum/loja/pedido.ts'

const LADO_PX = 240
const MARGEM_EM_MODULOS = 1

function desenhar(texto: string): string {
  const { data, size } = encode(texto, { ecc: 'M', border: MARGEM_EM_MODULOS })
  const tela = Object.assign(document.createElement('canvas'), { width: LADO_PX, height: LADO_PX })
  const ctx = tela.getContext('2d')
  if (!ctx) return ''
  // Black on white in every theme, and on whole pixels: a camera has to read it.
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      ctx.fillStyle = data[y]?.[x] ? '#000' : '#fff'
      ctx.fillRect(Math.round((x * LADO_PX) / size), Math.round((y * LADO_PX) / size), LADO_PX, LADO_PX)
    }
  }
  return tela.toDataURL()
}

/** A Pix order's QR code as a PNG; empty when it can't be drawn, and the code is then copied. */
export function qrDoPedido({ qrBase64, brCode }: PedidoDaLoja): string {
  if (qrBase64) return `data:image/png;base64,${qrBase64}`
  try {
    return brCode ? desenhar(brCode) : ''
  } catch {
    return ''
  }
}
