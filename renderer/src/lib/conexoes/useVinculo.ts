import { useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { vinculoMudou } from '../jogos/vinculos.ts'

/** How a card's last action ended. */
export interface Mensagem {
  ok: boolean
  text: string
}

/** Runs something that changes a link; what it answers is its word of success. */
export async function mudarVinculo(acao: () => Promise<unknown>, semTexto = ''): Promise<Mensagem | undefined> {
  try {
    const dito = await acao()
    return typeof dito === 'string' ? { ok: true, text: dito } : undefined
  } catch (falha) {
    return { ok: false, text: textoDaFalha(falha) || semTexto }
  } finally {
    // Also after a failure: the answer alone may have been lost.
    vinculoMudou()
  }
}

/** A card's actions, one at a time, and the message that the last one left. `reler` loads what they change, either way. */
export function useVinculo(reler?: () => Promise<unknown>) {
  const [ocupado, setOcupado] = useState(false)
  const [mensagem, setMensagem] = useState<Mensagem>()

  async function fazer(acao: () => Promise<unknown>, semTexto?: string) {
    if (ocupado) return
    setOcupado(true)
    setMensagem(undefined)
    const fim = await mudarVinculo(acao, semTexto)
    await reler?.()
    setMensagem(fim)
    setOcupado(false)
  }

  return { ocupado, mensagem, setMensagem, fazer }
}
