import { useCallback, useEffect, useRef, useState } from 'react'
import { murelApp } from '../../ponte.ts'
import { type ConfiguracaoDaPagina, carregar, salvar } from './carga.ts'

export type OnConfigChange = (mudanca: Partial<ConfiguracaoDaPagina>) => void

/** The page's one copy of the configuration, and the one way to change it. */
export function useConfiguracao() {
  const [config, setConfig] = useState<ConfiguracaoDaPagina>()
  const [falha, setFalha] = useState(false)
  const atual = useRef<ConfiguracaoDaPagina>({})

  const receber = useCallback((registro: ConfiguracaoDaPagina) => {
    atual.current = registro
    setConfig(registro)
  }, [])

  const tentar = useCallback(() => {
    setFalha(false)
    carregar().then(receber, () => setFalha(true))
  }, [receber])

  useEffect(tentar, [tentar])

  useEffect(
    () =>
      murelApp.onAuthExpired((base) => {
        if (atual.current.tokenUrl === base) receber({ ...atual.current, account: null })
      }),
    [receber],
  )

  const onConfigChange = useCallback<OnConfigChange>(
    (mudanca) => {
      const registro = { ...atual.current, ...mudanca }
      if (registro.account) registro.name = registro.account.id
      salvar(registro)
      receber(registro)
    },
    [receber],
  )

  return { config, falha, tentar, onConfigChange }
}
