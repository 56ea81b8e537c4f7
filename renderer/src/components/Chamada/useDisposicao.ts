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

/** Tiles take their share of the block: a property that they inherit would restyle them all at each step of a resize. */
function estiloDe({ bloco: { caixa, grade, gap }, foco }: Disposicao): string {
  const doBloco = `margin:${caixa.y}px 0 0 ${caixa.x}px;width:${caixa.largura}px;height:${caixa.altura}px`
  const doFoco =
    foco && `--foco-x:${foco.x}px;--foco-y:${foco.y}px;--foco-l:${foco.largura}px;--foco-a:${foco.altura}px`
  return `${doBloco};--colunas:${grade.colunas};--linhas:${grade.linhas};--vao:${gap}px;${doFoco ?? ''}`
}

/**
 * Lays a block of `n` tiles out in its parent, and answers the camera layers that their sizes are worth. Resizing writes to the block's
 * style alone: React draws only when a layer changes.
 */
export function useDisposicao(bloco: RefObject<HTMLElement | null>, n: number, comFoco: boolean) {
  const [doBloco, setDoBloco] = useState<VideoQuality>()
  const [doFoco, setDoFoco] = useState<VideoQuality>()

  useLayoutEffect(() => {
    const elemento = bloco.current
    if (!elemento?.parentElement) return
    return observarTamanho(elemento.parentElement, (tamanho) => {
      const disposicao = (comFoco ? emFoco : emGrade)(n, tamanho)
      elemento.style.cssText = estiloDe(disposicao)
      setDoBloco(camadaPara(disposicao.bloco.grade.altura * devicePixelRatio))
      setDoFoco(camadaPara((disposicao.foco?.altura ?? 0) * devicePixelRatio))
    })
  }, [bloco, n, comFoco])

  return { doBloco, doFoco }
}
