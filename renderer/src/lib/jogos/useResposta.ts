import { useEffect, useState } from 'react'
import { textoDaFalha } from '../../../../comum/ponte/falha.ts'

export interface Resposta<T> {
  carregando: boolean
  dados: T | null
  erro: string | null
}

const A_CAMINHO = { carregando: true, dados: null, erro: null }

/** Asks once for each `pedir`, so keep it the same function. Only the answer to the latest one is shown. */
export function useResposta<T>(pedir: () => Promise<T>): Resposta<T> {
  const [chegou, setChegou] = useState<{ de: typeof pedir; resposta: Resposta<T> }>()
  useEffect(() => {
    let vivo = true
    const guardar = (dados: T | null, erro: string | null) => {
      if (vivo) setChegou({ de: pedir, resposta: { carregando: false, dados, erro } })
    }
    pedir().then(
      (dados) => guardar(dados, null),
      (falha) => guardar(null, textoDaFalha(falha)),
    )
    return () => {
      vivo = false
    }
  }, [pedir])
  return chegou?.de === pedir ? chegou.resposta : A_CAMINHO
}
