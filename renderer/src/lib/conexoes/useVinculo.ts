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
    vinculoMudou()
    return typeof dito === 'string' ? { ok: true, text: dito } : undefined
  } catch (falha) {
    return { ok: false, text: textoDaFalha(falha) || semTexto }
  }
}

/** A card's actions, one at a time, and the message that the last one left. */
export function useVinculo() {
  const [ocupado, setOcupado] = useState(false)
  const [mensagem, setMensagem] = useState<Mensagem>()

  async function fazer(acao: () => Promise<unknown>, semTexto?: string) {
    if (ocupado) return
    setOcupado(true)
    setMensagem(undefined)
    setMensagem(await mudarVinculo(acao, semTexto))
    setOcupado(false)
  }

  return { ocupado, mensagem, setMensagem, fazer }
}
