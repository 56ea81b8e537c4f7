import type { VideoQuality } from 'livekit-client'
import { type RefObject, useLayoutEffect, useState } from 'react'
import { camadaPara } from '../../lib/chamada/palco/camada.ts'
import { type Disposicao, emFoco, emGrade, type Tamanho } from '../../lib/gradeChamada.ts'

/** Tells an element's size at once, and again whenever it changes by a pixel or more. */
function observarTamanho(elemento: HTMLElement, avisar: (tamanho: Tamanho) => void): () => void {
  let dito = { largura: elemento.clientWidth, altura: elemento.clientHeight }
  avisar(dito)
  const observador = new ResizeObserver(([entrada]) => {
    if (!entrada) return
    const { width: largura, height: altura } = entrada.contentRect
    if (Math.abs(largura - dito.largura) < 1 && Math.abs(altura - dito.altura) < 1) return
    dito = { largura, altura }
    avisar(dito)
  })
  observador.observe(elemento)
  return () => observador.disconnect()
}

/** The style sheet places the tiles by these. */
const medidasDe = ({ bloco: { caixa, ladrilho, gap }, foco }: Disposicao) =>
  Object.entries({
    'bloco-x': caixa.x,
    'bloco-y': caixa.y,
    'bloco-l': caixa.largura,
    'ladrilho-l': ladrilho.largura,
    'ladrilho-a': ladrilho.altura,
    vao: gap,
    ...(foco && { 'foco-x': foco.x, 'foco-y': foco.y, 'foco-l': foco.largura, 'foco-a': foco.altura }),
  })
    .map(([nome, px]) => `--${nome}:${px}px`)
    .join(';')

/**
 * Lays `n` tiles out in an area, and answers the camera layers that their sizes are worth. Resizing writes to the area's
 * style alone: React draws only when a layer changes.
 */
export function useDisposicao(area: RefObject<HTMLElement | null>, n: number, comFoco: boolean) {
  const [doBloco, setDoBloco] = useState<VideoQuality>()
  const [doFoco, setDoFoco] = useState<VideoQuality>()

  useLayoutEffect(() => {
    const elemento = area.current
    if (!elemento) return
    return observarTamanho(elemento, (tamanho) => {
      const disposicao = (comFoco ? emFoco : emGrade)(n, tamanho)
      elemento.style.cssText = medidasDe(disposicao)
      setDoBloco(camadaPara(disposicao.bloco.ladrilho.altura * devicePixelRatio))
      setDoFoco(camadaPara((disposicao.foco?.altura ?? 0) * devicePixelRatio))
    })
  }, [area, n, comFoco])

  return { doBloco, doFoco }
}
