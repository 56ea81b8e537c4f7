import { useEffect, useState } from 'react'
import { murelApp } from '../../ponte.ts'

/** The program's version; empty until it is known. */
export function useVersao(): string {
  const [versao, setVersao] = useState('')
  useEffect(() => {
    murelApp.version().then(setVersao, () => {})
  }, [])
  return versao
}
