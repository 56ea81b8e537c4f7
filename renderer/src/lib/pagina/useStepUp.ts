import { useState } from 'react'
import { murelApp } from '../../ponte.ts'
import { FalhaDaApi } from '../api/operacoes.ts'
import { useConfig } from '../preferencias/configuracao.ts'

/**
 * For what the service does only after a fresh authenticator code. Once it has asked for one (`pedido`), the screen
 * shows `CampoDoAutenticador`, and the next try confirms the code first.
 */
export function useStepUp(mensagem: string) {
  const [pedido, setPedido] = useState(false)
  const [codigo, setCodigo] = useState('')

  /** Runs the operation; the service's asking for a code fails it with `mensagem`. */
  async function confirmado<T>(operacao: () => Promise<T>): Promise<T> {
    if (pedido) {
      await murelApp.authAction(useConfig.getState().tokenUrl ?? '', 'mfa/step-up', { code: codigo })
      // A code works once: sent again with the next try, it would be refused.
      setPedido(false)
      setCodigo('')
    }
    try {
      return await operacao()
    } catch (falha) {
      if (!(falha instanceof FalhaDaApi) || falha.motivo !== 'exige_2fa') throw falha
      setPedido(true)
      throw new Error(mensagem)
    }
  }

  return {
    pedido,
    codigo,
    /** A code is asked for and not typed yet. */
    falta: pedido && !codigo,
    setCodigo: (texto: string) => setCodigo(texto.replace(/\s/g, '')),
    confirmado,
  }
}

export type StepUp = ReturnType<typeof useStepUp>
